using Logic;
using OrvServer;
using OrvTable;

namespace OrvTour;

/// <summary>A player's record on a server, brought to where hours of play would bring it.</summary>
sealed class PreparedAccount
{
    const int FirstRows = 3, MusterGoal = 60;

    readonly Game mGame;
    readonly long mUserId;

    /// <summary>The account of this device; a new one where it has none.</summary>
    public PreparedAccount(GameServer server, string device)
    {
        mGame = server.Game;
        mUserId = mGame.WithAccounts(save =>
            save.FindAccount(device) ?? save.CreateAccount(device, Player.Begin(mGame.Now).Save()));
    }

    /// <summary>Wins the first stages, with all that they pay and open. Today's login has been counted and announced.</summary>
    public void Win(int levels)
    {
        PassTutorial();
        mGame.Answer(mUserId,
            Game.Frame("logic-task_event_collector", new C2S_TaskEventCollector { EventType = "player:log_in" }));
        Change(player => player.HasMusterReward = levels >= MusterGoal); // its mail would lie in every late mailbox
        for (var level = 1; level <= levels; level++)
            mGame.Answer(mUserId, Game.Frame("logic-finish_level", new C2S_FinishLevel { LevelIdx = level, IsSucessed = true }));
        // By now the tutorial would have spent the writ, and the letter about the march pass would be read and gone.
        Change(player =>
        {
            player.Bag.Items.RemoveAll(item => item.TempID == HeraldsWrit);
            player.Mails.RemoveAll(mail => mail.Title == "mail_2_title");
        });
    }

    /// <summary>Completes every step; whoever wants to see some takes them out of the player's courses again.</summary>
    public void PassTutorial() => Change(player => player.Courses = [.. TableManager.GetGuide().Keys]);

    /// <summary>In place of the player's soldiers, lines up what a careful player brings to the next stage.</summary>
    public void LineUpArmy(string contentFolder) => Change(player =>
    {
        var armies = ReferenceArmy.Read(File.ReadAllBytes(Path.Combine(contentFolder, ReferenceArmy.Place)));
        var army = armies.Last(army => army.Stage <= player.CurrentLevel);
        foreach (var soldier in player.Bag.Items.FindAll(IsSoldier))
        {
            player.Vacate(soldier.ID);
            player.Bag.Items.Remove(soldier);
        }
        var formation = player.Formations[(int)FormationType.Pve];
        foreach (var (troop, (row, column)) in army.Rows.SelectMany(row => row).Zip(OpenPlaces(player.CurrentLevel)))
        {
            var card = Add(player, troop);
            formation.Row[row].Col[column] = new() { ID = card.ID, TempID = card.TempID };
        }
        if (army.HeroLevel == 0) return;
        var hero = Add(player, Ysolde);
        hero.Level = army.HeroLevel;
        formation.Heros.Clear();
        formation.Heros.Add(new Formation.Types.Hero { ID = hero.ID, TempID = hero.TempID, Pos = HeroPosType.Left });
    });

    public void Change(Action<Player> change) => mGame.With(mUserId, player =>
    {
        change(player);
        return player;
    });

    public T Read<T>(Func<Player, T> read) => mGame.With(mUserId, read);

    static bool IsSoldier(Item item) => ItemHelper.GetItemType(item.TempID) == ItemHelper.ITEM_TYPE_SOLDIER;

    static IEnumerable<(int Row, int Column)> OpenPlaces(int level)
    {
        var widenings = TableManager.GetConfig().FormationsConfig.Split('|').Count(step => int.Parse(step) < level);
        var area = new FormationCellUnlock(FirstRows + widenings, 0);
        return CampFormation.Places().Where(place => area.Contains(place.Row, place.Column));
    }

    // A hero that is owned already keeps his card.
    Item Add(Player player, int template)
    {
        player.Bag.Add([(template, 1)], mGame.Now);
        return player.Bag.Items.FindLast(item => item.TempID == template)!;
    }
}
