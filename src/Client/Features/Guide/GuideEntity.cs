using System.Numerics;
using OrvTable;

namespace OrvGame;

/// <summary>How a step shows: as a popup, as a bubble that blocks nothing, or through a hole in the mask.</summary>
public enum GuideType { SingleWindow = 1, SoftTips, ForceGuide }

/// <summary>When a step is tried: never, whenever a form opens, or when a screen fires it.</summary>
public enum TriggerType { NoneTrigger, OpenUI, Manual }

/// <summary>Who says a step's text: nobody, a plain bubble, or Ysolde.</summary>
public enum TipsType { None, NoMan, Man }

/// <summary>Where the hand points.</summary>
public enum TipsDirection { None, RightDown, LeftDown, RightUp, LeftUp, Up, Down, Left, Right }

/// <summary>A step of the tutorial, read from its row in the guide table.</summary>
public sealed class GuideEntity(Tab_Guide row)
{
    public int guideId { get; } = row.Id;

    public GuideType guideType { get; } = (GuideType)row.GuideType;

    /// <summary>The short class name of the form that the step belongs to.</summary>
    public string relateUIName { get; } = row.RelateUiName;

    /// <summary>The way to the target below that form; for a popup step, the popup's short class name.</summary>
    public string relateComponentPath { get; } = row.RelateComponentPath;

    public TipsDirection tipsDirection { get; } = (TipsDirection)row.TipsDirection;

    public string trigger { get; } = row.Trigger;

    /// <summary>Mostly the stages at which the step is due; null where the row names none.</summary>
    public List<int>? triggerParam { get; } = row.TriggerParam == "" ? null : [.. row.TriggerParam.Split('|').Select(int.Parse)];

    public TriggerType triggerType { get; } = (TriggerType)row.TriggerType;

    /// <summary>Among the steps of a form that opens, the highest is tried first.</summary>
    public int triggerPrior { get; } = row.TriggerPrior;

    public string tipsMsg { get; } = row.TipsMsg;

    public Vector3 msgPosition { get; } = GuideHelper.StringToVector3(row.MsgPosition);

    public Vector3 tipsHandPositon { get; } = GuideHelper.StringToVector3(row.TipsHandPosition);

    public TipsType tipsType { get; } = (TipsType)row.TipsType;
}
