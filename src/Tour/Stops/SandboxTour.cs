namespace OrvTour;

/// <summary>The sandbox, which only the console opens.</summary>
sealed class SandboxTour : Tour
{
    public void Map()
    {
        Developer = true;
        AtHome(clearedLevels: 30);
        Open<SandboxWarrarePanel>();
        Press("boatBtn", skip: 1);
        See<SandboxWarrarePanel>("Camp");
        Key("Escape");
        UntilHome();
        Open<SandboxWarrareEnemyUI>();
    }

    void Open<TForm>() where TForm : UIBase
    {
        Press("consoleBtn");
        Type($"open {typeof(TForm).Name}");
        Key("Return");
        See<TForm>();
    }
}
