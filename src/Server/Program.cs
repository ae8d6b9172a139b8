using OrvServer;

// Runs the server alone, for development: [data folder] [content folder] [port].
var options = new GameServerOptions
{
    DataFolder = args.ElementAtOrDefault(0) ?? "out/server",
    ContentFolder = args.ElementAtOrDefault(1) ?? "packed",
    Port = int.Parse(args.ElementAtOrDefault(2) ?? "0"),
    Developer = true,
    Log = Console.WriteLine,
};
await using var server = await GameServer.StartAsync(options);
Console.WriteLine($"Serving {options.DataFolder} at {server.Address}");
Console.WriteLine($"Clients encrypt their tokens with {server.PublicKeyXml}");

var stop = new TaskCompletionSource();
Console.CancelKeyPress += (_, pressed) => { pressed.Cancel = true; stop.TrySetResult(); };
await stop.Task;
