using OrvEngine;

namespace OrvGame;

/// <summary>Gives a label the text of its key each time it is shown.</summary>
public sealed class LocalizationText : Component
{
    public string stringKey { get; set; } = "";

    /// <summary>From now on labels of templates show the texts of their keys.</summary>
    public static void ServeTemplates() =>
        Templates.ShowKey = (label, key) => label.Object.GetOrAddComponent<LocalizationText>().stringKey = key;

    public void SetText()
    {
        if (GetComponent<Text>() is { } label) label.Value = I18N.T(stringKey);
    }

    protected override void OnEnabled() => SetText();
}
