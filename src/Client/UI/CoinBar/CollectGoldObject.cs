using System.Numerics;

namespace OrvGame;

/// <summary>Something gained that flies to its counter. Places are in the world of the interface.</summary>
public sealed class CollectGoldObject(CollectGoldObject.Token token, Vector3 startPos, Vector3 endPos, long quantity)
{
    public enum Token { Gold, Diamond, Tarnstone, Exp, Seven, Daily, Weekly, ActLotteryPoint, Dice }

    public Token token { get; } = token;
    public Vector3 startPos { get; } = startPos;
    public Vector3 endPos { get; } = endPos;

    /// <summary>Pieces that fly.</summary>
    public int quantity { get; } = GetVFXNum(quantity);

    /// <summary>In each frame in which pieces arrive.</summary>
    public Action? collectEveryOneCallback { get; init; }

    /// <summary>The same, but never twice within a moment: for sounds.</summary>
    public Action? collectOneFirstCallback { get; init; }

    /// <summary>Always, whatever became of the flight.</summary>
    public Action? onFinished { get; init; }

    public static int GetVFXNum(long quantity) => quantity switch { <= 10 => (int)quantity, <= 50 => 15, _ => 20 };
}
