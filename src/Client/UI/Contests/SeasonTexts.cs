namespace OrvGame;

/// <summary>What the pages of all contests say between two seasons.</summary>
public static class SeasonTexts
{
    /// <summary>The colour of a time that runs.</summary>
    public const string Running = "#7fff57";

    /// <summary>The wait for the next one, in a line of its own.</summary>
    public static string NextIn(string wait) => $"{I18N.T("ui_nft_arena_main_next_time")}\n<color={Running}>{wait}</color>";

    public static string BeginsOn(long time)
    {
        var day = TimeUtils.UnixTimeStampToDateTime(time);
        return I18N.T("ui_nft_arena_entry_tips2", ("num1", day.Year), ("num2", day.Month), ("num3", day.Day));
    }
}
