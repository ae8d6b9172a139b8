using Logic;

namespace OrvServer;

partial class Player
{
    public Dictionary<string, int> TaskEvents { get; set; } = [];
}

/// <summary>Counts what the client reports for tasks.</summary>
class TaskHandlers : Handlers
{
    static readonly HashSet<string> Events = ["player:log_in", "stage:battle", "tower:battle"];

    [Handles("logic-task_event_collector")]
    S2C_TaskEventCollector Count(Player player, C2S_TaskEventCollector request)
    {
        if (!Events.Contains(request.EventType)) throw new Refusal(ErrorCode.InvalidRequest, $"No event {request.EventType}");
        if (request.EventType == "stage:battle") player.LastFight = null; // what is reported next is another fight
        player.TaskEvents[request.EventType] = player.TaskEvents.GetValueOrDefault(request.EventType) + 1;
        return new S2C_TaskEventCollector();
    }
}
