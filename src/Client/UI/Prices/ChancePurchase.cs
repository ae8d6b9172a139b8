namespace OrvGame;

/// <summary>Sells the chances of a mode. Its texts are those of the arenas unless others are given.</summary>
public sealed class ChancePurchase
{
    public required ChancePrices Prices { get; init; }

    /// <summary>Chances that are left today, and how many more can be bought, as the mode's proxy holds them now.</summary>
    public required Func<(int Left, int LeftToBuy)> Counts { get; init; }

    /// <summary>Sends the request, and calls its argument when the reply is booked.</summary>
    public required Action<Action> Send { get; init; }

    /// <summary>Has the price as "num".</summary>
    public string QuestionKey { get; init; } = "ui_arena_lab_19";

    /// <summary>Has the purchases made as "num1" and those of a whole day as "num2".</summary>
    public string CountKey { get; init; } = "ui_arena_lab_20";

    public string SoldOutKey { get; init; } = "ui_arena_tips_25";

    public string NoneLeftKey { get; init; } = "ui_arena_tips_15";

    /// <summary>Tells the shop what has led there when money lacks.</summary>
    public string Source { get; init; } = "notEnoughArena";

    /// <summary>Whether the mode sells chances at all, and so shows its add button.</summary>
    public bool IsOffered => Prices.Buyable > 0;

    public int Bought => Prices.Buyable - Counts().LeftToBuy;

    string CountText => I18N.T(CountKey, ("num1", Bought), ("num2", Prices.Buyable));

    /// <summary>What the add button does.</summary>
    public void Offer(Action? bought = null) => Offer(SoldOutKey, bought);

    /// <summary>Goes on to the fight: at once while a chance is left, else after one was bought.</summary>
    public void BeforeFight(Action fight)
    {
        if (Counts().Left > 0) fight();
        else Offer(NoneLeftKey, fight);
    }

    void Offer(string refusalKey, Action? bought)
    {
        var counts = Counts();
        if (counts.LeftToBuy < 1)
        {
            Toast(refusalKey);
            return;
        }
        var price = Prices.PriceOfNext(Bought);
        var question = $"{I18N.T(QuestionKey, "num", Purchases.Write(price))}\n{CountText}";
        Purchases.Ask(question, price, Source, () => Counts() == counts, () => Send(() =>
        {
            bought?.Invoke();
            UIManager.Instance.EnqueueMsg(CountText);
        }));
    }
}
