/*
 * Plays one level again and again, leaves it after a different number of frames each time, and
 * checks that no unit, effect or mark is still found in the scenes. Each round loads the level,
 * binds it to the same view, starts the fight at frame 100 if it gets that far, and unloads. The
 * view and the singletons are kept between rounds, so something left behind would also show in a
 * later one.
 */
using OrvBalance;
using OrvEngine;

namespace OrvTests;

[Collection("host")]
public class BattleLeavingTests
{
    const int Militia4 = 111070104, Slinger4 = 111080104, Ysolde5 = 211010105, Stage = 20;

    // While the first units are on their way, before the fight, in the march, in the middle of it, and among the winners.
    [Fact]
    public void Whenever_the_player_leaves_all_that_was_seen_goes_back_to_its_pool()
    {
        using var stage = new FormStage();
        ApplicationFacade.Instance.RegisterFeatureProxies();
        var battle = Battle.Instance;
        // The tutorial asks for it.
        var known = UserDataManager.Instance.UserData.FirstTimeData;
        known.IsLastBattleLose = true;
        var view = Templates.Find("scenes/battle/map_castle_07")!.Instantiate().GetInChildren<BattleView>()!;
        foreach (var frames in (int[])[0, 2, 60, 200, 900, 4000])
        {
            var level = Level.LoadLevel(GameConstant.LEVEL_MAIN_ID_START + Stage);
            (battle.CurrentLevelConfig, battle.FormationCellUnlock) = (level, new(6, 0));
            battle.InitBattleView(view);
            battle.Init(new(level.levelId, BattleType.PVE), new(BattleType.PVE) { formation = level.redFormation },
                BattleField.Army(Militia4, Slinger4, Militia4, Slinger4, Ysolde5), (1, 1));
            for (var frame = 0; frame < frames; frame++)
            {
                if (frame == 100) Field.Start();
                stage.Frame();
            }
            // After 0 or 2 frames the units are still being loaded; from 60 on they must be there,
            // or the empty scenes below would prove nothing.
            Assert.Equal(frames > 2, battle.LoadCompleted && Scenes.FindAll<MemberObject>().Count > 0);
            // The flag is set once before the loop and cleared when the battle is over, so a round
            // that reaches the end has to come after those that do not.
            Assert.Equal(!battle.IsOver, known.IsLastBattleLose);
            BattleSceneManager.Instance.UnLoadScene();
            // Whoever had just fallen is still seen fading.
            stage.Until(() => false, seconds: 2);
            Assert.Empty(Scenes.FindAll<MemberObject>());
            Assert.Empty(Scenes.FindAll<VFXActionHelper>());
            Assert.Empty(Scenes.FindAll<FieldMark>());
        }
    }
}
