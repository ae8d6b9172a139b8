/*
 * Registers the kit's sheets as templates and fills an instantiated one with invented players,
 * rewards and tasks. Load has to come first, so that the templates can be found; Has then tells
 * which names are sheets, and Fill takes the object made from one. Fill looks for each kind of
 * view on the sheet and does nothing for a kind that is missing. All the data comes from fixed
 * constants and an index, so a sheet gets the same content each time.
 */
using Logic;
using OrvEngine;
using OrvGame;

namespace OrvDesktop;

/// <summary>The sheets that show the kit. The shared pieces on them are filled by their own views, with made-up data.</summary>
static class KitSheets
{
    const string Prefix = "Kit";
    const string Rewards = "[[1100002,120],[1100001,25000],[4001,2],[1200004,5],[4002,1]," +
        "[1100006,40],[1200005,3],[1100005,80],[1200002,2],[1100001,500]]";
    const int FirstAvatar = 2000001, FirstFrame = 2100001, Frames = 4, Deleted = 4, OwnPlace = 27;

    static readonly string[] sSheets = [Prefix, "Kit-page", "Kit-ranks", "Kit-rivals", "Kit-tasks", "Kit-wheels"];

    static readonly string[] sNames =
        ["Aldous", "Brannoch the Unbowed of Tarnside", "Cressida", "Dunstan", "Elowen", "Fenwick", "Gisela", "Hob"];

    public static void Load()
    {
        // KitScene is registered too but is not among the sheets, so Has denies it.
        foreach (var name in sSheets.Append("KitScene")) Templates.AddScreen(name, Exhibits.ReadResource(name + ".xml"));
    }

    public static bool Has(string name) => sSheets.Contains(name, StringComparer.OrdinalIgnoreCase);

    public static void Fill(SceneObject sheet)
    {
        // Differs from the ids of the made-up players, which all begin with "rival".
        PlayerProxy.Instance.UserId = "1042";
        FillRanks();
        FillRivals();
        FillTasks();
        FillGoods();

        void Each<T>(Action<T, int> fill) where T : Component
        {
            // Only the exact type counts. A view of a derived class is passed over and takes up no
            // index, which matters because the index chooses the case that a view shows.
            foreach (var (index, view) in sheet.GetAllInChildren<T>().Where(view => view.GetType() == typeof(T)).Index())
                fill(view, index);
        }

        void FillRanks()
        {
            var onPodium = sheet.GetInChildren<Podium>()?.steps.Count ?? 0;
            Each<Podium>((podium, _) => podium.Show([Entry(0), Entry(1), Entry(2)]));
            Each<RankList>((ranks, _) =>
            {
                // The list goes on where the podium ends: with three steps its first row is
                // Entry(3), rank 4. Without a podium it begins at rank 1.
                ranks.Show(() => sNames.Length, index => Entry(index + onPodium));
                ranks.ShowOwn(new(OwnPlace, null, "860") { Power = 31400 });
            });
            // The own place, 27, lies in the last band, 11 to 50.
            Each<RewardBands>((bands, _) =>
                bands.Show([new(1, 1, Reward(4)), new(2, 3, Reward(3)), new(4, 10, Reward(2)), new(11, 50, Reward(1))],
                    OwnPlace));
        }

        void FillRivals()
        {
            // Rows show entries 1, 3, 4 and so on, so the third row has the deleted player.
            Each<OpponentRow>((row, index) => row.Show(Entry(index == 0 ? 1 : index + 2), () => { }));
            Each<BattleLogRow>((row, index) => row.Show(
                new() { Base = Rival(index + 2), IsWin = index != 1, Score = index == 1 ? -8 : 12, Revenge = index == 1 },
                seasonOver: false, () => { }));
        }

        void FillTasks()
        {
            // Chests stand at 20, 40, 60, 80 and 100. With 50 points the first two are reached,
            // and the first of them is claimed.
            Each<PointBar>((bar, _) => bar.Show(50, [.. Enumerable.Range(1, 5).Select(step =>
                new PointChest(step * 20, TaskLists.StateOf(step <= 2, step == 1), Reward(1), () => { }))]));
            Each<TaskRow>((row, index) =>
            {
                // Row 0 is reached and row 3 claimed. A row that is still running shows its own
                // index as progress, such as 2 of 3; the others show 3 of 3.
                var state = TaskLists.StateOf(reached: index == 0, claimed: index == 3);
                row.ShowProgress(index == 2 ? "Raise three heroes to level 20 and lead them into the Ring" : "Win 3 stages",
                    state == ClaimState.Running ? index : 3, 3);
                if (index == 1) row.ShowReward(Reward(1));
                else row.ShowPoints("star", quality: 2, points: 20, index == 2 ? Reward(2) : "");
                row.ShowState(state, go: () => { });
            });
        }

        void FillGoods()
        {
            Each<GoodsCard>((card, index) =>
            {
                if (index == 0) card.ShowPicture("diamond", "680 Prisms", quality: 3);
                else card.ShowItem(GameConstant.ITEM_TYPE_KEY, index);
                if (index == 0) card.price.Show("$9.99");
                else card.price.Show(GameConstant.ITEM_TYPE_DIAMOND, 300);
                card.ShowTerms(index == 1 ? "3 left" : "", index == 0 ? "+20%" : "", soldOut: index == 2);
            });
            Each<PrizeWheel>((wheel, _) => wheel.Show(ItemHelper.ParseItemStrToListItem(Rewards)));
            // A sheet without this object is skipped, but an object of this name must carry a
            // RewardRow.
            sheet.Transform.FindBelow("ticked")?.GetComponent<RewardRow>()!.Show(Reward(2), ticked: true);
            sheet.Transform.FindBelow("many")?.GetComponent<RewardRow>()!.Show(Rewards);
        }
    }

    /// <summary>
    /// Cuts the list between pairs and closes it again: Reward(1) is "[[1100002,120]]". It takes 1
    /// to 9, as the tenth piece still has its own closing brackets.
    /// </summary>
    static string Reward(int items) => string.Join("],", Rewards.Split("],").Take(items)) + "]]";

    /// <summary>
    /// Names repeat after eight players and frames after four, counting down from the last frame.
    /// Every third player, from index 2, has a guild.
    /// </summary>
    static OtherUserInfo Rival(int index) => new()
    {
        UserID = $"rival{index}", Name = sNames[index % sNames.Length], GuildCode = index % 3 == 2 ? "OAK" : "",
        AvatarId = FirstAvatar + index, FrameId = FirstFrame + Frames - 1 - index % Frames, IsDelete = index == Deleted,
    };

    /// <summary>
    /// Score and power fall with the index: Entry(3) has rank 4, score 1375 and power 83950.
    /// </summary>
    static RankEntry Entry(int index) => new(index + 1, Rival(index), $"{1480 - index * 35}")
    {
        Power = 96400 - index * 4150, Rules = CardRules.GuildCode, IsTopName = index < 3,
    };
}
