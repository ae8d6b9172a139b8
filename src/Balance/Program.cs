using System.Diagnostics;
using System.Globalization;
using OrvBalance;
using OrvPacker;

// dotnet run -c Release --project src/Balance -- COMMAND
//
// play [modes] [from] [to]       fights the levels with the armies of five players, and prints how it went
// weigh [modes] [from] [to]      finds the power of armies that win half of the fights, and writes it into content/levels
// calibrate [modes] [from] [to]  does the same after it has given their enemies the right strength
// generate [modes]               makes up the levels beyond the road anew, and calibrates them
// armies                         lets five careful robots play the road, and writes down what they bring to each stage
// random [count] [seed]          fights at random, until something goes wrong
// bench                          how long a step takes, by the number of units
//
// Modes are road, tower, grounds, toll and hunts; all of them where none is named.
const string Worker = "worker";

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var command = args.FirstOrDefault("play");
var numbers = args.Where(word => word.All(char.IsAsciiDigit)).Select(int.Parse).ToArray();
var named = args.Skip(1).Where(word => word != Worker && !word.All(char.IsAsciiDigit)).ToArray();
var modes = Array.FindAll(Mode.All, mode => named.Length == 0 || named.Contains(mode.Series.Name));
var packed = Path.Combine(AppContext.BaseDirectory, "packed");
var repository = Packer.FindRepository(Environment.CurrentDirectory);
if (args.Contains(Worker)) return Work(modes.Single(), first: numbers[2], step: numbers[3]);
if (modes.Length < named.Length)
{
    Console.Error.WriteLine($"The modes are {string.Join(", ", Mode.All.Select(mode => mode.Series.Name))}.");
    return 1;
}
Packer.Pack(repository, packed);

switch (command)
{
    case "play":
        foreach (var mode in modes)
            Console.WriteLine(string.Join('\n', [mode.Series.Name, Calibration.Header, .. Share("play", mode)]));
        return 0;
    case "weigh" or "calibrate":
        foreach (var mode in modes) Weigh(command, mode);
        return 0;
    case "generate":
        foreach (var mode in modes.Where(mode => mode.Legend != null))
        {
            var content = new Content(repository);
            var levels = mode.Trials.SelectMany(trial => new LevelGenerator(content, trial).Generate());
            File.WriteAllLines(PathOf(mode), [$"# {mode.Legend} Made by src/Balance.", .. levels.Select(level => level.Line)]);
            Weigh("calibrate", mode);
        }
        return 0;
    case "armies":
        var (file, measured) = (Path.Combine(repository, Muster.File), Share("armies", Mode.Road, Muster.Players));
        File.WriteAllLines(file, [.. File.ReadAllLines(file).Where(line => NumberOf(line) < NumberOf(measured[0])), .. measured]);
        return 0;
    case "random":
        var watch = Stopwatch.StartNew();
        var seconds = 0f;
        using (new Field(packed, seed: 1))
            for (var i = 0; i < Number(0, 1000); i++) seconds += RandomFights.Play(Number(1, 0) + i).Seconds;
        Console.WriteLine($"{seconds / 3600:0.0} hours of battle in {watch.Elapsed.TotalSeconds:0} s");
        return 0;
    case "bench":
        Bench.Run(packed);
        return 0;
    default:
        Console.Error.WriteLine("play, weigh, calibrate, generate, armies, random or bench?");
        return 1;
}

int Number(int place, int otherwise) => numbers.Length > place ? numbers[place] : otherwise;

string PathOf(Mode mode) => Path.Combine(repository, mode.Series.File);

void Weigh(string work, Mode mode)
{
    var found = Share(work, mode).ToDictionary(NumberOf);
    File.WriteAllLines(PathOf(mode),
        File.ReadAllLines(PathOf(mode)).Select(line => found.GetValueOrDefault(NumberOf(line), line)));
}

// There is one battle in a process, so several of them take turns with the trials. Each line begins with its level.
List<string> Share(string work, Mode mode, int? processes = null)
{
    var count = processes ?? Environment.ProcessorCount;
    var workers = Enumerable.Range(0, count).Select(i => Process.Start(new ProcessStartInfo(Environment.ProcessPath!,
        [work, Worker, mode.Series.Name, $"{Number(0, 1)}", $"{Number(1, int.MaxValue)}", $"{i}", $"{count}"])
    {
        RedirectStandardOutput = true,
    })!).ToArray();
    var output = Task.WhenAll(workers.Select(worker => worker.StandardOutput.ReadToEndAsync())).Result;
    foreach (var worker in workers)
    {
        worker.WaitForExit();
        if (worker.ExitCode != 0) throw new InvalidOperationException($"A fight of {mode.Series.Name} has failed.");
    }
    return [.. output.SelectMany(text => text.Split(Environment.NewLine)).Where(line => NumberOf(line) > 0).OrderBy(NumberOf)];
}

int Work(Mode mode, int first, int step)
{
    var content = new Content(repository);
    if (command == "armies")
    {
        foreach (var army in Muster.Armies(content, packed, seed: first + 1)) Console.WriteLine(army.Line);
        return 0;
    }
    var trials = Array.FindAll(mode.Trials, trial => trial.Number >= numbers[0] && trial.Number <= numbers[1]);
    for (var i = first; i < trials.Length; i += step)
    {
        using var field = new Field(packed, seed: trials[i].Number);
        var calibration = new Calibration(content, trials[i]);
        if (command == "play") Console.WriteLine(calibration.Play());
        else foreach (var level in calibration.Weigh(fits: command == "calibrate")) Console.WriteLine(level.Line);
    }
    return 0;
}

static int NumberOf(string line) => int.TryParse([.. line.TrimStart().TakeWhile(char.IsAsciiDigit)], out var number) ? number : 0;
