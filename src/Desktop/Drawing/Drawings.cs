using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace OrvDesktop;

/// <summary>Reads drawings. A <see cref="FormatException"/> names the file and line of a mistake.</summary>
static class Drawings
{
    public static SKPicture Read(string name, string svg)
    {
        try
        {
            return new SKSvg().FromSvg(svg) ?? throw new FormatException($"{name}.svg:1: this is no drawing");
        }
        catch (XmlException mistake)
        {
            throw new FormatException($"{name}.svg:{mistake.LineNumber}: {mistake.Message}", mistake);
        }
    }
}
