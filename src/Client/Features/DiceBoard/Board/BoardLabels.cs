using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The drawings and numbers that lie over the picture of the board, each pinned to a thing in its world.</summary>
public sealed class BoardLabels : Component
{
    public ListPoolComponent pinned, pops;

    Camera mCamera = null!;

    /// <summary>Takes all of them away, for a board that is built anew.</summary>
    public void Begin(Camera camera)
    {
        mCamera = camera;
        pinned.InitPool();
        pops.InitPool();
    }

    /// <summary>A cell of this name, so high above the thing.</summary>
    public T Add<T>(string cell, Transform thing, float height) where T : Component =>
        Pin(pinned.GetNewSceneObject(cell), thing, height).GetComponent<T>()!;

    /// <summary>Lets a reward spring out of a square.</summary>
    public void Pop(Item reward, Transform square)
    {
        if (!pops.Shown.Any(pop => pop.Active)) pops.InitPool();
        Pin(pops.GetNewSceneObject(Res.PREFAB_REWARD_ORE), square, 0).GetComponent<CheckerboardAwardOre>()!.InitAward(reward);
    }

    /// <summary>Where a place of the board's world shows in the world of the interface.</summary>
    public Vector3 PlaceOf(Vector3 place) => Screen.ScreenToWorld(mCamera.WorldToScreen(place) ?? default);

    SceneObject Pin(SceneObject cell, Transform thing, float height)
    {
        var pin = cell.GetOrAddComponent<WorldPin>();
        pin.Offset = Vector3.UnitY * height;
        pin.Follow(mCamera, thing);
        return cell;
    }
}
