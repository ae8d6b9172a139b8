using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A chest button: ready to open, counting down, or without a chest.</summary>
public sealed class HomeChest : Component
{
    const float LandScale = 1.25f, LandSeconds = .25f, SparkSeconds = .7f;

    public Button chestBtn;
    public SceneObject glow, ready, waiting, countBk, flying, landing;
    public Text timeText, countText;

    bool mIsFlying;

    /// <summary>The type of its items: 14 for soldiers, 15 for heroes.</summary>
    public int boxType { get; set; }

    public UIBoxType Kind => boxType == GameConstant.BOX_TYPE_HERO ? UIBoxType.Hero : UIBoxType.Soilder;

    public bool IsReady => ready.ActiveInTree;

    public long Count => PlayerProxy.Instance.GetBoxCoundAndCdTime(boxType).Count;

    /// <summary>Shows from the first chest on the road on; where chests are switched off, as long as some are left.</summary>
    public void UpdateActive(int unlockLevel)
    {
        var known = TableManager.GetConfig().ChestOpen != 0 && unlockLevel < PlayerProxy.Instance.CurrentLevel.Value;
        Object.Active = known || Count > 0;
        UpdateState();
    }

    public void UpdateState()
    {
        if (mIsFlying) return;
        var (count, _, remaining) = PlayerProxy.Instance.GetBoxCoundAndCdTime(boxType);
        glow.Active = ready.Active = count > 0 && remaining < 1;
        waiting.Active = count > 0 && remaining >= 1;
        chestBtn.Object.SetGrey(count < 1);
        timeText.Value = TimeUtils.SecToHmsFormat(remaining);
        countBk.Active = count > 1;
        countText.Value = count.ToString();
    }

    /// <summary>A won chest comes from where its level stands. The first of all finds an empty place.</summary>
    public void FlyIn(Vector3 from, Action landed)
    {
        if (!Object.Active)
            foreach (var part in new[] { glow, chestBtn.Object, ready, waiting, countBk }) part.Active = false;
        Object.Active = mIsFlying = flying.Active = true;
        flying.Transform.Position = from;
        var (curve, seconds) = ConfigParam.Instance.boxFlyAnimParam;
        flying.Transform.TweenMove(chestBtn.Transform.Position, seconds, curve.Evaluate, owner: this).Completed = () =>
        {
            mIsFlying = flying.Active = false;
            chestBtn.Object.Active = landing.Active = true;
            Tweens.Sequence(this).Pause(SparkSeconds).Then(() => landing.Active = false);
            landed();
            chestBtn.Transform.LocalScale = new(LandScale);
            chestBtn.Transform.TweenScale(Vector3.One, LandSeconds, Ease.OutBack, owner: this);
        };
    }
}
