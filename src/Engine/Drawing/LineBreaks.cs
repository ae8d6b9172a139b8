using System.Text;

namespace OrvEngine;

/// <summary>Where a line may end although no space stands there.</summary>
static class LineBreaks
{
    const string NeverFirst = "，。、；：！？）」』】》〉”’…—～·％%,.;:!?)]/", NeverLast = "（「『【《〈“‘([$+";

    /// <summary>Stands for a drawing between letters, which counts as a word.</summary>
    public static readonly Rune Picture = new(0xFFFC);

    public static bool Between(Rune before, Rune after) => before.Value == '/'
        || (IsWord(before) || IsWord(after)) && !IsAmong(NeverLast, before) && !IsAmong(NeverFirst, after);

    // Chinese signs carry whole words. Korean syllables lie among them, but are joined to words that spaces divide.
    static bool IsWord(Rune sign) => sign.Value is >= 0x2E80 and not (>= 0xAC00 and <= 0xD7AF);

    static bool IsAmong(string signs, Rune sign) => sign.IsBmp && signs.Contains((char)sign.Value);
}
