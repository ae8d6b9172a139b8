using System.Globalization;
using OrvEngine;

namespace OrvGame;

/// <summary>The ways to the Muster Hall: its building, the links of tasks, and its section of the shop.</summary>
static class LotteryDoors
{
    [Building(VenturesBuilding.lottery)]
    static void Enter() => UIManager.Instance.ShowUI<LotteryUI>();

    [JumpLink(nameof(LotteryUI), "lottery")]
    static void Jump(string param) => JumpPageCommand.Show(typeof(LotteryUI).FullName!,
        int.TryParse(param, CultureInfo.InvariantCulture, out var tab) ? tab : 0);

    // The pages are made when they first show.
    [ShopSection]
    static Action BuildShopSection(Transform parent)
    {
        var pages = new List<LotteryTabPage>();
        return () =>
        {
            if (!UnlockSystemHelper.IsLotteryUnlock()) return;
            foreach (var (i, group) in LotteryProxy.Instance.GetLotteryList().Values.Index())
            {
                if (i == pages.Count)
                    pages.Add(Templates.OfView(nameof(LotteryTabPage))!.Instantiate(parent).GetComponent<LotteryTabPage>()!);
                pages[i].SetData(group, LotteryProxy.Instance.Lottery);
            }
        };
    }
}
