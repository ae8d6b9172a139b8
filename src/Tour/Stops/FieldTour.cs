using OrvEngine;

namespace OrvTour;

/// <summary>
/// The field with armies of every size: before the fight, in the line-up, and as they march, meet and fight on.
/// </summary>
sealed class FieldTour : Tour
{
    public void Stage1()
    {
        Begin();
        Watch(hasCamp: false);
    }

    public void Stage7() => Visit(7);

    public void Stage15() => Visit(15);

    public void Stage90() => Visit(90);

    public void Stage150() => Visit(150);

    void Visit(int stage)
    {
        AtHome(clearedLevels: stage - 1);
        EnterBattle();
        Watch(hasCamp: true);
    }

    void Watch(bool hasCamp)
    {
        See<MainBattleUI>("1-ready");
        if (hasCamp)
        {
            Press("campBtn");
            See<CampUI>("2-lineup");
            Key("Escape");
        }
        Press(Scenes.Find<MainBattleUI>()!.fightBtn.Object.Active ? "fightBtn" : "fightBtnInOneByOneMode");
        See<MainBattleUI>("3-march", after: 1.3);
        See<MainBattleUI>("4-clash", after: 2);
        See<MainBattleUI>("5-fight", after: 3);
    }
}
