using System.Reflection;

namespace OrvGame;

/// <summary>Marks a static method that asks for a feature's data as soon as the stage is won that opens it.</summary>
/// <remarks>Features that open with the same stage ask in their order; one without a number comes last.</remarks>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnUnlockAttribute(string function, int order = int.MaxValue) : Attribute
{
    /// <summary>For a feature without a row in the table "unlock"; it names <see cref="StageFrom"/>.</summary>
    public OnUnlockAttribute(int order) : this("", order) { }

    public int Order { get; } = order;

    /// <summary>A static method of the same class that answers with the stage.</summary>
    public string? StageFrom { get; set; }

    /// <summary>The stage that has to be won for the feature of this class.</summary>
    public int StageOf(Type feature)
    {
        const BindingFlags AnyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        if (StageFrom == null) return UnlockSystemHelper.GetFunctionUnlockLevel(function);
        return (int)feature.GetMethod(StageFrom, AnyStatic, Type.EmptyTypes)!.Invoke(null, null)!;
    }
}

/// <summary>A stage is won: a soldier may come with it, and more of the field or another feature may be open now.</summary>
[CommandFor(Commands.LEVEL_UP_LISTENTER_COMMAND)]
public sealed class LevelUpCommand : SimpleCommand
{
    static readonly (OnUnlockAttribute Mark, Action Ask)[] sFeatures =
        [.. MarkedMethods.Find<OnUnlockAttribute, Action>().OrderBy(found => found.Mark.Order)];

    public override void Execute(Notification notification)
    {
        Notify(ApplicationFacade.SHOP_REFRESH_UNLOCK_STATUS);
        UnlockSystemManager.Instance.CheckUnlockSoldier();
        CampManager.Instance.InitUnlockStep();
        CampManager.Instance.UpdateFormationsWhenLevelUp();
        foreach (var (mark, ask) in sFeatures)
            if (mark.StageOf(ask.Method.DeclaringType!) + 1 == PlayerProxy.Instance.CurrentLevel.Value) ask();
    }
}
