using OrvEngine;

namespace OrvGame;

/// <summary>Which figure shows a unit, and what it wears for its rank. A model is named by the number of its kind.</summary>
public static class UnitFigures
{
    // The standard of a troop is the model of this name and its stars; low ranks have none.
    const string Standard = "rank+";
    const int MostStars = 12;

    // How much taller each of the first ranks stands, and each later one.
    const float EarlyGrowth = .035f, LateGrowth = .005f;
    const int EarlyRanks = 3;

    static FigureModel[][] sStandards = [];

    /// <summary>Once the models are read: gives each unit its templates, and its own form of every effect.</summary>
    public static void AddTemplates()
    {
        sStandards = [.. Enumerable.Range(0, MostStars + 1).Select(stars =>
            Figures.Find(Standard + stars) is { } standard ? new[] { standard } : [])];
        foreach (var model in Figures.All)
            if (int.TryParse(model.Name, out var kind) && TypeOf(model) is { } type) AddTemplates(kind, type);
        Figures.BuildAhead(inCrowds: Figures.All.Where(model =>
            TypeOf(model) == SoldierType.Soldier || model.Name.StartsWith(Standard, StringComparison.Ordinal)));
    }

    /// <summary>Null when there is no such model.</summary>
    public static FigureModel? Model(int unitId) => UnitForms.IsEnemy(unitId)
        ? Figures.FindRepainted($"{UnitForms.KindOf(unitId)}")
        : Figures.Find($"{UnitForms.KindOf(unitId)}");

    /// <summary>The colours of a unit that is shown outside a fight.</summary>
    public static Tones TonesOf(int unitId) => UnitForms.IsEnemy(unitId) ? Tones.Red : Tones.Blue;

    public static Texture? Portrait(int unitId, PortraitCut cut = PortraitCut.Card) =>
        Model(unitId) is { } model ? Portraits.Of(model, cut, TonesOf(unitId)) : null;

    /// <summary>It stands taller for the stars that it has earned.</summary>
    /// <param name="bearer">It carries the standard of its troop, if that has one.</param>
    public static void ShowRank(this Figure figure, int stars, bool bearer)
    {
        figure.Worn = bearer ? sStandards[Math.Clamp(stars, 0, MostStars)] : [];
        figure.Growth = 1 + EarlyGrowth * Math.Clamp(stars - 1, 0, EarlyRanks) + LateGrowth * Math.Max(stars - 1 - EarlyRanks, 0);
    }

    // The first digit tells; what begins with none is no unit.
    static SoldierType? TypeOf(FigureModel model) =>
        model.Name[0] switch { '1' => SoldierType.Soldier, '2' => SoldierType.Hero, '3' => SoldierType.Boss, _ => null };

    static void AddTemplates(int kind, SoldierType type)
    {
        foreach (var unitId in (int[])[UnitForms.Player(kind), UnitForms.Enemy(kind)])
        {
            // Soldiers come in masses; heroes and bosses are seen from near.
            Templates.Add(BattleView.GetSoldierPrefabPath(unitId, type), () => Make(unitId, far: type == SoldierType.Soldier));
            Templates.Add(BattleView.GetIdleSoldierPrefabPath(unitId, type), () => Make(unitId, far: false));
        }
        foreach (var effect in Effects.All)
            Templates.Add(Effects.Place + FunctionHelper.OwnFormOf(effect.Name, kind), () => Effects.Make(effect));
    }

    static SceneObject Make(int unitId, bool far)
    {
        var made = new SceneObject($"{unitId}");
        var figure = made.AddComponent<Figure>();
        (figure.Model, figure.Far) = (Model(unitId), far);
        made.AddComponent<MemberObject>();
        made.AddComponent<AnimationActionHelper>();
        return made;
    }
}
