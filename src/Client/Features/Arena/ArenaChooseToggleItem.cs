using OrvEngine;

namespace OrvGame;

/// <summary>One of two switches that stand side by side.</summary>
public sealed class ArenaChooseToggleItem : Component
{
    public SceneObject selectObj, normalObj;

    public void Select(bool active) => (selectObj.Active, normalObj.Active) = (active, !active);
}
