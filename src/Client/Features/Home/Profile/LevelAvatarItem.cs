/*
 * Draws a portrait with its frame and lets its role decide what a tap does. UpdateData sets the
 * role and the parts it shows; the pictures come separately, from ShowWorn or the two setters.
 * Main and Detail open popups, while the two choosing roles send the item itself in a
 * notification, so that a listener can read its id and selection.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The player's portrait, or one to choose from. Its role says what a tap does.</summary>
public sealed class LevelAvatarItem : Component
{
    /// <summary>
    /// A tap looks its role up here without a fallback, so a new role needs an entry or the tap
    /// throws.
    /// </summary>
    static readonly Dictionary<UIAvatarType, Action<LevelAvatarItem>> sTaps = new()
    {
        [UIAvatarType.Main] = _ => UIManager.Instance.ShowUI<LevelInfoUI>(),
        [UIAvatarType.Detail] = _ => UIManager.Instance.ShowUI<LevelSelectAvatarUI>(),
        [UIAvatarType.SelectFrame] = Choose,
        [UIAvatarType.SelectAvatar] = Choose,
    };

    public RawImage avatar;
    public Image frame, signImage, ticker;
    public SceneObject redPoint;
    public Button btn;

    int mFrameId, mAvatarId;

    public UIAvatarType AvatarType { get; private set; }

    /// <summary>
    /// Kept nowhere but in the ticker's own visibility; UpdateData clears it.
    /// </summary>
    public bool IsSelected
    {
        get => ticker.Object.Active;
        set => ticker.Object.Active = value;
    }

    public void UpdateData(UIAvatarType type)
    {
        AvatarType = type;
        IsSelected = false;
        signImage.Object.Active = type == UIAvatarType.Detail;
        avatar.Object.Active = type != UIAvatarType.SelectFrame;
        // Portraits to choose from share one frame. This changes the picture only and leaves
        // mFrameId as it was.
        if (type == UIAvatarType.SelectAvatar) ViewHelper.ChangeSpriteTexture(frame, "avatar_frame_1");
    }

    /// <summary>Shows the portrait and the frame that the player wears.</summary>
    public void ShowWorn()
    {
        // Without player data both ids become 0.
        var worn = PlayerLevelDataManager.Instance.Data;
        SetFrameId(worn?.FrameId ?? 0);
        SetAvatarId(worn?.AvatarId ?? 0);
    }

    /// <summary>An unknown frame changes nothing.</summary>
    public void SetFrameId(int id)
    {
        mFrameId = id;
        ViewHelper.SetItemIcon(frame, id);
    }

    public void SetAvatarId(int id)
    {
        mAvatarId = id;
        // The configured SocialHead id takes the account's own picture instead of an item's
        // portrait. An id that is neither leaves the old texture, though GetAvatarId already
        // answers with the new one.
        if (id == TableManager.GetConfig().SocialHead) avatar.Texture = AccountManager.Instance.SocialPicSprite;
        else if (TableManager.GetItemByID(id) is { } row)
            avatar.Texture = UnitFigures.Portrait(ViewHelper.GetPortraitUnit(row), PortraitCut.Face);
    }

    public int GetAvatarId() => mAvatarId;

    public int GetFrameId() => mFrameId;

    /// <summary>
    /// Only SelectFrame answers with the frame; Main and Detail give the avatar, as SelectAvatar
    /// does.
    /// </summary>
    public int GetIDByType(UIAvatarType type) => type == UIAvatarType.SelectFrame ? mFrameId : mAvatarId;

    public int GetID() => GetIDByType(AvatarType);

    public void RedPointVisible(bool visible) => redPoint.Active = visible;

    /// <summary>
    /// The role is read at the tap, so wiring once is enough even when UpdateData changes it later.
    /// </summary>
    protected override void OnCreated() => btn.OnClickWithSound(() => sTaps[AvatarType](this));

    static void Choose(LevelAvatarItem item) =>
        Notify(ApplicationFacade.LEVEL_AVATAR_UI_SELECT, item);
}
