/*
 * Runs the sandbox's map screen. Opening hides the main container, draws the enemy markers if
 * there are none yet, and sets their states once the proxy calls back; closing brings the
 * container back. The markers are kept in mWarrareEnemyItemsList, so the randomly drawn island and
 * points stay the same when this mediator opens again. The boat list sends CRUSADE_DISPLAY_CAMP on
 * a tap, which moves the bottom area.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Puts enemies on one island of the map, and slides the camp in when a boat is chosen.</summary>
public sealed class SandboxWarrarePanelMediator : UIBaseMediator<SandboxWarrarePanel>
{
    const int CardColour = 3;
    const float CampHeight = 500, SecondsToSlide = .5f;

    List<WarrareEnemyItem>? mWarrareEnemyItemsList;

    public override void OnRegister()
    {
        View.backBtn.OnClickWithSound(() =>
            SandboxCampManager.Instance.SetData(PlayerProxy.Instance.GetSoilderByColor(CardColour)));
        On(ApplicationFacade.CRUSADE_DISPLAY_CAMP, DisplayCamp);
    }

    public override void OnClose() => MainContainer.Instance.ShowMainContainer(MainChromeTap.None);

    protected override void OnOpened()
    {
        MainContainer.Instance.HideMainContainer();
        var enemies = mWarrareEnemyItemsList ??= DrawMap();
        SandboxWarrareProxy.Instance.C2S_GetSandboxBattleInfo(() => UpdateEnemyItems(enemies));
    }

    // The first who still has a hero is the one to fight.
    static void UpdateEnemyItems(List<WarrareEnemyItem> enemies)
    {
        // The state for the next enemy found with a hero: Fighting for the first, Normal after
        // that. If only the second and third of four have heroes, the states are Death, Fighting,
        // Normal, Death.
        var living = SandboxWarrareEnemyState.Fighting;
        foreach (var (id, enemy) in enemies.Index())
        {
            // The id is the marker's place in the list, not its point on the map. A missing
            // formation and one without heroes both count as dead.
            var hero = SandboxWarrareProxy.Instance.GetBattleFormationById(id)?.heroCells.FirstOrDefault();
            enemy.UpdateState(id, hero?.itemId ?? 0, hero == null ? SandboxWarrareEnemyState.Death : living);
            if (hero != null) living = SandboxWarrareEnemyState.Normal;
        }
    }

    List<WarrareEnemyItem> DrawMap()
    {
        var mainPoint = View.pointList.Children[SandboxWarrareProxy.GetCurrentMainPointID()];
        var map = View.pointList.Parent!;
        map.LocalPosition = Vector3.Zero;
        // Moves the map by the opposite of the island's place on it, so that the island comes to
        // the origin: a point at (300, -120) puts the map at (-300, 120).
        map.LocalPosition = -map.ToLocal(mainPoint.Position);
        return SandboxWarrareProxy.GetCurrentBattlePointIDList().ConvertAll(point =>
        {
            var marker = AssetLoader.LoadAsset<Template>(Res.PREFAB_SANDBOXWARRARE_ENEMYITEM)!
                .Instantiate(mainPoint.Children[point]);
            marker.Transform.LocalPosition = Vector3.Zero;
            return marker.GetComponent<WarrareEnemyItem>()!;
        });
    }

    void DisplayCamp()
    {
        // Each tap on a boat leads here, so a slide still under way is ended first, or two would
        // move the same area.
        Tweens.Kill(View);
        View.bottomArea.TweenAnchored(View.bottomArea.AnchoredPosition with { Y = CampHeight }, SecondsToSlide, owner: View);
        View.topObj.Active = false;
    }
}
