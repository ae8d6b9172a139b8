using OrvEngine;

namespace OrvGame;

/// <summary>Where the player chooses a portrait and its frame.</summary>
public sealed class LevelSelectAvatarUI : UIPopup
{
    static readonly int[] sItemTypes = [ItemHelper.ITEM_TYPE_AVATAR, ItemHelper.ITEM_TYPE_FRAME];

    public Toggle avatarToggle, frameToggle;
    public LevelAvatarItem item;
    public LoopGrid scrollContent;
    public Button closeBtn, confirmBtn;

    /// <summary>What was there to see counts as seen.</summary>
    public override void Close()
    {
        foreach (var seen in sItemTypes.SelectMany(PlayerProxy.Instance.GetItemListByType))
            UserDataManager.Instance.SetAvatar(seen.TempID);
        if (AccountManager.Instance.GetBindSocialPicUrl() != "")
            UserDataManager.Instance.SetAvatar(TableManager.GetConfig().SocialHead);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Avatar);
    }
}
