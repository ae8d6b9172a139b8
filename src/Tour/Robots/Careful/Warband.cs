using Logic;

namespace OrvTour;

/// <summary>The line-up of the road at one moment: its cards in rows from the front, and its hero.</summary>
sealed record Warband(List<List<int>> Rows, int Hero, int HeroLevel, int Power)
{
    public int Troops => Rows.Sum(row => row.Count);

    public double MeanRank => Rows.SelectMany(row => row).Select(RankIds.RankOf).DefaultIfEmpty().Average();

    public static Warband Now()
    {
        var road = CampManager.Instance.GetFormation((int)FormationType.Pve);
        var rows = CampFormation.Places().Where(road.Holds)
            .GroupBy(place => place.Row, place => road.Data[place.Row, place.Column]!.GetRankDataId());
        return new([.. rows.Select(row => row.ToList())], road.CurHero?.heroId ?? 0, road.CurHero?.level ?? 0,
            FormationPower.GetFormationShowingPower(road, BattleType.PVE));
    }
}
