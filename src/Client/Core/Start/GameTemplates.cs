using OrvEngine;

namespace OrvGame;

/// <summary>Reads all that the game's objects are made from: screens, scenes, units and effects.</summary>
public static class GameTemplates
{
    /// <summary>Each problem goes to the given place; without one it is thrown.</summary>
    public static void Load(ContentStore content, Action<TemplateException>? onProblem = null)
    {
        Templates.AddTypes(typeof(GameTemplates).Assembly);
        Templates.Load(content, onProblem);
        UnitFigures.AddTemplates();
    }
}
