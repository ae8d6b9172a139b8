/*
 * Show fills two grids, one with the owned cards and one with the missing ones, and gathers the
 * cells of both in one list. UpdateCoolDown later walks that list to bring the countdowns up to
 * date without filling the grids again.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Cards that the player has and, below a line, those not found yet.</summary>
public sealed class CardShelf : Component
{
    public ScrollView scroll;
    public ListPoolComponent have, disable;
    public SceneObject divisionLine;

    readonly List<CardPageItem> mCells = [];

    public void Show(CardCollection cards, UICardAppendType owned, UICardAppendType missing,
        Action<Item, UICardAppendType> tapped)
    {
        // Both fills below append to this list, so it is emptied once before them; otherwise cells
        // from an earlier Show would stay in it.
        mCells.Clear();
        Fill(have, cards.Owned, owned);
        Fill(disable, cards.Missing, missing);
        divisionLine.Active = cards.Missing.Count > 0;

        void Fill(ListPoolComponent grid, List<Item> items, UICardAppendType type)
        {
            grid.Object.Active = items.Count > 0;
            grid.Fill(items, (CardPageItem cell, Item item) =>
            {
                cell.UpdateCardPageData(type, item, tapped);
                mCells.Add(cell);
            });
        }
    }

    public void UpdateCoolDown()
    {
        foreach (var cell in mCells) cell.UpdateNFTCoolDown();
    }
}
