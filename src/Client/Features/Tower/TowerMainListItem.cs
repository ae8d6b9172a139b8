/*
 * Draws one storey from its table row and its FloorState. SetData puts the parts into the finished
 * look of a state, which is enough for a row that scrolls into view; Become calls it too, then
 * plays the change on top. The tweens are owned by this item, so the next SetData can stop them.
 * The buttons start the battle or open the floor's winners, for the floor that was last set.
 */
using System.Numerics;
using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>Where a floor is, seen from the player.</summary>
public enum FloorState { Passed, JustWon, Current, Ahead }

/// <summary>A storey of the tower: its defender in an arch, its rewards, and the stairs to the next.</summary>
public sealed class TowerMainListItem : Component
{
    const int MostRewards = 3;
    const float SecondsOfStairs = .5f, SecondsOfFog = .9f, SecondsOfButton = .3f;

    public RectTransform rootTransform, stairsTransform;
    public Button btnChallenge, btnFlag;
    public Image flagShiny, bridge;
    public Text textLevel;
    public RewardRow rewardItemsObj;
    public UnitStage soldierRawImage;
    public SceneObject boxopenEffectObj, imageBoxOpened, fireEffectObj, vortexEffectObj, doorFadeOutEffectObj, fogObj;

    Tab_Tower towerLevel = null!;
    /// <summary>
    /// The figure now on the stage, 0 for none; it spares showing the same one again.
    /// </summary>
    int mDefender;

    public int Floor => towerLevel.Id;

    public FloorState State { get; private set; }

    CanvasGroup Fog => fogObj.GetOrAddComponent<CanvasGroup>();

    public static List<Item> RewardsOf(Tab_Tower floor) => [.. ItemHelper.ParseItemStrToListItem(floor.Reward).Take(MostRewards)];

    public void SetData(Tab_Tower floor, FloorState state)
    {
        // A tween still running would go on changing the fill, alpha or scale that are set below.
        Tweens.Kill(this);
        (towerLevel, State) = (floor, state);
        textLevel.Value = $"{floor.Id}";
        // Odd floors stand on the right, even ones on the left: floor 7 is right, with its stairs
        // left.
        Arrange(right: floor.Id % 2 == 1);
        ViewHelper.ChangeSpriteTexture(flagShiny, $"tower_icon_flag{floor.LevelType}");
        var isPassed = state == FloorState.Passed;
        imageBoxOpened.Active = bridge.Object.Active = isPassed;
        fireEffectObj.Active = !isPassed;
        boxopenEffectObj.Active = doorFadeOutEffectObj.Active = state == FloorState.JustWon;
        // Leans on the order of FloorState: Current and Ahead have a vortex and a defender, Passed
        // and JustWon have neither.
        vortexEffectObj.Active = state >= FloorState.Current;
        btnChallenge.Object.Active = state == FloorState.Current;
        fogObj.Active = state == FloorState.Ahead;
        (Fog.Alpha, bridge.Fill, btnChallenge.Transform.LocalScale) = (1, 1, Vector3.One);
        rewardItemsObj.Show(RewardsOf(floor), ticked: isPassed);
        foreach (var (i, item) in rewardItemsObj.Shown.Index()) item.clickLog = $"tower_item_{i}";
        GeneratorSoldier(needSoldier: state >= FloorState.Current);
    }

    /// <summary>Marks the first so many rewards as taken.</summary>
    public void Tick(int count)
    {
        // The count starts from the first reward each time, so a row that scrolls back into view
        // gets its earlier ticks at once.
        foreach (var (_, item) in rewardItemsObj.cells.Shown.Take(count)) item.GetComponent<CommonItemUI2>()!.TickCheck();
    }

    /// <summary>Changes before the player's eyes: the stairs of a won floor light up, the fog of the next one lifts.</summary>
    public void Become(FloorState state)
    {
        if (state == State) return;
        SetData(towerLevel, state);
        if (state == FloorState.Passed)
        {
            // SetData has just filled the bridge, so it is emptied before it fills up again.
            bridge.Fill = 0;
            bridge.TweenFill(1, SecondsOfStairs, owner: this);
            return;
        }
        // SetData has hidden the fog for Current and left its alpha at 1; it is shown again to
        // fade, then switched off.
        fogObj.Active = true;
        Fog.TweenFade(0, SecondsOfFog, owner: this).Completed = () => fogObj.Active = false;
        btnChallenge.Transform.LocalScale = Vector3.Zero;
        btnChallenge.Transform.TweenScale(1, SecondsOfButton, Ease.OutBack, owner: this);
    }

    protected override void OnCreated()
    {
        btnChallenge.OnClickWithSound(() => Notify(Commands.LOAD_BATTLE, new LoadBattleInfo(Floor, BattleType.Tower)),
            "tower_challenge");
        btnFlag.OnClickWithSound(() =>
        {
            TrackingManager.Instance.TrackingClick($"tower_detail_level{Floor}");
            TowerFloorRankUI.Open(Floor);
        });
    }

    // The stage drops its figure whenever it is hidden.
    protected override void OnDisabled() => mDefender = 0;

    // The stairs take the other side, and rise towards the wall.
    void Arrange(bool right)
    {
        Hold(rootTransform, right);
        Hold(stairsTransform, !right);
        stairsTransform.LocalScale = new(right ? -1 : 1, 1, 1);

        static void Hold(RectTransform rect, bool atRight)
        {
            // Half of the free width: a parent of 600 and a part of 400 give 100, so X becomes 100
            // or -100.
            var offset = (((RectTransform)rect.Parent!).Width - rect.Width) / 2;
            rect.AnchoredPosition = rect.AnchoredPosition with { X = atRight ? offset : -offset };
        }
    }

    void GeneratorSoldier(bool needSoldier)
    {
        var wanted = needSoldier ? UnitForms.Enemy(UnitForms.KindOf(towerLevel.ModelShow)) : 0;
        soldierRawImage.Object.Active = needSoldier;
        if (needSoldier && wanted != mDefender) soldierRawImage.Show(wanted);
        mDefender = wanted;
    }
}
