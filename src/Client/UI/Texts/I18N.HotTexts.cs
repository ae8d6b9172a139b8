using Account;
using Google.Protobuf;
using OrvEngine;
using OrvTable;

namespace OrvGame;

// Texts that the account service changes without a new program. The last ones lie in a file per language and version.
public sealed partial class I18N
{
    internal const string HotFolder = "HotString";

    /// <summary>0: the service has none.</summary>
    long hotLanguageVersion;

    public void SetLanguageVersion(long version) => hotLanguageVersion = version;

    /// <summary>Reads the texts of this version, from the file or else from the service.</summary>
    public void LoadIfExistOrDownload()
    {
        if (hotLanguageVersion == 0) return;
        try
        {
            var path = GetHotStringPath();
            if (File.Exists(path) && LoadHotString(File.ReadAllBytes(path))) return;
        }
        catch (Exception unreadable) when (unreadable is IOException or UnauthorizedAccessException)
        {
            Log.Warn(unreadable.Message);
        }
        DownloadAndSaveHotString();
    }

    /// <summary>Newer texts have been announced.</summary>
    public void UpdateLanguageVersion(long version)
    {
        if (version <= hotLanguageVersion) return;
        hotLanguageVersion = version;
        LoadIfExistOrDownload();
    }

    /// <summary>Takes texts as the service writes them; false when the bytes are something else.</summary>
    public bool LoadHotString(byte[] bytes)
    {
        if (Network.ReadError(bytes) != null) return false;
        try
        {
            foreach (var (key, languages) in ProtobufUtils.Unmarshal<S2C_HotLanguages>(bytes).Values)
                Put(ParseHotLanguage2Tab(key, languages));
            return true;
        }
        catch (InvalidProtocolBufferException)
        {
            return false;
        }
    }

    static Tab_Dictionaries ParseHotLanguage2Tab(string key, Languages languages)
    {
        string Of(Language language) => languages.Translations.GetValueOrDefault(language.ToString()) ?? "";
        return new()
        {
            Id = key,
            CHS = Of(Language.CHS), EN = Of(Language.EN), KR = Of(Language.KR), ES = Of(Language.ES), VN = Of(Language.VN),
            IDO = Of(Language.IDO), CHT = Of(Language.CHT),
        };
    }

    string GetHotStringPath() =>
        Path.Combine(GameHost.Current.DataFolder, HotFolder, $"HotStringConfig_{CurrentLanguage}_V_{hotLanguageVersion}.bytes");

    static string GetHotStringURL() => NetworkConnectionManager.Instance.server_main_address + "/account/hot_language";

    // What fails is tried again with the next login; until then the texts stay as they are.
    void DownloadAndSaveHotString()
    {
        var request = new C2S_HotLanguage { Language = CurrentLanguage.ToString() };
        Network.FillCommonReqField(request, ignoreUserId: true);
        var asked = hotLanguageVersion;
        NetworkConnection.Instance.DoPut(GetHotStringURL(), request.ToByteArray(), bytes =>
        {
            // A late answer must not take the place of a newer one.
            if (asked < hotLanguageVersion) return true;
            if (!LoadHotString(bytes)) return false;
            SaveHotString(bytes);
            return true;
        }, autoRetry: true, silent: true);
    }

    // Older versions and other languages are not needed any more. The new file takes its place whole or not at all.
    void SaveHotString(byte[] bytes)
    {
        var path = GetHotStringPath();
        try
        {
            var folder = Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path + ".next", bytes);
            PatientFiles.Move(path + ".next", path, overwrite: true);
            foreach (var old in folder.EnumerateFiles())
                if (old.FullName != path) old.Delete();
        }
        catch (Exception unwritable) when (unwritable is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The hot texts were not kept: {unwritable.Message}");
        }
    }
}
