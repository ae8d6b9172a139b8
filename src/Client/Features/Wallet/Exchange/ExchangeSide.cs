using OrvEngine;

namespace OrvGame;

/// <summary>One direction of the exchange: an amount of Tarnstone on a scale, and the tokens that it was quoted at.</summary>
public sealed class ExchangeSide(ExchangeScale scale, Action<int, Action<decimal>, Sending> ask, ExchangeControls controls)
{
    // Answers to the quotes of an earlier opening come too late.
    int mOpenings;

    public ExchangeScale Scale => scale;

    public int Stones { get; private set; }

    public decimal Tokens { get; private set; }

    /// <summary>Goes back to the least amount. Nothing can be pressed until that is quoted.</summary>
    public void Reset()
    {
        var opening = ++mOpenings;
        Take(scale.Least, tokens: null);
        ask(scale.Least, tokens =>
        {
            if (opening == mOpenings) Take(scale.Least, tokens);
        }, Sending.Insistent with { ShowLoading = false });
    }

    /// <summary>The amount changes when its quote has come, unless that is turned down.</summary>
    public void Choose(int stones, Func<decimal, bool>? accepts = null) => ask(stones, tokens =>
    {
        if (accepts?.Invoke(tokens) != false) Take(stones, tokens);
    }, Sending.Covered);

    void Take(int stones, decimal? tokens)
    {
        (Stones, Tokens) = (stones, tokens ?? 0);
        controls.Show(stones, tokens);
    }
}

/// <summary>What shows one direction of the exchange.</summary>
public sealed record ExchangeControls(Text Stepper, Text Stones, Text Tokens, Button[] Buttons)
{
    public void Show(int stones, decimal? tokens)
    {
        Stepper.Value = Stones.Value = $"{stones}";
        Tokens.Value = tokens is { } quoted ? WalletTexts.Fixed(quoted) : "---";
        foreach (var button in Buttons) button.Interactable = tokens != null;
    }
}
