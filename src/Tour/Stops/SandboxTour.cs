/*
 * Opens two sandbox forms by typing commands into the console, which needs Developer to be set
 * before the player comes home.
 */
namespace OrvTour;

/// <summary>The sandbox, which only the console opens.</summary>
sealed class SandboxTour : Tour
{
    public void Map()
    {
        Developer = true;
        AtHome(clearedLevels: 30);
        Open(nameof(SandboxWarrarePanel));
        See<SandboxWarrarePanel>();
        Press("boatBtn", skip: 1);
        See<SandboxWarrarePanel>("Camp");
        Key("Escape");
        // The console button is pressed on the home page, so the first form must be gone before
        // the second command.
        UntilHome();
        Open(nameof(SandboxWarrareEnemyUI));
        See<SandboxWarrareEnemyUI>();
    }

    /// <summary>
    /// Types the form's class name after "open", for example "open SandboxWarrarePanel", and sends
    /// it with Return.
    /// </summary>
    void Open(string form)
    {
        Press("consoleBtn");
        Type($"open {form}");
        Key("Return");
    }
}
