using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The town crier: up to three announcements, one tab each.</summary>
public sealed class AnnouncementUIPanel : UIPopup
{
    const float UsualWidth = 870, UsualHeight = 400;

    public Button okBtn;
    public List<AnnouncementTapItem> tapItemList;
    public Toggle notAgainToggle;
    public Text countdownTxt;
    public RichText contentTxtPic;
    public RawImage contentImg;
    public ScrollView scroll;

    /// <summary>Stands where an announcement has no picture of its own.</summary>
    public SceneObject usualPicture;

    public SceneObject imgLoading;

    string mCurrentPicUrl = "";

    public void ResetScrollValue()
    {
        scroll.Stop();
        scroll.At = Vector2.Zero;
    }

    /// <summary>An empty address shows the usual picture. One that comes too late for its tab is dropped.</summary>
    public void ShowPicture(string address, int width, int height)
    {
        ShowPicture(null);
        mCurrentPicUrl = address;
        var hasOwn = address != "";
        usualPicture.Active = !hasOwn;
        imgLoading.Active = hasOwn;
        var share = hasOwn ? (height > 0 ? height : UsualHeight) / (width > 0 ? width : UsualWidth) : UsualHeight / UsualWidth;
        contentImg.Rect.Size = new(UsualWidth, UsualWidth * share);
        if (!hasOwn) return;
        AnnouncementPictures.Load(address, (from, picture) =>
        {
            if (from == mCurrentPicUrl && Object.Active) ShowPicture(picture);
            else picture.Dispose();
        });
    }

    public override void Close() => ShowPicture(null);

    void ShowPicture(Picture? picture)
    {
        (contentImg.Texture as Picture)?.Dispose();
        contentImg.Texture = picture;
        contentImg.Colour = picture != null ? Colour.White : Colour.Clear;
        imgLoading.Active = false;
    }
}
