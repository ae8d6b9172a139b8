using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A task: what to do, how far it is, what it pays, and the one thing that can be done about it.</summary>
public class TaskRow : Component
{
    const float BarGap = 12;

    public CommonItemUI1 item;
    public RewardRow moreRewards;
    public Text descText, progressText;
    public Slider progressBar;
    public Button goBtn, receiveBtn;
    public SceneObject completeObj;

    Action? mGo, mClaim;

    public void ShowProgress(string description, long count, long target)
    {
        descText.Value = description;
        progressText.Value = $"{Math.Min(count, target)}/{target}";
        progressBar.Value = count >= target ? 1 : (float)count / target;
        ViewHelper.ChangeSpriteTexture(progressBar.FillRect!.GetComponent<Image>(), count >= target ? "bar_green" : "bar_blue");
    }

    /// <summary>The first item of "[[item,count],…]" stands large, the others beside the bar.</summary>
    public void ShowReward(string reward)
    {
        var items = ItemHelper.ParseItemStrToListItem(reward);
        item.Object.Active = items.Count > 0;
        if (items.Count > 0) item.UpdateData(items[0]);
        ShowMore([.. items.Skip(1)]);
    }

    /// <summary>Points stand large, in a frame of this quality; items that come with them stand beside the bar.</summary>
    public void ShowPoints(string icon, int quality, int points, string reward = "")
    {
        item.Object.Active = true;
        item.UpdateData(icon, ViewHelper.GetItemFrameBg(quality), points);
        ShowMore(ItemHelper.ParseItemStrToListItem(reward));
    }

    /// <summary>Without a state, as when its season is over, the row offers nothing.</summary>
    public void ShowState(ClaimState? state, Action? go = null, Action? claim = null)
    {
        (mGo, mClaim) = (go, claim);
        goBtn.Object.Active = state == ClaimState.Running && go != null;
        receiveBtn.Object.Active = state == ClaimState.Claimable;
        completeObj.Active = state == ClaimState.Claimed;
    }

    protected override void OnCreated()
    {
        goBtn.OnClickWithSound(() => mGo?.Invoke());
        receiveBtn.OnClickWithSound(() => mClaim?.Invoke());
    }

    // The bar gives way to the items.
    void ShowMore(List<Item> items)
    {
        moreRewards.Object.Active = items.Count > 0;
        moreRewards.Show(items);
        var (bar, more) = (progressBar.Transform.Parent!.Object.Rect, moreRewards.Object.Rect);
        bar.OffsetMax = bar.OffsetMax with { X = items.Count > 0 ? more.OffsetMin.X - BarGap : more.OffsetMax.X };
    }
}
