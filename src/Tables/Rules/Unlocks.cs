namespace OrvGame;

public static class Unlocks
{
    /// <summary>The stage that has to be won for a function; null when the table does not know it.</summary>
    public static int? StageOf(string function) =>
        TableManager.GetUnlock().Values.FirstOrDefault(row => row.Function == function)?.UnlockCondition;
}
