using OrvEngine;

namespace OrvGame;

/// <summary>Remembers which soldiers have joined a formation by themselves, so that they can be pointed out once.</summary>
public sealed class Newcomers
{
    const string SAVE_SOLDIER_AUTO_ADD_DIC_KEY = "save.soldier.auto.add_dic.key";

    Dictionary<int, List<ulong>> mByFormation = [];

    public static void Forget() => GameHost.Current.Save.Delete(SAVE_SOLDIER_AUTO_ADD_DIC_KEY);

    public void LoadAutoSoldierKey() =>
        mByFormation = GameHost.Current.Save.Get(SAVE_SOLDIER_AUTO_ADD_DIC_KEY, mByFormation) ?? [];

    public void SetAutoSoldierKey() => GameHost.Current.Save.Set(SAVE_SOLDIER_AUTO_ADD_DIC_KEY, mByFormation);

    public void Add(int formationType, ulong id)
    {
        if (!mByFormation.TryGetValue(formationType, out var ids)) mByFormation[formationType] = ids = [];
        ids.Add(id);
    }

    /// <summary>Whether this soldier is new in a formation. Seen there, he is new nowhere.</summary>
    public bool RemoveAutoAddBattleFormationItem(int formationType, ulong id)
    {
        if (!mByFormation.TryGetValue(formationType, out var ids) || !ids.Contains(id)) return false;
        foreach (var others in mByFormation.Values) others.Remove(id);
        return true;
    }
}
