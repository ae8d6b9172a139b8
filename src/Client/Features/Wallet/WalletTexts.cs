using System.Globalization;

namespace OrvGame;

/// <summary>How addresses and amounts of the wallet are read and written.</summary>
public static class WalletTexts
{
    /// <summary>The token's smallest units in one token.</summary>
    public const long E18 = 1_000_000_000_000_000_000;

    public static string Short(string address) => address.Length < 5 ? address : $"{address[..5]}......{address[^4..]}";

    /// <summary>What is no number is 0.</summary>
    public static decimal Parse(string? tokens) =>
        decimal.TryParse(tokens, NumberStyles.Number, CultureInfo.InvariantCulture, out var amount) ? amount : 0;

    /// <summary>"12.000", but only where that can't be read as thousands.</summary>
    public static string Fixed(decimal tokens) =>
        I18N.Numbers.NumberDecimalSeparator == "," ? Brief(tokens) : tokens.ToString("f3", I18N.Numbers);

    public static string Brief(decimal tokens) => tokens.ToString("0.###", I18N.Numbers);

    /// <summary>Asks a wallet to send these tokens to the game.</summary>
    public static string PaymentLink(decimal tokens)
    {
        var config = TableManager.GetConfig();
        return string.Create(CultureInfo.InvariantCulture,
            $"pay:{config.TRTAddress}@{config.ChainId}/transfer?address={config.ContractAddress}&uint256={tokens * E18}");
    }
}
