using System.Collections;
using System.Security.Cryptography;
using System.Text;
using OrvEngine;

namespace OrvSDK;

/// <summary>Digests, and what else many features need.</summary>
public static partial class CommonUtils
{
    /// <summary>The form in which content versions are compared: no leading zero in any byte.</summary>
    public static string GetMD5Hash(byte[] src) => string.Concat(MD5.HashData(src).Select(part => part.ToString("X")));

    /// <summary>The usual form: 32 lower case digits.</summary>
    public static string GetMD5Hash(string value) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(value)));

    /// <summary>Like that of bytes; empty when there is no such file.</summary>
    public static string GetFileMd5(string filePath) => File.Exists(filePath) ? GetMD5Hash(File.ReadAllBytes(filePath)) : "";

    /// <summary>Width of a text in the letters of a label.</summary>
    public static float CalculateLengthOfText(string message, Text label) =>
        TextLayout.Measure(message, label.Style.Cut, label.FontSize);

    /// <summary>"26:03:09": days count as hours.</summary>
    public static string ToHourMinuteAndSecond(TimeSpan span) =>
        $"{Math.Truncate(span.TotalHours):00}:{Math.Max(0, span.Minutes):00}:{Math.Max(0, span.Seconds):00}";

    /// <summary>Runs steps that belong to no object.</summary>
    public static void StartRoutine(IEnumerator? routine)
    {
        if (routine != null) MainThread.StartRoutine(routine);
    }
}
