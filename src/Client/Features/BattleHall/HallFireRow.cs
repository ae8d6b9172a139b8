/*
 * Keeps the state of each brazier in the activity of its light object, so Show can set the whole
 * row to a count and LightNext can continue from there.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Braziers that are lit from the left.</summary>
public sealed class HallFireRow : Component
{
    public List<BattleHallFireItem> fires;

    public int Count => fires.Count;

    /// <summary>
    /// The last one is enough to check, because lighting runs from the left.
    /// </summary>
    public bool IsFull => fires[^1].IsLight;

    public void Show(int lit)
    {
        foreach (var (i, fire) in fires.Index()) fire.IsLight = i < lit;
    }

    /// <summary>False when all burn already.</summary>
    public bool LightNext()
    {
        if (fires.Find(fire => !fire.IsLight) is not { } dark) return false;
        dark.IsLight = true;
        return true;
    }
}

/// <summary>One brazier.</summary>
public sealed class BattleHallFireItem : Component
{
    public SceneObject lightObj;

    public bool IsLight
    {
        get => lightObj.Active;
        set => lightObj.Active = value;
    }
}
