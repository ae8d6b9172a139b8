using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>One place where cards are found, with the way there if it is a web page.</summary>
public sealed class SourceItem : Component
{
    public Image iconImage;
    public Text titleText, descText;
    public Button goBtn;

    string mLink = "";

    /// <summary>The setting that a link names, "nft_url" for `NftUrl`; none unless that is the address of a web page.</summary>
    public static string? AddressOf(string link)
    {
        var name =
            string.Concat(link.Split('_').Select(word => word.Length > 1 ? char.ToUpperInvariant(word[0]) + word[1..] : word));
        var value = typeof(Tab_Config).GetField(name)?.GetValue(TableManager.GetConfig()) as string;
        return Uri.TryCreate(value, UriKind.Absolute, out var address) && address.Scheme is "http" or "https" ? value : null;
    }

    public void UpdateData(Tab_Source data)
    {
        ViewHelper.ChangeSpriteTexture(iconImage, data.Icon);
        (titleText.Value, descText.Value, mLink) = (I18N.T(data.Name), I18N.T(data.Desc), data.SourceLink);
        goBtn.Object.Active = mLink != "";
    }

    protected override void OnCreated() => goBtn.OnClickWithSound(() =>
    {
        if (AddressOf(mLink) is { } address) NativeManager.OpenURL(address);
    });
}
