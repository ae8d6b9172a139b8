using System.Numerics;
using Logic;

namespace OrvGame;

/// <summary>What happens in a battle and around it, for whoever listens on <see cref="EventManager"/>.</summary>
public static class GameEvents
{
    /// <summary>The units begin; the first wave is 1.</summary>
    public readonly record struct BattleStart(int Wave);

    /// <summary>The player has won.</summary>
    public readonly record struct BattleWin;

    public readonly record struct BattleFailed;

    /// <summary>After either of the two.</summary>
    public readonly record struct BattleOver;

    /// <summary>The pause is over.</summary>
    public readonly record struct BattleResume;

    /// <summary>The camera goes to the fight.</summary>
    public readonly record struct BattleStartForFormation;

    /// <summary>The camp opens: the camera looks at the player's own side.</summary>
    public readonly record struct FormationLineUp;

    /// <summary>The camera has arrived there.</summary>
    public readonly record struct FormationLineUpViewFadeInCompleted;

    /// <summary>The camp closes: both armies are seen again.</summary>
    public readonly record struct CameraViewReset;

    /// <summary>The next wave comes: the camera goes back to where it stood when the fight began.</summary>
    public readonly record struct CameraCutResetFightStart;

    /// <summary>The player has tapped the ground of a running fight.</summary>
    public readonly record struct PlaceReinforceFlag(Vector3 position);

    /// <summary>The flag stands at its new place.</summary>
    public readonly record struct ReinforceFlagReput;

    /// <summary>The troop of a cell is taken in hand.</summary>
    public readonly record struct PickSoldier(FormationCell cell);

    /// <summary>The troop of the first cell is put down on the second.</summary>
    public readonly record struct FormationPosChange(FormationCell fc1, FormationCell fc2);

    /// <summary>The troop of a card that waited is put down on a cell.</summary>
    public readonly record struct FormationFill(FormationCell enteredFormationCell, FormationBigCell formationBigCell);

    /// <summary>The player wants the troops back among the cards.</summary>
    public readonly record struct CallbackAllSoldiers;

    /// <summary>The player wants all that is alike merged.</summary>
    public readonly record struct AutoMergeSoldiers;

    /// <summary>The player has chosen another line-up.</summary>
    public readonly record struct ChangeCampFormation(FormationType currentFormationType, FormationType targetFormationType);

    /// <summary>The battle is left: nothing of the camp stays on the screen.</summary>
    public readonly record struct ClearCampUI;

    /// <summary>The heroes of these cards are to stand on these platforms.</summary>
    public readonly record struct ChangeHeroList(IReadOnlyDictionary<HeroSlot, ulong> Heros);

    /// <summary>The choice of several heroes is over: free platforms invite again.</summary>
    public readonly record struct FreshHeroPlatformTitle;

    /// <summary>The hero of this card is to lead the army.</summary>
    public readonly record struct ChangeHero(ulong heroId);

    /// <summary>What share of its health the player's hero has.</summary>
    public readonly record struct UpdateHeroHp(float percent);

    /// <summary>The signs of troops that could merge are to go or to come.</summary>
    public readonly record struct UpdateCanMergeEffect(bool isHide);

    /// <summary>A screen asks for a step of the tutorial on itself.</summary>
    public readonly record struct TriggerDirect(int entityId, UIBase curUI);

    /// <summary>The player has used a control that a step may point at, and so done what these steps ask for.</summary>
    public readonly record struct GuideCheckPoint(int[] steps);

    /// <summary>The same, after which the screen goes on with its next step.</summary>
    public readonly record struct GuideCheckAndContinue(int[] steps);

    /// <summary>The running step is done.</summary>
    public readonly record struct GuideEntityEnd;

    /// <summary>This step is done, if it runs.</summary>
    public readonly record struct GuideEntityEndByID(int entityId);

    /// <summary>This step is to stop without being done.</summary>
    public readonly record struct ClearGuideFlagByID(int guideID);

    /// <summary>An enemy has died, with its unit and the coins that it was worth.</summary>
    public readonly record struct KillOneEnemy(int itemId, int coinNum);

    /// <summary>Body of the notification about a blue hero's health.</summary>
    public sealed record HeroHpChanged(int heroId, float hpPercent);

    /// <summary>The player has seen a new soldier, who may be used from now on.</summary>
    public readonly record struct UnlockSoldier(int soldierId);

    /// <summary>A form closes; nothing may point at it any more.</summary>
    public readonly record struct ClearGuideFlag(UIBase curUI);

    /// <summary>The player wants to see the panel of the account.</summary>
    public readonly record struct OpenAccountUI;

    /// <summary>Coins were won that have yet to fly to their counter.</summary>
    public readonly record struct AddCoinsNeedPlayAnimEvent(int coinNum);

    /// <summary>The war chest has reached a new level.</summary>
    public readonly record struct IdleBoxLevelUp;

    /// <summary>The player is to be asked whether reminders may come.</summary>
    public readonly record struct AskNotificationsAuthorization;

    /// <summary>Texts are to be shown in another language.</summary>
    public readonly record struct LanguageChange;
}
