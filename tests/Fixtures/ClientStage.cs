using OrvEngine;

namespace OrvTests;

/// <summary>The client's tables and services, without screens and without a server.</summary>
class ClientStage : EngineStage
{
    public ClientStage(ISoundOutput? sound = null) : base(PackedContent.Folder, sound)
    {
        TableManager.LoadTablePackagedAsset(ContentVersionManager.Instance.LoadTables(0));
        ApplicationFacade.Instance.RegisterFeatureProxies();
    }
}
