/*
 * Drives the founding form from a blank state to the server's answer. OnOpened resets the inputs
 * and Refresh draws the price. A click on the create button runs the local checks in CreateGuild,
 * and only when all pass does the request go out, with Hear taking the reply. The chosen language
 * is kept here, while the entry terms are read from the view's GuildTerms at the click.
 */
using Logic;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Checks what the player has entered, and founds the guild.</summary>
public sealed class GuildCreateUIMediator : UIBaseMediator<GuildCreateUI>
{
    /// <summary>
    /// A result that is missing here shows no toast in Hear.
    /// </summary>
    static readonly Dictionary<GuildCreateResult, string> sAnswers = new()
    {
        [GuildCreateResult.GuildCreateSuccess] = "ui_guild_list_build_tips1",
        [GuildCreateResult.GuildCreateNameError] = "ui_guild_name_duplicate",
        [GuildCreateResult.GuildCreateConsumeError] = "ui_guild_list_build_tips2",
        [GuildCreateResult.GuildCreateOtherError] = GuildTexts.Failed,
        [GuildCreateResult.GuildCreateCodeError] = "ui_guild_list_build_tips9",
    };

    /// <summary>
    /// Set only through Choose, which OnOpened calls first, so a language is chosen before the
    /// player can send.
    /// </summary>
    Language mCurChooseLanguage;

    static GuildProxy Guild => GuildProxy.Instance;

    public override void OnRegister()
    {
        View.showListBtn.OnClickWithSound(ShowLanguages);
        View.hideListBtn.OnClickWithSound(() => View.ShowLanguageList(false));
        View.createGuildBtn.OnClickWithSound(CreateGuild);
        // The crest follows the name as it is typed; AddTo ends the subscription together with the
        // view.
        View.guildNameInputFiled.Changed.Subscribe(View.crest.Show).AddTo(View);
    }

    protected override void OnOpened()
    {
        // Choose also folds the language list, so the form opens with it closed.
        Choose(I18N.Instance.CurrentLanguage);
        View.terms.Show(isVerify: true, requireId: 0);
        View.guildNameInputFiled.Value = View.guildCodeInputFiled.Value = View.manifastoInputFiled.Value = "";
    }

    protected override void Refresh()
    {
        var (item, count) = GuildRules.FoundingCost;
        ViewHelper.SetItemIcon(View.createCoinImg, item);
        View.createTxt.Value = $"{count} {I18N.T("ui_guild_list_build_button")}";
        View.createTxt.Colour = PriceLabel.ColourOf(item, count);
    }

    // Not before they are asked for: finding their fonts takes a while.
    void ShowLanguages()
    {
        var languages = I18N.Offered;
        View.FitLanguageList(languages.Length);
        View.ShowLanguageList(true);
        View.languageLoopList.Fill(languages,
            (SettingLanguageItem row, Language language) => row.Init(language, Choose, false));
    }

    void Choose(Language language)
    {
        mCurChooseLanguage = language;
        View.curLanguageTxt.Value = SettingLanguageItem.NameOf(language, isCurrent: false);
        View.ShowLanguageList(false);
    }

    void CreateGuild()
    {
        var (name, code) = (View.guildNameInputFiled.Value, View.guildCodeInputFiled.Value);
        var (manifesto, terms) = (View.manifastoInputFiled.Value, View.terms);
        // Read again at the click, so the check does not rely on what Refresh last drew.
        var (item, count) = GuildRules.FoundingCost;
        // The first check that fails ends the attempt, so the player hears of one problem at a
        // time. Only the shortest lengths are tested here; the longest are limits of the input
        // fields.
        if (name.Length < GuildRules.ShortestName) Toast("ui_guild_list_build_tips3");
        else if (code.Length < GuildRules.ShortestCode) Toast("ui_guild_list_build_tips6");
        else if (manifesto.Length < GuildRules.ShortestManifesto) Toast("ui_guild_list_build_tips4");
        else if (!StringHelper.CheckReadable(name + code + manifesto)) return;
        else if (!Purchases.CanPay(item, count))
        {
            MissingMoney.Name(item);
            // Over the form, and with no way on from there: what is typed would be lost.
            MissingMoney.Offer(new() { [item] = count }, "notEnoughGuild", "common_tips_03", hideMore: true);
        }
        else Guild.C2S_GuildCreate(name, code, manifesto, $"{mCurChooseLanguage}", terms.IsVerify, terms.RequireId, Hear);
    }

    static void Hear(S2C_GuildCreate reply)
    {
        if (sAnswers.TryGetValue(reply.Result, out var answer)) Toast(answer);
        // Any refusal stops here and leaves the proxy unasked. After a success the full guild data
        // is requested, because founding tells only the guild's card.
        if (reply.Result != GuildCreateResult.GuildCreateSuccess) return;
        Guild.C2S_GuildInfo();
        Guild.TakeShopAsSeen();
    }
}
