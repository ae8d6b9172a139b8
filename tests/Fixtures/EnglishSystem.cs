using System.Globalization;
using System.Runtime.CompilerServices;

namespace OrvTests;

/// <summary>Tests read English texts and numbers, whatever the machine is set to and whether or not a host has run.</summary>
static class EnglishSystem
{
    [ModuleInitializer]
    internal static void Pretend() =>
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = new("en-US");
}
