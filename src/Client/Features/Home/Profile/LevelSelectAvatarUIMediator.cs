/*
 * Fills one grid with either portraits or frames and tries the tapped one on in View.item. The
 * toggles choose the kind, and mType remembers it for Refresh and Select. A tapped cell arrives as
 * LEVEL_AVATAR_UI_SELECT and changes the preview alone; confirming reads both ids back from that
 * preview and hands them to ChangeAvatar. The preview is thus the only place here that holds the
 * pending choice.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Tries portraits and frames on, and keeps what the player confirms.</summary>
public sealed class LevelSelectAvatarUIMediator : UIBaseMediator<LevelSelectAvatarUI>
{
    UIAvatarType mType = UIAvatarType.SelectAvatar;

    static PlayerLevelDataManager Levels => PlayerLevelDataManager.Instance;

    public override void OnRegister()
    {
        // A toggle going off is filtered out, so a switch between the two fills the grid just for
        // the one that came on.
        View.avatarToggle.Changed.Where(on => on).Subscribe(_ => Show(UIAvatarType.SelectAvatar, fromTop: true)).AddTo(View);
        View.frameToggle.Changed.Where(on => on).Subscribe(_ => Show(UIAvatarType.SelectFrame, fromTop: true)).AddTo(View);
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.confirmBtn.OnClickWithSound(() => Levels.ChangeAvatar(
            new(View.item.GetFrameId(), View.item.GetAvatarId()), View.CloseUI));
        On<LevelAvatarItem>(ApplicationFacade.LEVEL_AVATAR_UI_SELECT, cell => Select(cell.GetID()));
    }

    protected override void OnOpened()
    {
        View.item.ShowWorn();
        View.item.btn.Interactable = false;
        View.avatarToggle.IsOn = true;
        // Set here as well, so that Refresh fills the portraits even when the toggle was already
        // on and reports no change.
        mType = UIAvatarType.SelectAvatar;
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Avatar);
    }

    /// <summary>
    /// Returns to the top only while opening; a later refresh leaves the player's place in the
    /// list.
    /// </summary>
    protected override void Refresh() => Show(mType, IsOpening);

    void Select(int id)
    {
        if (id == View.item.GetIDByType(mType)) return;
        // Must come before RefreshShown, since a cell's red dot depends on AvatarHasOpen for its
        // id.
        UserDataManager.Instance.SetAvatar(id);
        if (mType == UIAvatarType.SelectAvatar) View.item.SetAvatarId(id);
        else View.item.SetFrameId(id);
        View.scrollContent.RefreshShown();
    }

    void Show(UIAvatarType type, bool fromTop)
    {
        mType = type;
        var isAvatar = type == UIAvatarType.SelectAvatar;
        var owned = PlayerProxy.Instance.GetItemListByType(
            isAvatar ? ItemHelper.ITEM_TYPE_AVATAR : ItemHelper.ITEM_TYPE_FRAME).ConvertAll(item => item.TempID);
        // The portrait of a bound social account is not among the owned items, so its configured
        // id is appended. ConvertAll has made a new list, which keeps the proxy's own list
        // unchanged.
        if (isAvatar && AccountManager.Instance.GetBindSocialPicUrl() != "") owned.Add(TableManager.GetConfig().SocialHead);
        View.scrollContent.Fill(owned, (LevelAvatarItem cell, int id) =>
        {
            cell.UpdateData(type);
            if (isAvatar) cell.SetAvatarId(id);
            else cell.SetFrameId(id);
            // Compared when the cell is filled, not when Show runs, so a redraw after Select marks
            // the new choice.
            cell.IsSelected = id == View.item.GetIDByType(type);
            cell.RedPointVisible(!UserDataManager.Instance.AvatarHasOpen(id));
        }, fromTop);
    }
}
