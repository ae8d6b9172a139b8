namespace OrvPacker;

/// <summary>An error in authored content, named by file and line.</summary>
public class ContentException(string file, int line, string problem) : Exception($"{file}:{line}: {problem}");
