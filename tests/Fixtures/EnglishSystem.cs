using System.Globalization;
using System.Runtime.CompilerServices;

namespace OrvTests;

/// <summary>Tests read English texts, whatever the language of the machine that they run on.</summary>
static class EnglishSystem
{
    [ModuleInitializer]
    internal static void Pretend() => CultureInfo.DefaultThreadCurrentUICulture = new("en-US");
}
