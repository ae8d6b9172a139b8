using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace OrvDesktop;

/// <summary>Reads drawings. A <see cref="FormatException"/> names the file and line of a mistake.</summary>
static class Drawings
{
    const string Sample = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8">
          <linearGradient id="g"><stop stop-color="#FFF"/><stop offset="1" stop-opacity="0"/></linearGradient>
          <path d="M0 0H8V8z" fill="url(#g)" stroke="#000" stroke-width="1" stroke-linejoin="round"/>
        </svg>
        """;

    static readonly Lock sReading = new();

    /// <summary>The first drawing that is read takes a hundred times as long as the others.</summary>
    public static void LearnFormat() => Read(nameof(Sample), Sample).Dispose();

    public static SKPicture Read(string name, string svg)
    {
        try
        {
            lock (sReading) return new SKSvg().FromSvg(svg) ?? throw new FormatException($"{name}.svg:1: this is no drawing");
        }
        catch (XmlException mistake)
        {
            throw new FormatException($"{name}.svg:{mistake.LineNumber}: {mistake.Message}", mistake);
        }
    }
}
