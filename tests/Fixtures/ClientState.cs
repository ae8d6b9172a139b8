using OrvGame;

namespace OrvTests;

/// <summary>What journeys keep asking the running client. Every test file sees these.</summary>
static class ClientState
{
    public static long Owned(int item) => PlayerProxy.Instance.GetItemCountByTemplateId(item);

    public static int Dots(RedDotEnum place) => RedDotManager.Instance.GetRedDotNodePointNum(place);

    public static bool IsLit(RedDotEnum place) => Dots(place) > 0;
}
