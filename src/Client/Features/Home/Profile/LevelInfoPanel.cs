using System.Numerics;
using OrvEngine;
using static OrvGame.PlayerLevelDataManager;

namespace OrvGame;

/// <summary>The player on the home page: portrait, name, level, and the way to the next level.</summary>
public sealed class LevelInfoPanel : Component
{
    const float FillSeconds = .2f;

    public LevelAvatarItem portrait;
    public Text nameText, levelText;
    public Slider progressBar;

    static PlayerProxy Player => PlayerProxy.Instance;

    /// <summary>Shows the player as they were before what still has to fly in.</summary>
    public void UpdateData()
    {
        portrait.UpdateData(UIAvatarType.Main);
        portrait.ShowWorn();
        nameText.Value = AccountManager.Instance.GetUserName();
        var shown = Player.ExpCount - Player.ExpCountAdded;
        levelText.Value = CaculateLevel(shown).ToString();
        progressBar.Value = ShareOf(shown);
    }

    /// <summary>Lets experience fly in, all that waits or this much of it.</summary>
    public void Play(long bodyCount)
    {
        var waiting = Player.ExpCountAdded;
        var count = bodyCount == 0 ? waiting : bodyCount;
        if (count == 0 || waiting < count) return;
        var rises = CaculateLevel(Player.ExpCount - waiting) < CaculateLevel(Player.ExpCount);
        var arrived = false;
        Notify(Commands.PLAY_COLLECT_GOLD,
            new CollectGoldObject(CollectGoldObject.Token.Exp, Vector3.Zero, levelText.Transform.Position, count)
            {
                collectOneFirstCallback = () =>
                {
                    if (arrived) return;
                    arrived = true;
                    new SoundVO(Res.SFX_UI_MONEY_APPEAR_END_03).Play();
                    FillBar(rises);
                },
                onFinished = () => Player.ResetExpForAnimationData(count),
            });
    }

    // Over the top of the bar it goes once, however many levels were won.
    void FillBar(bool rises)
    {
        if (!rises)
        {
            MoveBar(ShareOf(Player.ExpCount));
            return;
        }
        MoveBar(1).Completed = () =>
        {
            levelText.Value = PlayerLevelDataManager.Instance.GetPlayerLevel().ToString();
            UIManager.Instance.ShowPengdingPopuInHomePage();
            progressBar.Value = 0;
            MoveBar(ShareOf(Player.ExpCount));
        };
    }

    Tween MoveBar(float to)
    {
        var from = progressBar.Value;
        return Tweens.Run(FillSeconds, share => progressBar.Value = float.Lerp(from, to, share), owner: this);
    }

    // Full on the last level.
    static float ShareOf(long experience)
    {
        var level = CaculateLevel(experience);
        var (begin, end) = (PlayerExperience.NeededFor(level), PlayerExperience.NeededFor(level + 1));
        return end > begin ? (float)(experience - begin) / (end - begin) : 1;
    }
}
