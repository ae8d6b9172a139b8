/*
 * Animates inspirations that BattleHallProxy has already stored. Play adds the new fires to a
 * counter and any attribute gain to a queue, and a single routine, Drive, works through both, one
 * fire at a time. When a row is full, the next gain is taken from the queue, flown to its
 * attribute and shown. Finishing and being disabled both go through End, which clears this state
 * and releases the input.
 */
using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>Plays inspirations: the drum is beaten, fires light one by one, and a full row flies into an attribute.</summary>
public sealed class HallMorale : Component
{
    const string INSPIRE_ANIM_NAME = "anim_battlehall_page_panel_drum";
    const float SecondsOfFire = .1f, SecondsOfFlight = 1.25f, SecondsOfIncrease = .5f;
    /// <summary>
    /// A gain of 1 gives size 100, 3 gives 120, and 4 or more give 130.
    /// </summary>
    const int SmallestRate = 100, RateStep = 10, RateSteps = 3;

    public HallTotal attack, defense, health;
    public HallFireRow firstFireContainer, normalFireContainer;
    public SceneObject inspireAnim, collectEffect;
    public Image drumImg;
    public Text rateText;

    // What waits for its full row.
    readonly Queue<Inspiration> mAdditionAddValueData = [];
    int mMoraleIncreaseCount;
    bool mIsPlaying;

    /// <summary>The last fire that was due is lit.</summary>
    public event Action? Played;

    static BattleHallProxy Hall => BattleHallProxy.Instance;

    HallFireRow ShownRow => firstFireContainer.Object.Active ? firstFireContainer : normalFireContainer;

    /// <summary>Shows the hall as it is. While inspirations play, their end does that.</summary>
    public void Refresh()
    {
        if (mIsPlaying) return;
        ShowTotals();
        ChooseRow();
        ShownRow.Show(Hall.CurMorale);
    }

    /// <param name="holdInput">Nothing can be touched until it is over.</param>
    public void Play(Inspiration gain, bool holdInput)
    {
        // Nothing is lost by leaving here: the proxy holds the new values, and a later Refresh
        // shows them.
        if (!Running) return;
        if (holdInput) UIManager.Instance.CloseUIInput(this);
        mMoraleIncreaseCount += gain.Morale;
        // Only a gain in an attribute is queued, as each entry is spent on one full row.
        if (gain.Attack > 0 || gain.Defence > 0 || gain.Health > 0) mAdditionAddValueData.Enqueue(gain);
        inspireAnim.GetComponent<ClipPlayer>()!.Play(INSPIRE_ANIM_NAME);
        new SoundVO(Res.SFX_UI_HALL_DRUM).Play();
        rateText.Value = $"+{gain.Morale}";
        rateText.Size = SmallestRate + RateStep * Math.Min(gain.Morale - 1, RateSteps);
        rateText.Object.Active = true;
        rateText.GetComponent<ClipPlayer>()!.Play("rise");
        // A routine that is already running picks up the added fires; a second one would light the
        // same row alongside it.
        if (!mIsPlaying) StartRoutine(Drive());
    }

    protected override void OnDisabled()
    {
        // The stopped routine never reaches its own end, so End must be called here to release
        // held input.
        StopAllRoutines();
        Tweens.Kill(this);
        rateText.Object.Active = collectEffect.Active = false;
        End();
    }

    IEnumerator Drive()
    {
        mIsPlaying = true;
        while (mMoraleIncreaseCount > 0 && ShownRow.LightNext())
        {
            mMoraleIncreaseCount--;
            yield return Wait.Seconds(SecondsOfFire);
            if (!ShownRow.IsFull) continue;

            // With nothing queued the gain is all zeros: the flight goes to health and no increase
            // appears.
            var gain = mAdditionAddValueData.TryDequeue(out var next) ? next : new(0, 0, 0, 0);
            Collect(gain.Attack > 0 ? attack : gain.Defence > 0 ? defense : health);
            yield return Wait.Seconds(SecondsOfFlight);
            ShowIncreases(gain);
            yield return Wait.Seconds(SecondsOfIncrease);
            ShowTotals();
        }
        // Must come before Refresh, which does nothing while mIsPlaying is set.
        End();
        Refresh();
        Played?.Invoke();
    }

    void Collect(HallTotal target)
    {
        ShownRow.Show(lit: 0);
        collectEffect.Active = true;
        collectEffect.Transform.Position = ShownRow.Transform.Position;
        collectEffect.Transform.TweenMove(target.Transform.Position, SecondsOfFlight, Ease.InCubic, owner: this);
        new SoundVO(Res.SFX_UI_ALTAR_MERGE).Play();
    }

    void ShowIncreases(Inspiration gain)
    {
        collectEffect.Active = false;
        attack.ShowIncrease(gain.Attack);
        defense.ShowIncrease(gain.Defence);
        health.ShowIncrease(gain.Health);
        // The proxy may already hold a larger MoraleMax, so the row is changed only after the old
        // one has filled and flown.
        ChooseRow();
        ShownRow.Show(lit: 0);
    }

    void ShowTotals()
    {
        attack.Show(Hall.AdditionOf(GameConstant.ADDITION_ATK_ID));
        defense.Show(Hall.AdditionOf(GameConstant.ADDITION_DEF_ID));
        health.Show(Hall.AdditionOf(GameConstant.ADDITION_HP_ID));
    }

    void ChooseRow()
    {
        // With 3 braziers in the first row, a MoraleMax of 3 uses it and a MoraleMax of 5 uses the
        // normal row.
        var isFirst = firstFireContainer.Count >= Hall.MoraleMax;
        (firstFireContainer.Object.Active, normalFireContainer.Object.Active) = (isFirst, !isFirst);
    }

    void End()
    {
        (mIsPlaying, mMoraleIncreaseCount) = (false, 0);
        mAdditionAddValueData.Clear();
        UIManager.ReleaseInput(this);
    }
}
