using System.Globalization;
using Logic;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>A player's picture in its frame.</summary>
public sealed class CommonAvatar : Component
{
    // Where pictures from web pages are kept.
    const string PictureFolder = "FBAvatars";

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

    public void SetData(int frameId, int avatarId, string pic = "")
    {
        SetFrameId(frameId);
        SetAvatarId(avatarId, pic);
    }

    public void SetFrameId(int frameId) =>
        ViewHelper.ChangeSpriteTexture(imageFrame, TableManager.GetItemByID(frameId)?.Icon ?? "");

    /// <summary>One of the game's own pictures, or one from a web page.</summary>
    public void SetAvatarId(int avatarId, string pic = "")
    {
        unknowObj.Active = false;
        mPic = pic;
        if (avatarId == TableManager.GetConfig().FacebookHead && pic != "")
        {
            TextureLoadUtils.Instance.LoadTexture2D(pic, PictureFolder, CommonUtils.GetMD5Hash(pic), (address, picture) =>
            {
                if (Alive && address == mPic) Show(picture);
                else picture.Dispose();
            });
            return;
        }
        if (TableManager.GetItemByID(avatarId) is not { } row) return;
        Show(Portraits.Of(ViewHelper.GetPortraitUnit(row), PortraitCut.Face));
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

/// <summary>What something costs, on its button.</summary>
public sealed class PriceBtnItem : Component
{
    const int WholeBelow = 100_000;

    public SceneObject txtCenterObj, txtObj;
    public Text numText;
    public Image coinTypeImage;

    public void UpdateData(int id, long count, bool isRed)
    {
        ShowPrice(true);
        if (TableManager.GetItemByID(id) is not { } row) return;
        ViewHelper.ChangeSpriteTexture(coinTypeImage, row.Icon);
        var number = StringUtils.ToShort(count, WholeBelow);
        numText.Value = isRed ? StringHelper.ColorText(number, GameConstant.red) : number;
    }

    /// <summary>Only a word in the middle: there is nothing to pay.</summary>
    public void HideCoinShow() => ShowPrice(false);

    void ShowPrice(bool show)
    {
        txtCenterObj.Active = !show;
        txtObj.Active = numText.Object.Active = coinTypeImage.Object.Active = show;
    }
}

/// <summary>What a chest holds, in words.</summary>
public sealed class CommonBoxInfo : Component
{
    public Image imageItem;
    public Text textItemCount, textDesc;

    public void SetData(int itemId, int count)
    {
        var row = TableManager.GetItemByID(itemId);
        ViewHelper.ChangeSpriteTexture(imageItem, row?.Icon ?? "");
        textItemCount.Value = count.ToString(CultureInfo.InvariantCulture);
        textDesc.Value = I18N.T(row?.Desc ?? "");
    }
}
