using System.Diagnostics;
using System.Globalization;
using OrvBalance;
using OrvPacker;

// dotnet run -c Release --project src/Balance -- COMMAND
//
// play [from] [to]       fights the stages with the armies of four players, and prints how it went
// calibrate [from] [to]  finds the strength of their enemies and writes it into content/levels/road.txt
// random [count] [seed]  fights at random, until something goes wrong
// bench                  how long a step takes, by the number of units
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var command = args.FirstOrDefault("play");
var numbers = args.Skip(1).Select(int.Parse).ToArray();
var packed = Path.Combine(AppContext.BaseDirectory, "packed");
var road = new Road(Packer.FindRepository(Environment.CurrentDirectory), packed);
var isHelper = numbers.Length > 2;
if (!isHelper) Packer.Pack(road.Repository, packed);

switch (command)
{
    case "play" or "calibrate" when isHelper:
        for (var stage = numbers[0]; stage <= numbers[1]; stage += numbers[2])
            Console.WriteLine(command == "play" ? road.Play(stage) : road.Calibrate(stage));
        return 0;
    case "play":
        Console.WriteLine(Road.Header);
        foreach (var line in Share(Number(0, 1), Number(1, road.Length))) Console.WriteLine(line);
        return 0;
    case "calibrate":
        road.Write(Share(Number(0, Road.FirstBuilt), Number(1, road.Length)));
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
        Console.Error.WriteLine("play, calibrate, random or bench?");
        return 1;
}

int Number(int place, int otherwise) => numbers.Length > place ? numbers[place] : otherwise;

// There is one battle in a process, so several of them take turns with the stages. Each line begins with its stage.
IEnumerable<string> Share(int from, int to)
{
    var helpers = Enumerable.Range(0, Environment.ProcessorCount).Select(i => Process.Start(
        new ProcessStartInfo(Environment.ProcessPath!, [command, $"{from + i}", $"{to}", $"{Environment.ProcessorCount}"])
        {
            RedirectStandardOutput = true,
        })!).ToArray();
    return helpers.AsParallel().WithDegreeOfParallelism(helpers.Length)
        .SelectMany(helper => helper.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries))
        .Where(line => Road.NumberOf(line) > 0).OrderBy(Road.NumberOf);
}
