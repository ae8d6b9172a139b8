using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Something of a battle with an id and a kind.</summary>
public abstract class BaseObject
{
    public int Id { get; protected set; }

    public EntityType Type { get; protected set; }
}

/// <summary>Something that stands on the field and can be found there.</summary>
public abstract class Entity : BaseObject
{
    /// <summary>Place, facing and breadth. The fight moves it; the picture follows.</summary>
    public Body Body { get; } = new();

    public Vector3 Position
    {
        get => Body.Position;
        set
        {
            Body.Position = value;
            BattleHelper.Instance.Changed();
        }
    }

    /// <summary>Searches pass it over.</summary>
    public bool CannotSearched { get; set; }

    /// <summary>It pushes others and is pushed.</summary>
    public void OpenRigid() => Body.Solid = true;

    /// <summary>It passes through everybody.</summary>
    public void CloseRigid() => Body.Solid = false;
}

/// <summary>Numbers the things of one kind, anew in each battle.</summary>
public sealed class EntityIdCreator(int start)
{
    int mCurIndex;

    public int GetId() => start + mCurIndex++;

    public void Reset() => mCurIndex = 0;
}
