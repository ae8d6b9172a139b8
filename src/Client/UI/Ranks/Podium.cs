using OrvEngine;

namespace OrvGame;

/// <summary>The first three of a ranking, each on a step.</summary>
public sealed class Podium : Component
{
    public List<PodiumStep> steps;

    /// <summary>Takes the first of these entries; a step without one is vacant.</summary>
    public void Show(IReadOnlyList<RankEntry> entries)
    {
        foreach (var (i, step) in steps.Index()) step.Show(i < entries.Count ? entries[i] : RankEntry.Vacant(i + 1));
    }
}

/// <summary>A rank row that stands upright.</summary>
public sealed class PodiumStep : RankRow
{
    public SceneObject ownGlow;

    protected override void ShowStanding(RankEntry entry) => ownGlow.Active = PlayerCard.IsOwn(entry.Player, entry.Rules);
}
