/*
 * Shows the savings of one bank and follows them through an event that carries the place and its
 * new total. Begin takes the current total as the baseline, and each later event for that place is
 * compared with the last one shown.
 */
using OrvEngine;
using OrvTable;
using R3;

namespace OrvGame;

/// <summary>The savings at a bank have changed, or are about to be seen changing.</summary>
public readonly record struct DiceBoardBankDepositUpdate(int PlaceId, long Count)
{
    public static void Publish(Tab_ActivityDice bank) => EventManager.Publish(new DiceBoardBankDepositUpdate(
        bank.Id, DiceBoardProxy.Instance.GetStonesInBankByPlaceId(bank.Terms().Currency, bank.Id)));
}

/// <summary>Says what a bank holds, and by how much that grows.</summary>
public sealed class CheckerboardBankDeposit : Component
{
    public Image iconRenderer;
    public Text countText, addText;

    int mPlaceId;
    long mPreCount;

    public void Begin(Tab_ActivityDice bank)
    {
        var currency = bank.Terms().Currency;
        (mPlaceId, addText.Value) = (bank.Id, "");
        // Set before the first display, so opening the label does not count as growth and plays no
        // sound.
        mPreCount = DiceBoardProxy.Instance.GetStonesInBankByPlaceId(currency, bank.Id);
        ViewHelper.SetItemIcon(iconRenderer, currency);
        UpdateDepositShow(mPreCount);
    }

    /// <summary>
    /// The filter reads mPlaceId when an event comes, so it follows whatever bank Begin has set.
    /// </summary>
    protected override void OnCreated() => EventManager.GetEvent<DiceBoardBankDepositUpdate>()
        .Where(update => update.PlaceId == mPlaceId).Subscribe(update => UpdateDepositShow(update.Count)).AddTo(this);

    void UpdateDepositShow(long count)
    {
        countText.Value = StringUtils.ToShort(count);
        if (count > mPreCount)
        {
            addText.Value = $"+{count - mPreCount}";
            BoardSounds.Interest.Play();
            GetComponent<ClipPlayer>()!.Play("grow");
        }
        // Also taken over when the total falls, so after 100, 40 and 60 the label says +20.
        mPreCount = count;
    }
}
