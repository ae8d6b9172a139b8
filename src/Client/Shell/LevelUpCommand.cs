using OrvSDK;

namespace OrvGame;

/// <summary>Marks a static method that asks for a feature's data as soon as the stage is won that opens it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnUnlockAttribute(string function) : Attribute
{
    public string Function { get; } = function;
}

/// <summary>A stage is won: a soldier may come with it, and more of the field or another feature may be open now.</summary>
[CommandFor(Commands.LEVEL_UP_LISTENTER_COMMAND)]
public sealed class LevelUpCommand : SimpleCommand
{
    static readonly (OnUnlockAttribute Mark, Action Ask)[] sFeatures = [.. MarkedMethods.Find<OnUnlockAttribute, Action>()];

    public override void Execute(Notification notification)
    {
        Notify(ApplicationFacade.SHOP_REFRESH_UNLOCK_STATUS);
        UnlockSystemManager.Instance.CheckUnlockSoldier();
        CampManager.Instance.InitUnlockStep();
        CampManager.Instance.UpdateFormationsWhenLevelUp();
        foreach (var (mark, ask) in sFeatures)
            if (UnlockSystemHelper.GetFunctionUnlockLevel(mark.Function) + 1 == PlayerProxy.Instance.CurrentLevel.Value) ask();
    }
}
