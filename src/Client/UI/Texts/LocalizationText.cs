using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Gives a label the text of its key each time it is shown, and when the language changes.</summary>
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

    protected override void OnCreated() => EventManager.GetEvent<GameEvents.LanguageChange>().Subscribe(_ =>
    {
        if (Running) SetText();
    }).AddTo(this);

    protected override void OnEnabled() => SetText();
}
