/*
 * Opens the small shared forms: item details, text and reward bubbles, help, language,
 * confirmation and loading. Most are opened directly with made-up content, so no feature has to be
 * played to reach them.
 */
namespace OrvTour;

sealed class PopupsTour : Tour
{
    public void Item()
    {
        AtHome(clearedLevels: 20);
        Press("masterChallengeBtn");
        Press<CommonItemUI1>();
        See<CommonItemDetail>();
    }

    public void Bubbles()
    {
        AtHome(clearedLevels: 20);
        // Both bubbles are placed by the rectangle of the fight button, so the home page must be
        // up first.
        var anchor = Until<HomePage>().fightBtn.Object.Rect;
        Open<CommonTips>(new CommonTipsVO("The road", "Each stage that you win opens the next one.", anchor));
        See<CommonTips>();
        Tap(640, 600);
        List<List<int>> reward = [[Coins, 12_500], [Prisms, 50]];
        Open<CommonRewardTips>(new CommonRewardTipsVO(reward, anchor));
        See<CommonRewardTips>();
    }

    public void Dialogs()
    {
        AtHome(clearedLevels: 20);
        Open<CommonHelpHintUI>("Line up your troops before a fight.\n\nTwo of the same kind and rank merge into one.");
        See<CommonHelpHintUI>();
        Press("btnOk");
        Open<SettingLanguageUI>();
        See<SettingLanguageUI>();
        Key("Escape");
        // Null stands in place of both actions, so pressing a button does no more than close the
        // dialog.
        UIManager.Instance.Show2ButtonTips("", I18N.T("ui_common_desc_01"), null, null);
        See<ConfirmationUI>();
        Press("leftBtn");
        Open<CommonLoadingUI>();
        See<CommonLoadingUI>();
    }
}
