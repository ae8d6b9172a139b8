using OrvEngine;

namespace OrvGame;

/// <summary>The guild's chat. It stays in front when a fight ends behind it.</summary>
[GuildForm]
public sealed class GuildMessageUI : UIBase
{
    public Button btnClose, btnSend;
    public InputField inputField;
    public LoopList loopListView;

    protected override void OnCreated()
    {
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.ModalWindow, UIFormLucenyType.None);
        GuildInputs.ForText(inputField, GuildRules.LongestLine, lines: 3);
    }

    // Unlike other modal forms it lies below the toasts, which tell why a line was not sent.
    protected override void OnEnabled()
    {
        base.OnEnabled();
        GetComponent<Canvas>()?.SortingOrder = UIStack.GetBaseOrder(UIFormType.TopMessage) - 1;
    }
}
