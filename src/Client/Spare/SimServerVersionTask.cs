namespace OrvGame;

/// <summary>Takes the content in use for the published one.</summary>
public sealed class SimServerVersionTask(TaskManager manager) : UpdateTask(manager)
{
    public override void Run()
    {
        Content.SimServerVersion();
        OnSucceed();
    }
}
