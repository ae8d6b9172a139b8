namespace OrvTests;

/// <summary>What many tests need of item.csv beside the currencies. Every test file sees these.</summary>
static class ItemIds
{
    public const int MarchOrder = 1200003, Militia = 111070101, Ysolde = 211010101;
}
