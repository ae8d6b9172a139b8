using OrvEngine;

namespace OrvGame;

/// <summary>Brings the main container to a scene that is started by itself, without the loading before it.</summary>
public sealed class MainEnter : Component
{
    protected override void OnCreated()
    {
        if (MainContainer.IsNull()) MainContainer.Spawn();
    }
}
