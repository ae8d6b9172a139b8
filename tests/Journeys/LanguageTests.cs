/*
 * Checks which language the game speaks, both when the player picks one in the settings and when a
 * first start must derive it from the system. The first test goes through the popup and a restart;
 * the second runs only the start-up choice of I18N on a bare ClientStage.
 */
using System.Globalization;
using OrvEngine;

namespace OrvTests;

/// <summary>Which language the game speaks: the system's at first, then the chosen one.</summary>
[Collection("host")]
public sealed class LanguageTests
{
    [Fact]
    public void A_chosen_language_is_spoken_after_the_restart_and_on_the_next_day()
    {
        using var game = TestGame.AtHome(clearedLevels: 5);
        var english = OpenLanguages(game);
        game.Press("okBtn");
        game.Play(1);
        // Confirming the language already in use closes the popup and loads nothing.
        Assert.False(game.Shows<LoadingContainer>() || game.Shows<SettingLanguageUI>());

        game.Press("languageBtn");
        game.Press("showListBtn");
        game.Press<SettingLanguageItem>(row => row.languageTxt.Value == "Español");
        game.Press("okBtn");
        game.Until<LoadingContainer>();
        game.UntilHome();
        game.OnServer(player => Assert.Equal("ES", player.Language));

        game.StartAgain(TimeSpan.FromDays(1));
        game.UntilHome();
        Assert.Equal(("English", "Español"), (english, OpenLanguages(game)));
    }

    [Theory]
    [InlineData("vi-VN", Language.VN, "ế")]
    [InlineData("ko-KR", Language.KR, "한")]
    [InlineData("zh-TW", Language.CHT, "體")]
    public void The_first_start_takes_the_systems_language_if_a_font_can_draw_it(string system, Language language, string sign)
    {
        var before = CultureInfo.CurrentUICulture;
        CultureInfo.CurrentUICulture = new(system);
        try
        {
            using var stage = new ClientStage();
            // Without a saved choice, the initialisation called next has to decide from the
            // system's culture.
            GameHost.Current.Save.Delete(I18N.KEY);
            I18N.Instance.OnSingletonInit();
            // The outcome depends on the fonts of the machine: without one for "한", a Korean
            // system gets English and Korean is not offered.
            var canDraw = FontFace.CanDraw(sign);
            Assert.Equal(canDraw ? language : Language.EN, GameHost.Current.Save.Get(I18N.KEY, Language.None));
            Assert.Equal(canDraw, I18N.Offered.Contains(language));
        }
        finally
        {
            // The culture outlives the test, so it is put back even when an assertion fails.
            CultureInfo.CurrentUICulture = before;
        }
    }

    // Gives the name of the language that the popup shows as the present one.
    static string OpenLanguages(TestGame game)
    {
        game.Press("portrait");
        game.Press("setBtn");
        game.Press("languageBtn");
        return game.Until<SettingLanguageUI>().curLanguageTxt.Value.Split(' ')[0];
    }
}
