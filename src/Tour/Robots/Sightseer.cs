namespace OrvTour;

/// <summary>Goes through the doors of one running game, round after round, so that what screens leave behind shows.</summary>
sealed class Sightseer(int rounds) : Robot(seed: 1)
{
    /// <summary>Won stages with which every door is open.</summary>
    public const int Stages = 120;

    const int Outings = 60, MovesInOuting = 15;
    const long Wealth = 200_000;

    // Forms with these words in their names lead to a restart, so they are only looked at.
    static readonly string[] sRestarting = ["Language", "Account"];

    /// <summary>With 0 before the first round, and after each with its number.</summary>
    public event Action<int>? CameHome;

    protected override void Equip(OrvServer.Player player)
    {
        player.Bag.Add([(Coins, Wealth), (Prisms, Wealth), (Tarnstone, Wealth)], Clock.Now.ToUnixTimeMilliseconds());
        player.JoinTriad();
        Server.Game.Lead(player);
    }

    protected override TimeSpan Absence() => TimeSpan.Zero;

    protected override void Sit()
    {
        UntilHome();
        var game = MainContainer.Instance;
        for (var round = 0; round <= rounds; round++)
        {
            for (var outing = 0; outing < Outings && round > 0; outing++) GoOut();
            CheckAtHome();
            if (MainContainer.Instance != game) throw Failure("The game has begun anew, which would hide a leak.");
            CameHome?.Invoke(round);
        }
    }

    void GoOut()
    {
        for (var move = 0; move < MovesInOuting; move++)
        {
            var pressed = PressLeastUsed(_ => Chance.NextDouble());
            After(pressed?.Name ?? "waits", seconds: .6);
            if (Front is { } form && sRestarting.Any(form.GetType().Name.Contains)) form.CloseUI();
        }
        CheckAtHome();
    }
}
