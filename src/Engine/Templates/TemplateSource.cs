using System.Xml;
using System.Xml.Linq;

namespace OrvEngine;

/// <summary>Something in a template that cannot be used, with its place.</summary>
public sealed class TemplateException(string file, int line, string problem) : Exception($"{file}:{line}: {problem}");

/// <summary>One element of a template after all pieces have been put in.</summary>
public sealed class TemplateNode(string element, string file, int line)
{
    public string Element { get; } = element;
    public string File { get; } = file;
    public int Line { get; } = line;
    public Dictionary<string, string> Attributes { get; } = [];
    public List<TemplateNode> Children { get; } = [];

    /// <summary>The box that a piece was drawn in, which its own children are measured by.</summary>
    public string? PieceBox { get; set; }

    public TemplateException Error(string problem) => new(File, Line, problem);
}

/// <summary>Reads template files and puts pieces where they are used.</summary>
sealed class TemplateSource(Func<string, (string File, string Text)?> findPiece)
{
    const int DeepestNesting = 16;

    readonly Dictionary<string, (string File, XElement Root)?> mPieces = [];

    public TemplateNode Read(string file, string text) => Expand(file, Parse(file, text), null, 0)!;

    static XElement Parse(string file, string text)
    {
        try
        {
            return XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException error)
        {
            throw new TemplateException(file, error.LineNumber, error.Message);
        }
    }

    // `use` is the place where the surrounding piece is used; its attributes answer the piece's $words.
    TemplateNode? Expand(string file, XElement at, Use? use, int depth)
    {
        var node = new TemplateNode(at.Name.LocalName, file, ((IXmlLineInfo)at).LineNumber);
        if (depth > DeepestNesting) throw node.Error("pieces lie in each other without end");
        foreach (var attribute in at.Attributes())
        {
            var name = attribute.Name.LocalName;
            var value = Fill(attribute.Value, use);
            if (name == "if")
            {
                if (string.IsNullOrEmpty(value)) return null;
                continue;
            }
            if (value != null) node.Attributes[name] = value;
        }
        if (Piece(node.Element) is { } piece) return ExpandPiece(node, at, file, use, piece, depth);
        AddChildren(node, file, at, use, depth);
        return node;
    }

    TemplateNode ExpandPiece(TemplateNode user, XElement at, string file, Use? outer, (string File, XElement Root) piece, int depth)
    {
        var inner = new Use(user.Attributes, []);
        var body = Expand(piece.File, piece.Root, inner, depth + 1)!;
        var node = new TemplateNode("Box", user.File, user.Line) { PieceBox = body.Attributes.GetValueOrDefault("box") };
        foreach (var (name, value) in body.Attributes) node.Attributes[name] = value;
        foreach (var (name, value) in user.Attributes)
            if (!inner.Answered.Contains(name)) node.Attributes[name] = value;
        var slot = new List<TemplateNode>();
        foreach (var child in at.Elements())
            if (Expand(file, child, outer, depth + 1) is { } own) slot.Add(own);
        node.Children.AddRange(body.Children);
        if (slot.Count == 0) DropSlot(node);
        else if (!PutInSlot(node, slot)) throw user.Error($"{user.Element} has no room for children");
        return node;
    }

    void AddChildren(TemplateNode node, string file, XElement at, Use? use, int depth)
    {
        foreach (var child in at.Elements())
            if (Expand(file, child, use, depth + 1) is { } made) node.Children.Add(made);
    }

    static bool PutInSlot(TemplateNode node, List<TemplateNode> slot)
    {
        var place = node.Children.FindIndex(child => child.Element == "Slot");
        if (place < 0) return node.Children.Exists(child => child.PieceBox == null && PutInSlot(child, slot));
        node.Children.RemoveAt(place);
        node.Children.InsertRange(place, slot);
        return true;
    }

    static void DropSlot(TemplateNode node)
    {
        node.Children.RemoveAll(child => child.Element == "Slot");
        foreach (var child in node.Children) DropSlot(child);
    }

    // A value is text with $words in it; one that is nothing but an unanswered word is left out.
    static string? Fill(string value, Use? use)
    {
        if (use == null || !value.Contains('$')) return value;
        var text = "";
        for (var i = 0; i < value.Length;)
        {
            if (value[i] != '$')
            {
                text += value[i++];
                continue;
            }
            var end = i + 1;
            while (end < value.Length && char.IsLetterOrDigit(value[end])) end++;
            var word = value[(i + 1)..end];
            use.Answered.Add(word);
            if (use.Attributes.TryGetValue(word, out var answer)) text += answer;
            else if (i == 0 && end == value.Length) return null;
            i = end;
        }
        return text;
    }

    (string File, XElement Root)? Piece(string element)
    {
        if (mPieces.TryGetValue(element, out var known)) return known;
        return mPieces[element] = findPiece(element) is { } found ? (found.File, Parse(found.File, found.Text)) : null;
    }

    sealed record Use(Dictionary<string, string> Attributes, HashSet<string> Answered);
}
