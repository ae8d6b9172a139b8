/*
 * Renews the defence, fights through the inherited contest loop, and claims goals if there are any
 * to claim. LineUp extends the inherited line-up by bringing the strongest heroes onto the
 * platforms.
 */
namespace OrvTour;

/// <summary>Fights in the Triad Ring with the three strongest heroes, and takes the rewards of its goals.</summary>
sealed class TriadErrand(CarefulRobot robot) : ContestErrand<ArenaNFTPage>(robot, ArenaNFTProxy.UnlockKey)
{
    public override bool IsDue => base.IsDue && ArenaNFTProxy.IsNFTHeroCountEnough;

    protected override int Chances => Ring.RemainingChance;

    protected override IEnumerable<int> Rivals => Ring.ChallengeTargets.Select(rival => rival.CombatEFT);

    static ArenaNFTProxy Ring => ArenaNFTProxy.Instance;

    protected override void Visit()
    {
        Robot.EnterChallenge<ArenaNFTPage>(ChallengeEntry.NFTARENA);
        RenewDefence();
        FightAll();
        if (!Ring.CheckNFTTaskCanClaim()) return;
        Robot.Do("btnReward");
        Robot.ClaimTasks<ArenaNFTRewardPanel>();
    }

    protected override void LineUp()
    {
        base.LineUp();
        // Remove strikes each strong hero already fielded from this list. Afterwards missing holds
        // the strongest who are absent, and standing those who may be replaced.
        var standing = CampManager.Instance.CurHeroCellList.ConvertAll(hero => hero.ID);
        var missing = new Queue<Logic.Item>(CardSorting
            .SortByFightPowerShowing(PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_HERO))
            .Take(FormationCell.Platforms.Count()).Where(hero => !standing.Remove(hero.ID)));
        if (missing.Count == 0) return;
        Robot.TapPlatform(HeroSlot.Left);
        var choice = Robot.Until<ArenaNFTHeroCardUI>();
        foreach (var (platform, slot) in choice.heroChooseItemList.Zip([HeroSlot.Left, HeroSlot.Right, HeroSlot.Behind]))
        {
            // A slot is skipped if its hero is among the strongest; an empty or weaker one takes
            // the next from the queue. With A, D and a gap fielded and A, B, C strongest, A stays,
            // B replaces D and C fills the gap.
            var there = CampManager.Instance.CurHeroCellList.Find(hero => hero.slot == slot);
            if (there != null && !standing.Contains(there.ID) || !missing.TryDequeue(out var hero)) continue;
            Robot.Do(platform.heroChooseBtn);
            Robot.Seek<BoxCardItem>(choice.loopGridView, card => card.mData?.ID == hero.ID);
        }
        Robot.Do("confirmBtn");
    }
}
