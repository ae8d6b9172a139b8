using OrvEngine;

namespace OrvGame;

/// <summary>The odds of a pool, below the button that asks for them. The next touch anywhere closes them.</summary>
public sealed class LotteryTips : Component
{
    public ListPoolComponent tParent;

    /// <summary>Groups of text keys, "[title,line,line],[title,line]".</summary>
    public void Show(string probabilityDesc)
    {
        Object.Active = true;
        tParent.InitPool();
        foreach (var group in ItemHelper.ParseItemStrToStringList(probabilityDesc))
            foreach (var (i, key) in group.Index())
            {
                var row = tParent.GetNewSceneObject(i == 0 ? "title" : "item");
                row.GetInChildren<Text>()!.Value = I18N.T(key);
                if (i > 0) row.Transform.Children[^1].Object.Active = i < group.Count - 1; // the line between two rows
            }
    }

    protected override void OnCreated() => Object.AddComponent<EscapeButton>().Pressed = () => Object.Active = false;

    protected override void OnUpdate()
    {
        if (Input.Touches is [{ Phase: TouchPhase.Began }, ..]) Object.Active = false;
    }

    protected override void OnDisabled() => Object.Active = false;
}
