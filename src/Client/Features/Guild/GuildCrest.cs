/*
 * Turns a guild's name into a number that picks its colour and its charge, so equal names give
 * equal arms.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>A guild's arms. Nobody chooses them: colour and charge follow from its name.</summary>
public sealed class GuildCrest : Component
{
    static readonly string[] sColours = ["3492F0", "55BE35", "9A5CF0", "2FB59A", "E0703A", "D8488C", "5A6AD8"];
    static readonly string[] sCharges = ["crown", "home", "sword", "hammer", "key", "bolt", "star", "power", "laurel"];

    public Image shield, charge;

    public void Show(string guildName)
    {
        // "AB" gives 65 * 31 + 66 = 2081, which leaves 2 for both lists: 9A5CF0 and the sword.
        var number = guildName.Aggregate(0, (sum, letter) => (sum * 31 + letter) % 100_003);
        shield.Colour = Colour.Parse(sColours[number % sColours.Length]);
        charge.Sprite = Sprites.Find("icons/" + sCharges[number % sCharges.Length]);
    }
}
