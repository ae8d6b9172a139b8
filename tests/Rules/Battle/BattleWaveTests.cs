using System.Numerics;
using System.Text.Json.Nodes;
using OrvBalance;
using OrvGame;
using OrvSDK;
using R3;

namespace OrvTests;

/// <summary>What only some kinds of battle have: several waves, and a clock.</summary>
[Collection("host")]
public sealed class BattleWaveTests
{
    const int Militia = 111070104, Gravetender = 111110102, Ysolde = 211010105;

    [Fact]
    public void Waves_follow_one_another_and_the_player_goes_on_with_what_is_left()
    {
        int[] waves = [41010001, 41010002, 41010003];
        using var content = new Content(waves);
        using var field = new Field(content.Folder, seed: 2);
        var battle = Battle.Instance;
        var started = new List<int>();
        var places = new Dictionary<Member, (Vector3, float)>();
        // When the next enemies have come, the player's units stand where they began, as hurt and as quick as before.
        using var starts = EventManager.GetEvent<GameEvents.BattleStart>().Subscribe(start =>
        {
            started.Add(start.Wave);
            if (start.Wave == 1)
                places = Field.World.BlueSides.ToDictionary(member => member, member => (member.Position, member.MoveSpeed));
            Assert.All(Field.World.BlueSides, member => Assert.Equal(places[member], (member.Position, member.MoveSpeed)));
            Assert.Equal(start.Wave > 1, Field.World.BlueSides.Exists(member => member.Hp < member.MaxHp));
        });
        var first = Level.LoadLevel(waves[0], BattleType.DailyMoney);
        battle.Init(new(waves, BattleType.DailyMoney), new(BattleType.DailyMoney) { formation = first.redFormation },
            BattleField.Army(Militia, Militia, Gravetender, Ysolde), (1, 1));
        var soldiers = Field.World.BlueSides.Count;
        foreach (var member in Field.World.BlueSides) member.ModifierAttributeByBuffers([], new() { ["move_rate"] = 0.5f });
        Field.Start();
        while (!battle.IsOver && battle.Timer < Field.LongestFight) Field.Step();
        Assert.Equal((BattleResult.Win, 3), (battle.Result, battle.Round));
        Assert.Equal([1, 2, 3], started);
        Assert.InRange(Field.World.BlueSides.Count, 1, soldiers);
    }

    [Theory]
    [InlineData(BattleResultType.Timer, 3, BattleResult.Timeout)]
    [InlineData(BattleResultType.Round, 3, BattleResult.Win)]
    public void A_fight_against_time_ends_by_the_players_clock(BattleResultType type, float seconds, BattleResult result)
    {
        using var field = new BattleField();
        field.Prepare(5, BattleField.Army(Militia, Militia, Militia),
            new(0, BattleType.NTFAttack) { resultType = type, duration = seconds });
        Field.Start();
        while (!Battle.Instance.IsOver)
        {
            field.Frame();
            // Twice as fast: the clock on the wall doesn't care.
            for (var i = 0; i < 2; i++) Battle.Instance.Step();
        }
        Assert.Equal(result, Battle.Instance.Result);
        if (result != BattleResult.Timeout) return;
        Assert.InRange(Battle.Instance.Timer, 2 * seconds, 2 * seconds + 3);
        Assert.All(BattleField.World.BlueSides, member => Assert.Equal(MemberStateType.Lose, member.State));
    }

    // The packed content with levels that no author has written: the same few enemies in each wave.
    sealed class Content : IDisposable
    {
        public Content(int[] levels)
        {
            var packed = PackedContent.Folder;
            foreach (var file in Directory.EnumerateFiles(Path.Combine(packed, "text"), "*", SearchOption.AllDirectories))
            {
                var copy = Path.Combine(Folder, Path.GetRelativePath(packed, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
            var stage = Directory.EnumerateFiles(Folder, "11010003.json", SearchOption.AllDirectories).Single();
            var place = Directory.CreateDirectory(Path.Combine(Folder, "text/group0/dailyactivity")).FullName;
            foreach (var id in levels)
            {
                var level = JsonNode.Parse(File.ReadAllText(stage))!;
                level["levelId"] = id;
                File.WriteAllText(Path.Combine(place, $"{id}.json"), level.ToJsonString());
            }
        }

        public string Folder { get; } = Directory.CreateTempSubdirectory("dunmarch-waves-").FullName;

        public void Dispose() => Directory.Delete(Folder, recursive: true);
    }
}
