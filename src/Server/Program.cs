/*
 * Starts a server from up to three arguments and keeps it running until Ctrl+C, ending with 0
 * after a stop and 1 if the start failed.
 */
using OrvServer;

// Runs the server alone, for development: [data folder] [content folder] [port].
var options = new GameServerOptions
{
    DataFolder = args.ElementAtOrDefault(0) ?? "out/server",
    ContentFolder = args.ElementAtOrDefault(1) ?? "packed",
    Port = int.Parse(args.ElementAtOrDefault(2) ?? "0"),
    Developer = true,
    Log = Console.Error.WriteLine,
};
var stop = new TaskCompletionSource();
Console.CancelKeyPress += (_, pressed) =>
{
    // Otherwise the process would end at once, before the server is disposed.
    pressed.Cancel = true;
    stop.TrySetResult();
};
try
{
    await using var server = await GameServer.StartAsync(options);
    Console.WriteLine($"Serving {options.DataFolder} at {server.Address}");
    Console.WriteLine($"Clients encrypt their tokens with {server.PublicKeyXml}");
    await stop.Task;
    return 0;
}
catch (ServerStartException problem)
{
    Console.Error.WriteLine(problem.Message);
    return 1;
}
