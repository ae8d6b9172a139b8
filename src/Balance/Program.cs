using System.Diagnostics;
using System.Globalization;
using OrvBalance;
using OrvEngine;
using OrvGame;
using OrvPacker;

// play [from] [to]       fights every stage with the armies of four players, and prints how it went
// calibrate [from] [to]  finds the strength of every enemy and writes it into content/levels/road.txt
// random [count] [seed]  fights at random, until something goes wrong
// bench                  how long a step takes, by the number of units
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var repository = Packer.FindRepository(Environment.CurrentDirectory);
var packed = Path.Combine(AppContext.BaseDirectory, "packed");
var command = args.ElementAtOrDefault(0) ?? "play";
// One of several that share a long task has a packed folder already.
if (command is not ("even" or "line")) Packer.Pack(repository, packed);
var first = int.Parse(args.ElementAtOrDefault(1) ?? (command == "calibrate" ? $"{Road.FirstBuilt}" : "1"));
var last = int.Parse(args.ElementAtOrDefault(2) ?? "150");

switch (command)
{
    case "play":
        foreach (var (_, line) in Share("line", first, last)) Console.WriteLine(line);
        return 0;
    case "calibrate":
        var road = new Road(repository);
        road.Write(Share("even", first, last).ToDictionary(found => found.Number,
            found => double.Parse(found.Line, CultureInfo.InvariantCulture) * Road.ShareOf(found.Number)));
        return 0;
    case "line" or "even":
        using (new Field(packed, seed: first))
        {
            var stages = new Road(repository);
            for (var number = first; number <= int.Parse(args[3]); number += last)
                Console.WriteLine($"{number}|{(command == "line" ? stages.Play(number) : $"{stages.FindEven(number):0.####}")}");
        }
        return 0;
    case "random":
        using (new Field(packed, seed: 1))
        {
            var watch = Stopwatch.StartNew();
            var seed = int.Parse(args.ElementAtOrDefault(2) ?? "0");
            var seconds = 0f;
            for (var i = 0; i < first; i++) seconds += RandomFights.Play(seed + i).Seconds;
            Console.WriteLine($"{first} fights, {seconds / 3600:0.0} hours of battle in {watch.Elapsed.TotalSeconds:0} s");
        }
        return 0;
    case "bench":
        Bench.Run(packed);
        return 0;
    default:
        Console.Error.WriteLine("play, calibrate, random or bench?");
        return 1;
}

// A battle exists once in a process, so several processes take turns with the stages.
IEnumerable<(int Number, string Line)> Share(string task, int from, int to)
{
    var workers = Math.Clamp(Math.Min(Environment.ProcessorCount, to - from + 1), 1, 8);
    return Enumerable.Range(0, workers).Select(worker =>
        {
            var start = new ProcessStartInfo(Environment.ProcessPath!, [task, $"{from + worker}", $"{workers}", $"{to}"])
            {
                RedirectStandardOutput = true,
            };
            return Process.Start(start)!;
        }).ToArray().AsParallel().WithDegreeOfParallelism(workers)
        .SelectMany(process => process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries))
        .Select(line => line.Split('|')).Where(parts => parts.Length == 2)
        .Select(parts => (Number: int.Parse(parts[0]), Line: parts[1])).OrderBy(found => found.Number).ToArray();
}
