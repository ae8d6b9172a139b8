/*
 * Kills a real server process at a random answer and checks, after the next start on the same
 * folder, that no answered win is lost and no win is half paid. Each round starts a process,
 * checks the players of the round before, lets new ones win stages at the same time, and kills the
 * process. The array of answered wins carries the expectation from one round to the next.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using Logic;
using Task = System.Threading.Tasks.Task;

namespace OrvTests;

/// <summary>A server of its own process, killed in the middle of its work.</summary>
public class ServerCrashTests
{
    const int Players = 4;

    // A few in every check; the variable asks for more.
    static int Kills => int.Parse(Environment.GetEnvironmentVariable("DUNMARCH_KILLS") ?? "3");

    [Fact]
    public async Task A_killed_server_keeps_what_it_answered_and_nothing_by_halves()
    {
        var folder = Directory.CreateTempSubdirectory("dunmarch-crash-").FullName;
        // The fixed seed repeats the numbers of answers before each kill; which player gets them
        // still depends on timing.
        var random = new Random(11);
        var answered = new int[Players]; // stages won, by player of the last round
        // There is one round more than kills, as the last only checks. With three kills, rounds 0
        // to 2 play and rounds 1 to 3 check.
        for (var round = 0; round <= Kills; round++)
        {
            var (process, door) = await StartAsync(folder);
            using var _ = process;
            try
            {
                for (var player = 0; player < Players && round > 0; player++)
                    await CheckAsync(door, $"{round - 1}-{player}", answered[player]);
                if (round == Kills) break;

                // Fewer than the road has stages: on a busy machine one player may get all the answers.
                var left = random.Next(1, 100);
                await Task.WhenAll(Enumerable.Range(0, Players).Select(async player =>
                {
                    // The round is part of the device name, so each round plays with new accounts
                    // that begin at stage 1.
                    answered[player] = await WinAsync(door, $"{round}-{player}", () =>
                    {
                        // All players count down the same number. The decrement is atomic, so just
                        // one answer brings it to 0 and kills; those still under way go below it.
                        if (Interlocked.Decrement(ref left) == 0) process.Kill();
                    });
                }));
            }
            finally
            {
                process.Kill();
                // Only after the exit is the folder free for the next start or for deletion.
                await process.WaitForExitAsync(TestContext.Current.CancellationToken);
            }
        }
        Directory.Delete(folder, recursive: true);
    }

    // Stage after stage, until nobody answers any more.
    static async Task<int> WinAsync(ServerDoor door, string device, Action onAnswer)
    {
        var won = 0;
        try
        {
            using var client = await ServerClient.LoginAsync(door, device);
            while (true)
            {
                var win = new C2S_FinishLevel { LevelIdx = won + 1, IsSucessed = true };
                await client.AskAsync("logic-finish_level", win, S2C_FinishLevel.Parser);
                // Counted before the callback, since that may kill the server: the answer has
                // arrived and must be kept.
                won++;
                onAnswer();
            }
        }
        catch (Exception lost) when (lost is WebSocketException or HttpRequestException or IOException)
        {
            // Only a lost connection ends the run. Any other exception, such as a failed
            // assertion, still fails the test.
            return won;
        }
    }

    // The request that was under way may have been done, but then with all that belongs to it.
    static async Task CheckAsync(ServerDoor door, string device, int answered)
    {
        using var client = await ServerClient.LoginAsync(door, device);
        var player = client.Player.UserData;
        // After 7 answers the level may be 7 or 8. At 8, the items must be the sum for stages 1 to
        // 8: the level and its pay are saved together or not at all.
        Assert.InRange(player.Level, answered, answered + 1);
        foreach (var item in (int[])[Coins, Renown])
            Assert.Equal(Enumerable.Range(1, player.Level).Sum(level => Reward(level, item)),
                player.Items.SingleOrDefault(owned => owned.TempID == item)?.Count ?? 0);
    }

    /// <summary>
    /// What a stage pays of one item: its own bonus and, if an area ends with it, that area's
    /// reward. Items that are not listed count as 0.
    /// </summary>
    static long Reward(int level, int item) =>
        ItemHelper.ParseItemStrToDict(TableManager.GetStageLevelByID(11010000 + level)!.BonusReward).GetValueOrDefault(item)
        + TableManager.GetArea().Values.Where(area => area.EndLevel == level)
            .Sum(area => ItemHelper.ParseItemStrToDict(area.Reward).GetValueOrDefault(item));

    static async Task<(Process Process, ServerDoor Door)> StartAsync(string folder)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Dunmarch.Server.dll");
        var process = Process.Start(new ProcessStartInfo("dotnet", [program, folder, PackedContent.Folder])
        {
            RedirectStandardOutput = true,
        })!;
        // The program's first line ends with the address and its second with the other value that
        // the door needs, so the two reads must keep this order. They also wait until the program
        // has written both.
        var address = await LastWordAsync();
        return (process, new ServerDoor(address, await LastWordAsync()));

        async Task<string> LastWordAsync() =>
            (await process.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken))!.Split(' ')[^1];
    }
}
