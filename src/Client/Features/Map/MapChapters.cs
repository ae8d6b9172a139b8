using OrvTable;

namespace OrvGame;

/// <summary>How far the player has come with a chapter.</summary>
public enum ChapterState { Finished, Current, Locked }

/// <summary>Tells which chapter a stage belongs to. Chapters are numbered from 1 without gaps.</summary>
public static class MapChapters
{
    public static int Count => TableManager.GetArea().Count;

    /// <summary>The chapter of this stage; one that is none's belongs to the last chapter, one beyond all to the next.</summary>
    public static int At(int level)
    {
        for (var id = 1; id <= Count; id++)
            if (TableManager.GetAreaByID(id) is { } area && level >= area.BeginLevel && level <= area.EndLevel) return id;
        return level > TableManager.GetAreaByID(Count)?.EndLevel ? Count + 1 : Count;
    }

    /// <summary>The chapter of the stage that was won last.</summary>
    public static int JustWon(int level) => Math.Min(At(level - 1), Count);

    public static ChapterState StateOf(Tab_Area area, int level, bool allWon)
    {
        if (allWon || level > area.EndLevel) return ChapterState.Finished;
        return level < area.BeginLevel ? ChapterState.Locked : ChapterState.Current;
    }

    /// <summary>Share of the chapter's stages that are won: none on its first one.</summary>
    public static float Progress(Tab_Area area, int level) =>
        (level - area.BeginLevel) / (float)(area.EndLevel - area.BeginLevel + 1);
}
