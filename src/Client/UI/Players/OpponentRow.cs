using OrvEngine;

namespace OrvGame;

/// <summary>A player who can be challenged.</summary>
public class OpponentRow : RankRow
{
    public Button btnChallenge;

    Action? mChallenge;

    /// <summary>A deleted player shows no numbers and cannot be challenged, unless the entry's rules keep them.</summary>
    public void Show(RankEntry opponent, Action challenge)
    {
        Show(opponent);
        mChallenge = challenge;
        if (!PlayerCard.HidesNumbers(opponent.Player, opponent.Rules)) return;
        scoreText.Value = PlayerCard.NoNumber;
        mChallenge = () => Toast("ui_delete_arena_tip1");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        (card.playerName.fitMargin, card.playerName.cutMargin) = (20, 60);
        card.playerName.MakeSmall();
        btnChallenge.OnClickWithSound(() => mChallenge?.Invoke());
    }
}
