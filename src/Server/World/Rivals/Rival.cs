using Logic;

namespace OrvServer;

/// <summary>An army as another player's client gets it.</summary>
record RivalArmy(Formation Formation, List<Item> Heroes)
{
    public int Power => OrvServer.Power.Of(Formation, Heroes);
}

/// <summary>A character around a player, as strong as on the player's present day; number 1 is the strongest.</summary>
sealed class Rival(Rivals world, int number)
{
    public const int FirstUserId = 900_000;

    const int WeakestStage = 20, PercentOfStageEach = 65;
    const int DaysAhead = 30, DaysToGrow = 60; // they are half grown when the player begins
    const int FirstAvatar = 2000001, Avatars = 16, BestFrame = 2100004, RivalsOfFrame = 50;
    const int StageBelowTower = 25, StagesOfFloor = 4, Floors = 30;
    const int LevelsBetweenHeroes = 3;

    public int Number => number;

    public string UserId => $"{FirstUserId + number}";

    public int Stage => StageOn(world.Player.PlayedDays);

    public int Level => 3 + Stage / 3;

    /// <summary>That of the army with one hero.</summary>
    public int Power => world.Roster.KnownPowers.GetOrAdd((Stage, number), _ => Army().Power);

    public int TowerFloor => TowerFloorOn(world.Player.PlayedDays);

    /// <summary>Without what other features know of the rival; <see cref="Handlers.CardOf"/> adds that.</summary>
    public OtherUserInfo BareCard() => new()
    {
        UserID = UserId,
        Name = world.NameOf(number),
        AvatarId = FirstAvatar + world.Player.Lot.For("avatar", number).Between(0, Avatars - 1),
        FrameId = BestFrame - (number - 1) / RivalsOfFrame,
        Level = Level,
    };

    public RivalArmy Army(int heroes = 1)
    {
        var reference = world.Roster.ArmyOf(Stage, number);
        var army = new RivalArmy(Player.EmptyFormation(), []);
        var lastId = 0UL;
        foreach (var (fromFront, cards) in reference.Rows.Index())
        {
            var places = army.Formation.Row[UnitRules.FormationSize - 1 - fromFront].Col;
            var start = (UnitRules.FormationSize - cards.Count) / 2;
            foreach (var (i, card) in cards.Index()) places[start + i] = new() { ID = ++lastId, TempID = card };
        }

        var allHeroes = UnitRules.All(SoldierType.Hero).Where(unit => !unit.IsOfWallet).ToList();
        for (var i = 0; i < heroes; i++)
        {
            var card = allHeroes[(number + i) % allHeroes.Count].HeroCard;
            var level = Math.Max(1, reference.HeroLevel - i * LevelsBetweenHeroes);
            army.Heroes.Add(new Item { ID = ++lastId, TempID = card, Count = 1, Level = level });
            army.Formation.Heros.Add(new Formation.Types.Hero { ID = lastId, TempID = card, Pos = (HeroPosType)i });
        }
        return army;
    }

    /// <summary>When one of the rival's floors was reached: shortly before the played day that first saw it.</summary>
    public long ReachedTowerFloorAt(int floor)
    {
        var days = world.Player.FirstPlayedDays;
        var day = Enumerable.Range(1, days.Count).First(played => TowerFloorOn(played) >= floor);
        var lot = world.Player.Lot.For("tower", number, floor);
        if (day > 1) return Math.Max(days[day - 2], days[day - 1] - lot.Between(GameDay.Minute, GameDay.Hour));

        // What was climbed before the player came took a day for each floor.
        return days[0] - (TowerFloorOn(1) - floor) * GameDay.Day - lot.Between(GameDay.Hour, 20 * GameDay.Hour);
    }

    int StageOn(int playedDay) => WeakestStage
        + PercentOfStageEach * (Rivals.Count - number) * Math.Min(DaysAhead + playedDay, DaysToGrow) / (100 * DaysToGrow);

    int TowerFloorOn(int playedDay) => Math.Clamp((StageOn(playedDay) - StageBelowTower) / StagesOfFloor, 0, Floors);
}
