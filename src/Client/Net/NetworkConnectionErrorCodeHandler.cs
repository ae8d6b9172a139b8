using Com;
using Logic;
using OrvSDK;

namespace OrvGame;

/// <summary>What known errors mean, by key and code. Features add their own through <see cref="Request"/>.</summary>
public sealed class NetworkConnectionErrorCodeHandler : Singleton<NetworkConnectionErrorCodeHandler>
{
    static readonly (string[] Keys, int[] Codes, Action? Reaction)[] sKnown =
    [
        // Somebody else deals with these, or they harm nobody.
        (["base-breath", "logic-xsolla_new_order"], [1000], null),
        (["logic-battle_hall_inspire"], [10000162], null),

        // These the player can only take note of.
        (["logic-arena_stage_reward"], [2100], () => CommonTips("logic_arena_stage_reward_2100")),

        // What the screen shows is out of date; the page behind it brings the truth.
        (["logic-arena_challenge_end", "logic-legend_arena_challenge_end", "logic-nft_arena_challenge_end"], [10000126],
            () => BattleWays.LeaveAfterTip("ui_delete_arena_tip1")),
        (["logic-nft_arena_challenge_end"], [10000134], () => BattleWays.LeaveAfterTip("ui_nft_arena_challenge_error4")),
    ];

    readonly Dictionary<string, Action<CommonRes>?> mHandlerDic = [];
    readonly Dictionary<string, Func<int, string?>> mTexts = [];
    readonly HashSet<string> mQuietKeys = [];

    NetworkConnectionErrorCodeHandler() { }

    /// <summary>Without an action the error is taken and nothing happens.</summary>
    public void RegisterHandler(string messageKey, int errorCode, Action<CommonRes>? callback) =>
        mHandlerDic[$"{messageKey}_{errorCode}"] = callback;

    /// <summary>Names the toast for the codes of a key that have no handler.</summary>
    public void RegisterTexts(string messageKey, Func<int, string?> textKeyOf) => mTexts[messageKey] = textKeyOf;

    /// <summary>Takes every error of a key that has neither handler nor text.</summary>
    public void RegisterQuietKey(string messageKey) => mQuietKeys.Add(messageKey);

    /// <summary>False when nobody knows this error.</summary>
    public bool Handle(string messageKey, CommonRes commonRes)
    {
        if (mHandlerDic.TryGetValue($"{messageKey}_{commonRes.Errcode}", out var callback)) callback?.Invoke(commonRes);
        else if (mTexts.GetValueOrDefault(messageKey)?.Invoke(commonRes.Errcode) is { } textKey) Toast(textKey);
        else return mQuietKeys.Contains(messageKey);
        return true;
    }

    /// <summary>Takes the reactions above; where a feature has already said what to do, that holds.</summary>
    public void RegisterErrorCodeHandler()
    {
        foreach (var (keys, codes, reaction) in sKnown)
            foreach (var key in keys)
                foreach (var code in codes) mHandlerDic.TryAdd($"{key}_{code}", reaction == null ? null : _ => reaction());
    }

    /// <summary>Tells the player, who can only take note of it.</summary>
    public static void CommonTips(string key, IReadOnlyDictionary<string, string>? param = null, Action? callback = null) =>
        NetworkDialogs.Ask(I18N.T(key, param), "", I18N.T("ui_conmmon_btn_confirm"), callback, closeClickBg: true);

    /// <summary>Closes a form whose data are out of date, and the battle behind it.</summary>
    public static void BackHome(string form)
    {
        UIManager.Instance.CloseUI(form);
        BattleWays.LeaveHome();
    }
}
