namespace OrvServer;

/// <summary>What a box of a contest asks for within a week; the tables name it by its number.</summary>
enum Goal { Wins = 1, Points = 2, Fights = 3 }

/// <summary>A reward of a contest that can be earned once a week.</summary>
record ContestBox(int Id, Goal Goal, int Target, string Reward)
{
    /// <summary>From a row whose condition is written "[[goal,target]]".</summary>
    public static ContestBox Of(int id, string condition, string reward)
    {
        var pair = ItemHelper.ParseItemStrToIntList(condition)[0];
        return new ContestBox(id, (Goal)pair[0], pair[1], reward);
    }
}
