using OrvEngine;

namespace OrvGame;

/// <summary>Makes up the sandbox's map. The sandbox is a prototype: it has no armies yet, and no server knows of it.</summary>
[RegisteredProxy(17)]
public sealed class SandboxWarrareProxy : Proxy<SandboxWarrareProxy>
{
    const int MainPoints = 5, BattlePoints = 6, Enemies = 4;

    List<BattleFormation>? mBattleFormationList;

    public static int GetCurrentMainPointID() => GameHost.Current.Random.Next(MainPoints);

    /// <summary>Different points around the main one, for an enemy each.</summary>
    public static List<int> GetCurrentBattlePointIDList() =>
        [.. Enumerable.Range(0, BattlePoints).OrderBy(_ => GameHost.Current.Random.Next()).Take(Enemies)];

    public void C2S_GetSandboxBattleInfo(Action callback)
    {
        mBattleFormationList ??= [];
        callback();
    }

    public BattleFormation? GetBattleFormationById(int id) => mBattleFormationList?.ElementAtOrDefault(id);
}
