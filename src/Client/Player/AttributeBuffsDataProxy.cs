using Logic;

namespace OrvGame;

/// <summary>Counts the buffs that lie in the player's bag.</summary>
[RegisteredProxy(21)]
public sealed class AttributeBuffsDataProxy : Proxy<AttributeBuffsDataProxy>
{
    [Flags]
    public enum Target { Soldier = 1, Hero = 2, ALL = 3 }

    readonly Dictionary<int, int> mAttributeBuffsMap = [];

    /// <summary>How often each buff counts.</summary>
    public IReadOnlyDictionary<int, int> AttributeBuffsMap => mAttributeBuffsMap;

    public override void OnRegister() => PlayerProxy.Instance.ReadLogin(_ => InitAttributeBuffsMap());

    /// <summary>A login brings the whole bag anew.</summary>
    public void InitAttributeBuffsMap() => mAttributeBuffsMap.Clear();

    public void AddAttributeBuffsItem(Item buffItem)
    {
        if (TableManager.GetItemByID(buffItem.TempID) is not { } row) return;
        mAttributeBuffsMap[row.MappingId] = mAttributeBuffsMap.GetValueOrDefault(row.MappingId) + (int)buffItem.Count;
    }
}
