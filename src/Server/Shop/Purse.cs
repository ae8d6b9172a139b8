using System.Text.Json.Serialization;

namespace OrvServer;

partial class Player
{
    public Purse Purse { get; set; } = new();
}

/// <summary>The make-believe money that pays in every store. It gains with each month, played or not, until it is full.</summary>
class Purse
{
    const int MonthlyCents = 1000, MostCents = 12000;

    // What it held when it was last counted, and in which month that was; none before the first time.
    [JsonIgnore(Condition = JsonIgnoreCondition.Never)] // an empty one would begin anew
    public int Cents { get; set; } = MonthlyCents;
    public long? Month { get; set; }

    public int CentsAt(long now)
    {
        var month = Period.Month.NumberAt(now);
        Cents = (int)Math.Min(MostCents, Cents + (month - (Month ?? month)) * MonthlyCents);
        Month = month;
        return Cents;
    }

    public void Take(int cents, long now)
    {
        if (CentsAt(now) < cents) throw new PracticeRefusal("store_purse_short");
        Cents -= cents;
    }
}
