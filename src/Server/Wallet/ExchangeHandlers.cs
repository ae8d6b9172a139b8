/*
 * Exchanges go through the balances of a bound wallet. Withdraw takes Tarnstone from the bag and
 * adds to Tokens at 100 stones each. The way back has two steps: PracticeWalletHandlers moves
 * tokens into Sent, and Claim here turns them into 90 stones each. Amounts are decimals, so parts
 * of a token are kept, and they go to clients as text.
 */
using System.Globalization;
using Account;
using Logic;

namespace OrvServer;

/// <summary>Binds the wallet, and changes Tarnstone into its tokens and back.</summary>
class ExchangeHandlers : Handlers
{
    /// <summary>A token costs more Tarnstone than it brings.</summary>
    public const int StonesForToken = 100, StonesFromToken = 90;

    public override void Describe(Player player, UserData data) =>
        data.WalletAddress = player.Wallet.IsBound ? player.WalletAddress() : "";

    // An address is proved by being that of the player's own practice wallet.
    [Handles("account-wallet_bind")]
    S2C_WalletBind Bind(Player player, C2S_WalletBind request)
    {
        // The address is hexadecimal, so upper and lower case mean the same.
        if (!request.Address.Equals(player.WalletAddress(), StringComparison.OrdinalIgnoreCase))
            throw new Refusal(ErrorCode.WalletAddressByOthers);
        player.Wallet.IsBound = true;
        return new();
    }

    [Handles("account-wallet_query")]
    S2C_WalletQuery Look(Player player, C2S_WalletQuery request) => new()
    {
        Balance = Text(BoundWallet(player, ErrorCode.InvalidWalletAddress).Tokens),
        S2T = Text(StonesForToken),
        T2S = Text(StonesFromToken),
    };

    [Handles("account-wallet_s2t_query")]
    S2C_WalletS2TQuery Quote(Player player, C2S_WalletS2TQuery request) =>
        new() { S2TTokenNum = Text(TokensOf(request.Stones, StonesForToken)) };

    [Handles("account-wallet_t2s_query")]
    S2C_WalletT2SQuery Quote(Player player, C2S_WalletT2SQuery request) =>
        new() { T2STokenNum = Text(TokensOf(request.Stones, StonesFromToken)) };

    [Handles("account-wallet_withdraw")]
    S2C_WalletWithDraw Withdraw(Player player, C2S_WalletWithdraw request)
    {
        var wallet = BoundWallet(player, ErrorCode.ExchangeTokenFailed);
        // The item, the right to exchange, the permitted amounts and the stones in the bag are all
        // checked before the balance grows, because the stones are taken only afterwards.
        if (request.TarnStoneItem is not { TempID: Tarnstone, Count: var stones } || !player.MayExchange()
            || !ExchangeScale.Given.Has(stones)
            || stones > player.Bag.Count(Tarnstone))
            throw new Refusal(ErrorCode.ExchangeTokenFailed);
        var tokens = TokensOf(stones, StonesForToken);
        wallet.Tokens += tokens;
        return new() { IsSuccess = true, ConsumeItems = { player.Bag.Take([(Tarnstone, stones)]) }, DrawCount = Text(tokens) };
    }

    // Clients ask after every login, mostly with nothing to claim.
    [Handles("account-wallet_withdraw_stone")]
    S2C_WalletWithDrawStone Claim(Player player, C2S_WalletWithdrawStone request)
    {
        var wallet = BoundWallet(player, ErrorCode.ExchangeStoneFailed);
        var sent = wallet.Sent;
        if (sent == 0) return new();
        // Emptied before the stones are paid, so that the next claim finds nothing. The amount
        // lives on in the local for the answer.
        wallet.Sent = 0;
        // The cast drops a part of a stone: 2.5 tokens bring 225, and 0.015 tokens bring 1 rather
        // than 1.35.
        var stones = player.Bag.Add([(Tarnstone, (long)(sent * StonesFromToken))], Now);
        return new() { IsSuccess = true, AddedItems = { stones }, ReducedTokens = Text(sent) };
    }

    static Wallet BoundWallet(Player player, ErrorCode otherwise) =>
        player.Wallet.IsBound ? player.Wallet : throw new Refusal(otherwise, "No wallet is bound");

    /// <summary>
    /// 250 stones at a rate of 100 are 2.5 tokens. Zero and negative amounts are refused.
    /// </summary>
    static decimal TokensOf(long stones, int rate) => stones > 0 ? (decimal)stones / rate : throw new Refusal("No amount");

    /// <summary>
    /// The invariant culture writes a point in decimals whatever the machine's language.
    /// </summary>
    static string Text(decimal amount) => amount.ToString(CultureInfo.InvariantCulture);
}
