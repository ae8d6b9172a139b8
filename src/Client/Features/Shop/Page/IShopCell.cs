namespace OrvGame;

/// <summary>Shows one good, and buys it at a tap. Cells are used again, so each filling sets all of it.</summary>
public interface IShopCell
{
    void UpdateData(ShopDB data);
}
