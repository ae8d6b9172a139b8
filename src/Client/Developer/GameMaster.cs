using Com;
using Logic;

namespace OrvGame;

/// <summary>Asks a developer's server to change the player outright. What it changes comes back as ordinary pushes.</summary>
public static class GameMaster
{
    const string Key = "gm_cmd";

    /// <summary>Sends a command with its numbers; the console then says that it is done, or why not.</summary>
    /// <param name="done">Runs only if the server has obeyed.</param>
    public static void Send(string command, int[] numbers, Action? done = null) =>
        Send(command, numbers.Select(number => new Param { I = number }), done);

    public static void Send(string command, IEnumerable<Param> values, Action? done)
    {
        NetworkConnectionErrorCodeHandler.Instance.RegisterHandler($"logic-{Key}", ErrorCode.InvalidRequest,
            refusal => DebugConsole.PrintProblem($"{refusal.Errmsg}."));
        Request.Send<S2C_GMCmd>(new C2S_GMCmd { Cmd = command, Params = { values } }, Key, _ =>
        {
            done?.Invoke();
            DebugConsole.Print("Done.");
        }, Sending.Uncovered);
    }
}
