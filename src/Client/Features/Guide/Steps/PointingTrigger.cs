using OrvEngine;

namespace OrvGame;

/// <summary>A step that points at something on its form, with a hand and a text.</summary>
public abstract class PointingTrigger : AbstractTrigger
{
    /// <summary>Chooses what is pointed at, starting from what the row's path names.</summary>
    public Func<RectTransform, RectTransform?> Target { get; init; } = named => named;

    /// <summary>What the text has places for.</summary>
    public Func<Dictionary<string, string>> TextValues { get; init; } = () => [];

    protected string Text => Entity.tipsMsg == "" ? "" : I18N.T(Entity.tipsMsg, TextValues());

    protected RectTransform? FindTarget(UIBase curUI)
    {
        if (GuideHelper.FindTarget(curUI, Entity.relateComponentPath) is { } named) return Target(named);
        Log.Warn($"Tutorial step {Entity.guideId}: {curUI.GetClassName()} has no \"{Entity.relateComponentPath}\".");
        return null;
    }

    protected SoftTipsUI NewSoftTips() =>
        GuideHelper.NewSoftTips(Text, Entity.tipsType, Entity.tipsDirection, Entity.msgPosition, Entity.tipsHandPositon);

    protected override void Hide() => GuideHelper.ClearGuideTips();
}
