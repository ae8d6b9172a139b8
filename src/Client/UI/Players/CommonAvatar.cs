using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A player's picture in its frame.</summary>
public sealed class CommonAvatar : Component
{
    const string DEFAULT_AVATAR_FRAME = "avatar_frame_1", DEFAULT_AVATAR_ICON = "avatarframe_white";

    public Image imageFrame, avatar;
    public RawImage avatarRaw;
    public SceneObject unknowObj;

    // The address that was asked for last; pictures of earlier ones come too late.
    string mPic = "";

    // Came from the network and is given back when something else shows.
    Picture? mPicture;

    public void SetData(OtherUserInfo? userInfo)
    {
        if (userInfo != null) SetData(userInfo.FrameId, userInfo.AvatarId, userInfo.Pic);
    }

    /// <summary>The picture that the player has chosen.</summary>
    public void ShowOwn()
    {
        var looks = PlayerLevelDataManager.Instance.Data;
        SetData(looks?.FrameId ?? 0, looks?.AvatarId ?? 0, AccountManager.Instance.GetBindSocialPicUrl());
    }

    public void SetData(int frameId, int avatarId, string pic = "")
    {
        SetFrameId(frameId);
        SetAvatarId(avatarId, pic);
    }

    public void SetFrameId(int frameId) =>
        ViewHelper.SetItemIcon(imageFrame, frameId);

    /// <summary>One of the game's own pictures, or one from a web page.</summary>
    public void SetAvatarId(int avatarId, string pic = "")
    {
        unknowObj.Active = false;
        mPic = pic;
        if (avatarId == TableManager.GetConfig().SocialHead && pic != "")
        {
            SocialAvatarLoader.GetAvatarSpriteAsync(pic, (address, picture) =>
            {
                if (Alive && address == mPic) Show(picture);
                else picture.Dispose();
            });
            return;
        }
        if (TableManager.GetItemByID(avatarId) is not { } row) return;
        Show(UnitFigures.Portrait(ViewHelper.GetPortraitUnit(row), PortraitCut.Face));
        ViewHelper.ChangeSpriteTexture(avatar, row.Icon);
    }

    public void SetUnknowAvatar() => SetMark(DEFAULT_AVATAR_ICON, unknown: true);

    /// <summary>The guild itself speaks.</summary>
    public void SetForGuildMessageSystem() => SetMark("guild_system_msg_icon", unknown: false);

    void SetMark(string icon, bool unknown)
    {
        mPic = "";
        Show(null);
        unknowObj.Active = unknown;
        ViewHelper.ChangeSpriteTexture(imageFrame, DEFAULT_AVATAR_FRAME);
        ViewHelper.ChangeSpriteTexture(avatar, icon);
    }

    protected override void OnDestroyed() => mPicture?.Dispose();

    void Show(Texture? picture)
    {
        mPicture?.Dispose();
        mPicture = picture as Picture;
        avatarRaw.Texture = picture;
        avatarRaw.Object.Active = picture != null;
        avatar.Object.Active = picture == null;
    }
}
