/*
 * Turns the XML of a template into TemplateNodes in which used pieces have been replaced by boxes
 * or nodes. Expand walks the elements and fills in $words; where an element names a piece,
 * ExpandPiece expands the piece's root through Expand again and merges it with what the user
 * wrote. The Use handed along holds the user's attributes as answers and notes which words were
 * asked for, so that only the others become attributes of the result.
 */
using System.Globalization;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace OrvEngine;

/// <summary>Reads template files and puts pieces where they are used.</summary>
sealed class TemplateSource(Func<string, (string File, string Text)?> findPiece)
{
    /// <summary>
    /// An element at depth 15 can use no further piece, since its inside would be at depth 16. This
    /// ends a piece that contains itself.
    /// </summary>
    const int MostPieces = 16;

    /// <summary>
    /// Also holds null for names that are no piece, so that findPiece is not asked again for each
    /// ordinary element.
    /// </summary>
    readonly Dictionary<string, (string File, XElement Root)?> mPieces = [];

    public TemplateNode Read(string file, string text) => Expand(file, Parse(file, text), null)!;

    public bool HasAddress(string piece) => Piece(piece)?.Root.Attribute("path") != null;

    static XElement Parse(string file, string text)
    {
        try
        {
            // Without SetLineInfo the elements would carry no line numbers for Expand to put into
            // the nodes.
            return XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException error)
        {
            throw new TemplateException(file, error.LineNumber, error.Message);
        }
    }

    // `use` is the place where the surrounding piece is used; its attributes answer the piece's $words.
    TemplateNode? Expand(string file, XElement at, Use? use)
    {
        var node = new TemplateNode(at.Name.LocalName, file, ((IXmlLineInfo)at).LineNumber) { Depth = use?.Depth ?? 0 };
        foreach (var attribute in at.Attributes())
        {
            var value = Fill(attribute.Value, use);
            // The condition itself never reaches the node. Inside a piece, an unanswered or empty
            // $word in it leaves out the element with all its children.
            if (attribute.Name.LocalName != "if")
            {
                if (value != null) node.Attributes[attribute.Name.LocalName] = value;
            }
            else if (string.IsNullOrEmpty(value))
            {
                // What the left out element asks for is no mistake of the user.
                foreach (var other in at.DescendantsAndSelf().Attributes()) Fill(other.Value, use);
                return null;
            }
        }
        if (Piece(node.Element) is { } piece) return ExpandPiece(node, at, file, use, piece);
        foreach (var child in at.Elements())
            if (Expand(file, child, use) is { } made) node.Children.Add(made);
        return node;
    }

    TemplateNode ExpandPiece(TemplateNode user, XElement at, string file, Use? outer, (string File, XElement Root) piece)
    {
        var inner = new Use(user.Attributes, [], user.Depth + 1);
        if (inner.Depth == MostPieces) throw user.Error("pieces lie in each other without end");
        // Must run before the user's attributes are merged below, because expanding the body is
        // what fills inner.Answered.
        var body = Expand(piece.File, piece.Root, inner)!;
        var node = new TemplateNode(piece.Root.Name == "Node" ? "Node" : "Box", user.File, user.Line)
        {
            PieceBox = body.Attributes.GetValueOrDefault("box"),
            Depth = user.Depth,
            Called = user.Element,
        };
        foreach (var (name, value) in body.Attributes) node.Attributes[name] = value;
        // The user's attributes win over the body's. If the root has text="$label" and box="0 0 90
        // 30", a use with label="Go" and box="5 5 90 30" gives text="Go" and the second box; label
        // was answered and is not carried over.
        foreach (var (name, value) in user.Attributes)
            if (!inner.Answered.Contains(name)) node.Attributes[name] = value;
        var slot = new List<TemplateNode>();
        // These children were written in the user's file, so their $words are answered by the
        // piece around the user, not by this one.
        foreach (var child in at.Elements())
            if (Expand(file, child, outer) is { } own) slot.Add(own);
        node.Children.AddRange(body.Children);
        if (slot.Count == 0) DropSlot(node);
        else if (!PutInSlot(node, slot)) throw user.Error($"{user.Element} has no room for children");
        if (node.Attributes.GetValueOrDefault("scale") == "box") ScaleToBox(node);
        return node;
    }

    // The user's width scales the piece as a whole; only a different height stretches it.
    static void ScaleToBox(TemplateNode node)
    {
        node.Attributes.Remove("scale");
        var drawn = node.Numbers(node.PieceBox ?? throw node.Error($"{node.Called} has no box to be scaled to"));
        // The box is there: PieceBox came from the body's box, which was copied to this node.
        var used = node.Numbers(node.Attributes["box"]);
        if (used.Length < 4 || used[2] == drawn[2]) return;
        var scale = used[2] / drawn[2];
        var whole = new TemplateNode("Box", node.File, node.Line) { Depth = node.Depth, PieceBox = node.PieceBox };
        // Drawn as 100 by 40 and used as 200 by 100, the scale is 2 and the inner box 100 by 50,
        // which scaled covers 200 by 100. Used as 200 by 80, it keeps its drawn height of 40.
        whole.Attributes["box"] = string.Create(CultureInfo.InvariantCulture, $"0 0 {drawn[2]} {used[3] / scale}");
        whole.Attributes["hold"] = "lt";
        whole.Attributes["pivot"] = "0 1";
        whole.Attributes["scale"] = scale.ToString(CultureInfo.InvariantCulture);
        // A Clip stays behind because TemplateBuilder reads it together with the object of the
        // element it stands in.
        whole.Children.AddRange(node.Children.Where(child => child.Element is not ("Clip" or "Set")));
        node.Children.RemoveAll(whole.Children.Contains);
        node.Children.Add(whole);
        node.PieceBox = null;
    }

    static bool PutInSlot(TemplateNode node, List<TemplateNode> slot)
    {
        // Direct children are searched before deeper ones, and only the first Slot found is
        // filled. A Slot that a piece wrote as the child of an inner piece has by now moved into
        // that piece's room, and is found there.
        var place = node.Children.FindIndex(child => child.Element == "Slot");
        if (place < 0) return node.Children.Exists(child => PutInSlot(child, slot));
        node.Children.RemoveAt(place);
        node.Children.InsertRange(place, slot);
        return true;
    }

    static void DropSlot(TemplateNode node)
    {
        node.Children.RemoveAll(child => child.Element == "Slot");
        foreach (var child in node.Children) DropSlot(child);
    }

    // A value is text with $words in it; it is left out when the user does not answer one of them.
    static string? Fill(string value, Use? use)
    {
        if (use == null || !value.Contains('$')) return value;
        var text = new StringBuilder();
        var whole = true;
        for (var i = 0; i < value.Length;)
        {
            if (value[i] != '$')
            {
                text.Append(value[i++]);
                continue;
            }
            var end = i + 1;
            while (end < value.Length && char.IsLetterOrDigit(value[end])) end++;
            var word = value[(i + 1)..end];
            // Noted even when there is no answer, and the loop goes on after a missing one, so
            // that the later words are noted too.
            use.Answered.Add(word);
            if (use.Attributes.TryGetValue(word, out var answer)) text.Append(answer);
            else whole = false;
            i = end;
        }
        return whole ? text.ToString() : null;
    }

    (string File, XElement Root)? Piece(string element)
    {
        if (mPieces.TryGetValue(element, out var known)) return known;
        return mPieces[element] = findPiece(element) is { } found ? (found.File, Parse(found.File, found.Text)) : null;
    }

    sealed record Use(Dictionary<string, string> Attributes, HashSet<string> Answered, int Depth);
}
