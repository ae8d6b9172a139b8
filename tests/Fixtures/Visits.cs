/*
 * Leads a game from the home page through the screens in sWays and hands out a title and a form at
 * each stop. VisitAll is lazy: the game moves on only when the caller asks for the next pair, so a
 * form has to be examined before going on.
 */
using OrvEngine;

namespace OrvTests;

/// <summary>A round through the screens that the home page leads to.</summary>
static class Visits
{
    static readonly Action<TestGame>[] sWays =
    [
        game => game.PressSideButton("tast"),
        game => game.PressSideButton("special_offer"),
        game => game.OpenVault(),
        game => game.PressSideButton("dice_board"),
        game => game.Press(MainChromeTap.Shop),
        game => game.Press(MainChromeTap.Card),
        game => game.Press(MainChromeTap.Venture),
        game => game.OpenMusterHall(),
        game => game.OpenHall(),
        game => game.OpenGuildHouse(),
        game => game.Press(MainChromeTap.Challenge),
        game => game.OpenChallenge(ChallengeEntry.SP),
        game => game.OpenChallenge(ChallengeEntry.TOWER),
        game => game.OpenChallenge(ChallengeEntry.ARENA),
        game => game.OpenChallenge(ChallengeEntry.NFTARENA),
    ];

    /// <summary>Shows each of them in turn; its title is what a player reads there, if it has one.</summary>
    public static IEnumerable<(string Title, UIBase Form)> VisitAll(this TestGame game)
    {
        yield return ("Home", Scenes.Find<HomePage>()!);
        yield return ("Bar", Scenes.Find<MainChromeUI>()!);
        foreach (var way in sWays)
        {
            way(game);
            game.Play(seconds: 2);
            yield return (TitleOf(Front!), Front!);
            // One Escape may close just the topmost of several forms, so it is repeated until the
            // home page is in front, where the next way starts.
            while (Front is not HomePage)
            {
                game.Key("Escape");
                game.Play(seconds: 1);
            }
        }
    }

    public static string TitleOf(UIBase form)
    {
        // The first visible image whose sprite name ends in "ribbon" marks the title, which is the
        // text beside it. Without ribbon or text the form's type name serves.
        var ribbon = form.Object.GetAllInChildren<Image>(inactive: false)
            .FirstOrDefault(image => image.Sprite?.Name.EndsWith("ribbon") == true);
        return ribbon?.Transform.Parent!.Object.GetInChildren<Text>()?.Value ?? form.GetType().Name;
    }
}
