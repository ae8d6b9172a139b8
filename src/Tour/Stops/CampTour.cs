/*
 * Opens the camp from a battle to merge and recall soldiers, and goes from the field to the
 * line-ups and the choice of a hero. Soldiers or heroes are given in AtHome where a scenario needs
 * them.
 */
namespace OrvTour;

sealed class CampTour : Tour
{
    public void Arrange()
    {
        AtHome(clearedLevels: 32, (Wolf, 4), (Archer, 3));
        EnterBattle();
        Press("campBtn");
        See<CampUI>();
        Press("mergeBtn");
        See<CampTipsUI>("merge");
        Press("okBtn");
        See<CampUI>("merged", after: 2);
        Press("callbackBtn");
        See<CampTipsUI>("recall");
    }

    public void Merge()
    {
        AtHome(clearedLevels: 8, (Militia, 4), (Slinger, 4));
        EnterBattle();
        Press("campBtn");
        Until<CampUI>();
        Play(1);
        // Asks through the manager instead of the merge button; the short Play lets the question
        // appear before okBtn is pressed.
        CampManager.Instance.AskToMergeAll();
        Play(.1);
        Press("okBtn");
        See<CampUI>("raised", after: .3);
    }

    public void LineUps()
    {
        AtHome(clearedLevels: 32);
        EnterBattle();
        Press("formationEditorBtn");
        See<FormationEditorUI>();
    }

    public void ChooseHero()
    {
        AtHome(clearedLevels: 32, (Grusk, 1));
        EnterBattle();
        Play(2);
        this.TapPlatform(HeroSlot.Left);
        See<CampHeroListUI>();
    }
}
