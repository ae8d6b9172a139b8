using Microsoft.Extensions.Hosting;

namespace OrvServer;

/// <summary>Leaves signals to the program that the server runs in. The usual lifetime swallows them.</summary>
sealed class GuestLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
