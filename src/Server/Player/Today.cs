namespace OrvServer;

partial class Player
{
    public Today Today { get; set; } = new();
}

/// <summary>What begins anew every day; a feature adds its properties in a part of this class.</summary>
partial class Today
{
    public long Day { get; set; }
}
