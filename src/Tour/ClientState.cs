using OrvEngine;

namespace OrvTour;

/// <summary>What everybody keeps asking the running client. Tour and tests see these names without the class.</summary>
static class ClientState
{
    public static long Owned(int item) => PlayerProxy.Instance.GetItemCountByTemplateId(item);

    public static int Dots(RedDotEnum place) => RedDotManager.Instance.GetRedDotNodePointNum(place);

    public static bool IsLit(RedDotEnum place) => Dots(place) > 0;

    /// <summary>The text of this key stands somewhere on the screen.</summary>
    public static bool IsWritten(string key) => Scenes.FindAll<Text>().Any(text => text.Value == I18N.T(key));

    /// <summary>The form in front.</summary>
    public static UIBase? Front => UIManager.Instance.CurrentStackTop.Form;

    public static bool IsLoggedIn => NetworkConnectionManager.Instance.UserLogined;
}
