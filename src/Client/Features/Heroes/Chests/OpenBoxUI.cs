using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A chest opens, or a hero is introduced without one.</summary>
public sealed class OpenBoxUI : UIPopup
{
    const float CollectSeconds = .2f, SecondsPerSpin = .1f;

    public Image boxImage, raceImg, fragProgressImage;
    public BoxCardItem cardItem;
    public SceneObject cardObject, heroUIObject, heroProgressObj, btnObject, confetti;

    /// <summary>A hero who comes without a chest stands in the land of his species, one from a chest in its light.</summary>
    public SceneObject heroSpBg;
    public HeroStage stage;
    public CardParticleItem shine;
    public UnitStage heroRawImage;
    public Text heroNameText, heroLevelObject, heroFragmentCountText, heroHasToFragementText, giveCount;
    public Slider progressImage;
    public Button confirmBtnImage;

    public Animator Animator => GetComponent<Animator>()!;

    public static string PictureOf(UIBoxType kind) => kind == UIBoxType.Hero ? "icons/chest_hero" : "icons/chest_soldier";

    /// <summary>A chest of the home page was opened: shows what was in it.</summary>
    public static void Reveal(UIBoxType kind, IList<Item> content)
    {
        var firsts = UserDataManager.Instance.UserData.FirstTimeData;
        if (kind == UIBoxType.Hero) firsts.IsFirstHeroOpenBox = true;
        else firsts.IsFirstOpenBox = true;
        Notify(ApplicationFacade.HOME_UPDATE_BOX_ACTIVE);
        if (content.Count == 0) return;
        UIManager.Instance.ShowGain<OpenBoxUI>(new BoxOpenData(kind, content[0]) { isHomeBox = true });
        Guide.CheckPoint();
    }

    /// <summary>The hero himself, and how far the player is with him.</summary>
    public void ShowHero(Item item, int heroId, string count)
    {
        var isWhole = ItemHelper.GetItemType(item.TempID) == ItemHelper.ITEM_TYPE_HERO;
        var soldier = TableManager.GetSoldiersByID(heroId)!;
        var level = PlayerProxy.Instance.GetHeroLevel(item);
        heroNameText.Value = StringHelper.GetHeroName(soldier);
        ViewHelper.ChangeSpriteTexture(raceImg, ViewHelper.GetRaceIconPath(soldier.Species));
        ViewHelper.ChangeSpriteTexture(fragProgressImage, ViewHelper.GetFragProgressImg(soldier.Color));
        heroLevelObject.Value = I18N.T("ui_hero_level", "num", level);
        heroProgressObj.Active = !isWhole;
        heroLevelObject.Object.Active = !isWhole;
        var (held, need) =
            (PlayerProxy.Instance.GetHeroFragmentCountBySoldierID(heroId), PlayerProxy.GetNextLevelFrag(heroId, level));
        heroFragmentCountText.Value = need > 0 ? $"{held}/{need}" : $"{held}";
        progressImage.Value = need > 0 ? (float)held / need : 1;
        heroHasToFragementText.Object.Active = item.IsBreak;
        heroHasToFragementText.Value = I18N.T("ui_hero_decompose_tips", "num", item.Count);
        giveCount.Value = count;
        heroUIObject.Active = btnObject.Active = true;
        heroRawImage.Object.Active = !heroSpBg.Active;
        if (heroSpBg.Active) stage.CreateHero(soldier);
        else heroRawImage.Show(heroId, rest: TableManager.GetModelsActByID(soldier.Mob)!.UiIdle);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        canCloseByClickBlackBgWhenPopu = false;
    }

    /// <summary>Undoes what a reveal that was cut short has left.</summary>
    public void Rewind() => (cardObject.Transform.LocalRotation, shine.Transform.LocalScale) = (Quaternion.Identity, Vector3.One);

    // A second card, where the given one is and as large.
    SceneObject CopyCardObject(BoxCardItem card)
    {
        var copy = AssetLoader.LoadAsset<Template>(Res.PREFAB_CARD)!.Instantiate(Transform);
        copy.GetComponent<BoxCardItem>()!.UpdateHeroOpenBox(card.mData!, isOpenBox: true);
        copy.Transform.Position = card.Transform.Position;
        copy.Transform.LocalScale = new(card.Object.Rect.Width / copy.Rect.Width);
        return copy;
    }

    // The card spins away to the others, and is gone.
    static void DoActionCollect(SceneObject card, Vector3 goal)
    {
        var (from, size) = (card.Transform.Position, card.Transform.LocalScale);
        Tweens.Run(CollectSeconds, share =>
        {
            (card.Transform.Position, card.Transform.LocalScale) = (Vector3.Lerp(from, goal, share), size * (1 - share));
            var spins = share * CollectSeconds / SecondsPerSpin;
            card.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, spins * MathF.Tau);
        }, Ease.Linear, card).Completed = card.Destroy;
    }

    // These two are called by the clips. A hero's card makes room for the hero.
    void CollectCard()
    {
        if (cardItem.mData != null && MainContainer.Instance.mainChrome is { } chrome)
            DoActionCollect(CopyCardObject(cardItem), chrome.bottomView.cardButton.Transform.Position);
    }

    void OnFlipEnd()
    {
        new SoundVO(Res.SFX_UI_DRAW_CARD_END_01).Play();
        heroRawImage.Player?.Play("ui_show");
    }
}
