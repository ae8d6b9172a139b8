/*
 * Checks what the player sees of the battlefield and can do there: the framing of the armies, the
 * walk of the camera, the stars in the camp, the flag and the map behind the home page. The tests
 * enter the real battle or home page and read positions through Camera.Main or events through
 * EventManager. Window sizes are set only after the battle has been entered, so the camera has to
 * adapt to them.
 */
using System.Numerics;
using OrvEngine;
using R3;

namespace OrvTests;

[Collection("host")]
public class FieldTests
{
    [Theory]
    [InlineData(10, 640, 1152)]
    [InlineData(150, 540, 1170)]
    [InlineData(15, 1366, 768)]
    public void Before_the_fight_everybody_is_seen_between_the_bars(int stage, float width, float height)
    {
        // The battle entered is the one after the last cleared level, hence one less than the
        // stage wanted.
        using var game = TestGame.AtHome(stage - 1, army: true);
        game.EnterBattle();
        Screen.Size = new(width, height);
        game.Play(.1);

        Assert.NotEmpty(Battle.Instance.RedHeroes);
        foreach (var member in Battle.Instance.World.BlueSides.Concat(Battle.Instance.World.RedSides))
        {
            // Turns pixels into a share of the window, so the same limits serve each size. At 640
            // by 1152 a body must stand between 6.4 and 633.6 across and between 172.8 and 979.2
            // in height.
            var seen = Camera.Main!.WorldToScreen(member.Body.Position)!.Value / Screen.Size;
            Assert.True(seen is { X: > .01f and < .99f, Y: > .15f and < .85f }, $"{member.PrefabId} stands at {seen}");
        }
    }

    // A warrior, and one who shoots from afar.
    [Theory]
    [InlineData(15, 540, 1170)]
    [InlineData(10, 640, 1152)]
    public void The_fight_shows_the_enemy_hero_as_he_walks_in_and_the_players_where_he_began(int stage, float width, float height)
    {
        using var game = TestGame.AtHome(stage - 1, army: true);
        game.EnterBattle();
        Screen.Size = new(width, height);
        game.Play(.1);
        // An archer would stay there.
        var place = Battle.GetHeroFormationCell(HeroSlot.Right).Position;
        Battle.Instance.BlueHeroes.Single().Body.Position = place;
        game.Press("fightBtn");
        var (hero, camera) = (Battle.Instance.RedHeroes.Single(), Scenes.Find<BattleCamera>()!);
        // After this the loop takes 43 samples a tenth of a second apart, from 1.3 to 5.5 seconds
        // into the fight, so a short slip out of view is caught too.
        game.Play(1.2);
        for (var moment = 0; moment < 43; moment++)
        {
            game.Play(.1);
            Assert.InRange(SeenAt(hero.Body.Position), .01, .99);
            // Measures the fixed place where the player's hero began, not where he is now.
            Assert.InRange(SeenAt(place), .03, .97);
        }
        // When the walk is over, the camera must take the player's input again within a second.
        game.Until(() => InputManager.Instance.Serves(camera), seconds: 1);

        float SeenAt(Vector3 position) => Camera.Main!.WorldToScreen(position)!.Value.X / width;
    }

    [Fact]
    public void The_stars_are_shown_anew_when_the_line_up_has_come_into_view()
    {
        using var game = TestGame.AtHome(clearedLevels: 12, army: true);
        game.EnterBattle();
        game.Press("campBtn");
        game.Until<CampUI>();
        Shorthand.Notify(ApplicationFacade.CAMP_HIDE_ALL_SOLDIER_TITLE);
        // Proves that the stars were really gone; without it the wait below could be met by the
        // old ones.
        Assert.False(game.Shows<SoldierTitleInCamp>());
        game.Until<SoldierTitleInCamp>(seconds: 1);
    }

    [Fact]
    public void Only_a_tap_on_the_field_moves_the_flag()
    {
        using var game = TestGame.AtHome(clearedLevels: 12, army: true);
        game.EnterBattle();
        game.Press("fightBtn");
        game.Play(1.5);
        var flags = new List<GameEvents.PlaceReinforceFlag>();
        using var listening = EventManager.GetEvent<GameEvents.PlaceReinforceFlag>().Subscribe(flags.Add);

        // The first two places lie off the field and the third on it. Each is turned into a screen
        // point first, as a tap would give it.
        foreach (var place in new Vector3[] { new(4, 0, 30), new(-10, 0, 18), new(6, 0, 2) })
            BattleCamera.HitField(Camera.Main!.WorldToScreen(place)!.Value);

        // Assert.Single fails if either of the outer taps has moved the flag as well. The small
        // distance allows for rounding on the way to the screen and back.
        Assert.InRange(Vector3.Distance(new(6, 0, 2), Assert.Single(flags).position), 0, .1);
    }

    [Fact]
    public void Home_stands_in_the_place_of_the_chapter()
    {
        using var game = TestGame.AtHome(clearedLevels: 14, army: true);
        Assert.Equal("map_beach_01", Scenes.Find<HomeBattleTimeLine>()!.Transform.Parent!.Name);

        // Level 15 is the step into the next chapter's map. Only the server's record is changed,
        // so the restart is needed to load it.
        game.Change(player => player.ClearedLevel = 15);
        game.StartAgain();
        game.UntilHome();
        Assert.Equal("map_wharf_02", Scenes.Find<HomeBattleTimeLine>()!.Transform.Parent!.Name);
    }
}
