/*
 * Offers the choice of server and port on the loading screen, then hands control back to start-up.
 * The last choice is read from local storage into two indices, and a tap moves one of them on
 * through Show, which redraws the panel. Nothing is stored or applied until Choose runs, which
 * ends by asking for the server list.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Lets developers choose the server to play on. Each tap on a name or a port brings the next one.</summary>
public sealed class ServerList : Component
{
    const string NameKey = "select_server_address", PortKey = "select_server_port";
    const int FirstPort = 32, Ports = 10;

    // Folders of what servers have sent.
    static readonly string[] sFetched = [I18N.HotFolder, AnnouncementPictures.Folder, SocialAvatarLoader.AVATAR_PATH];

    public Button serverNameDrop, serverIDDrop, okBtn, clearBtn;
    public Text serverName, serverID;

    int mSelectedServer, mSelectedPort;

    static NetworkConnectionManager Connection => NetworkConnectionManager.Instance;

    static ServerListConfig Servers => Connection.serverConfig;

    protected override void OnStart()
    {
        var saved = Array.IndexOf(Servers.GetServerNameArray(), LocalStorage.GetItem(NameKey, ""));
        // An unknown or missing name gives -1, and then the second entry is taken, or the only
        // one.
        mSelectedServer = saved >= 0 ? saved : Math.Min(1, Servers.ServerList.Count - 1);
        // The port itself is stored, not its index: 35 gives 3, while nothing stored gives -32,
        // which is clamped to 0.
        mSelectedPort = Math.Clamp(LocalStorage.GetItem(PortKey, 0) - FirstPort, 0, Ports - 1);
        serverNameDrop.OnClickWithSound(() => Show((mSelectedServer + 1) % Servers.ServerList.Count, mSelectedPort));
        serverIDDrop.OnClickWithSound(() => Show(mSelectedServer, (mSelectedPort + 1) % Ports));
        okBtn.OnClickWithSound(Choose);
        clearBtn.OnClickWithSound(ClearCache);
        Show(mSelectedServer, mSelectedPort);
    }

    /// <summary>Forgets settings and what can be fetched again. The account and the program's own server stay.</summary>
    public static void ClearCache()
    {
        GameHost.Current.Save.DeleteAll();
        // Directory.Delete throws on a missing folder, hence the check for existence.
        foreach (var folder in sFetched.Select(name => Path.Combine(GameHost.Current.DataFolder, name)).Where(Directory.Exists))
            PatientFiles.Do(() => Directory.Delete(folder, recursive: true));
    }

    void Show(int server, int port)
    {
        (mSelectedServer, mSelectedPort) = (server, port);
        var name = Servers.ServerList[server].name;
        serverName.Value = name;
        serverID.Value = $"{FirstPort + port}";
        serverIDDrop.Object.Active = ServerListConfig.HasPorts(name);
    }

    void Choose()
    {
        var (name, port) = (Servers.ServerList[mSelectedServer].name, FirstPort + mSelectedPort);
        Connection.ChooseServer(name, port);
        // This lasts until an accepted server list reply sets ENV_OTA anew.
        GameVersion.ENV_OTA = ServerListConfig.HasPorts(name) ? name + port : name;
        LocalStorage.SetItem(NameKey, name);
        LocalStorage.SetItem(PortKey, port);
        Object.Destroy();
        LoadingDataProxy.Instance.GetServerListInternal();
    }
}
