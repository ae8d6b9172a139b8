/*
 * Renders the sound recipes of the repository and checks their loudness, checks that mistakes in a
 * recipe are named by line, and follows a mixer through a fixed run of samples. In that last test
 * each call of Next moves the mixer on, so the expected numbers depend on all the calls before.
 */
using OrvDesktop;

namespace OrvTests;

public class SoundTests
{
    static readonly string sFolder = Path.Combine(PackedContent.Repository, "content/sounds");

    public static TheoryData<string> Sounds() =>
        [.. Directory.GetFiles(sFolder).Select(file => Path.GetFileNameWithoutExtension(file)!).Order()];

    [Theory, MemberData(nameof(Sounds))]
    public void A_sound_can_be_heard_and_hurts_nobody(string name)
    {
        // The low rate gives fewer samples to compute and check.
        var samples = SoundRecipe.Render(name, File.ReadAllText(Path.Combine(sFolder, name + ".txt")), rate: 8000);
        Assert.InRange(samples.Max(MathF.Abs), 0.05f, 0.95f);
        // Max passes over NaN as long as there is another number, so the range above would not
        // notice a single broken sample.
        Assert.All(samples, sample => Assert.True(float.IsFinite(sample)));
    }

    [Theory]
    [InlineData("voice horn tuba")]
    [InlineData("voice horn brass sharp 2")]
    [InlineData("drum 0 80")]
    [InlineData("beats fast")]
    public void A_mistake_names_its_line(string line)
    {
        var mistake = Assert.Throws<FormatException>(() => SoundRecipe.Render("horn", "# A horn.\n" + line, rate: 8000));
        Assert.StartsWith("horn:2: ", mistake.Message);
    }

    [Fact]
    public async Task Sounds_add_up_until_they_end_or_are_stopped()
    {
        var mixer = new SoundMixer();
        var ready = new TaskCompletionSource<float[]>();
        var once = mixer.Play(ready.Task, loop: false, volume: 1);
        var again = mixer.Play(Task.FromResult(new[] { 0.01f, 0.02f }), loop: true, volume: 0.5f);
        // Only the loop is heard, as the other sound's samples are not ready: 0.01 and 0.02 at
        // half volume, then the start again.
        Assert.Equal([0.005f, 0.01f, 0.005f], Next(3), (a, b) => MathF.Abs(a - b) < 0.0001f);
        ready.SetResult([0.01f, 0.01f]);
        await ready.Task;
        // The loop goes on at its second sample with 0.01, 0.005, 0.01; the other sound adds 0.01
        // twice and has then ended.
        Assert.Equal([0.02f, 0.015f, 0.01f], Next(3), (a, b) => MathF.Abs(a - b) < 0.0001f);
        Assert.Equal((false, true), (once.Playing, again.Playing));
        again.Pitch = 2;
        // At double pitch the loop steps over its second sample and gives the first one each time.
        Assert.Equal([0.005f, 0.005f], Next(2), (a, b) => MathF.Abs(a - b) < 0.0001f);
        again.Pan = -1;
        Assert.Equal([0, 0], Next(2, side: 1));
        again.Pan = 0;
        again.Stop();
        // Breaking off at once would click.
        var fading = Next(SoundMixer.Rate / 50);
        // Rate / 50 is a fiftieth of a second: the sound must still be near 0.005 at its second
        // sample and exactly 0 at the last.
        Assert.Equal((true, 0), (fading[1] > 0.004f, fading[^1]));

        float[] Next(int count, int side = 0)
        {
            var samples = new float[count * SoundMixer.Channels];
            mixer.Mix(samples);
            return [.. samples.Chunk(SoundMixer.Channels).Select(both => both[side])];
        }
    }
}
