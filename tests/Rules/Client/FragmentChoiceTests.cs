/*
 * Checks how FragmentChoice shares out a target of ten among piles that are tapped on and off, in
 * the order of the taps.
 */
using Logic;

namespace OrvTests;

public sealed class FragmentChoiceTests
{
    [Theory]
    [InlineData("A", "A6")]
    [InlineData("ACB", "A6 C3 B1")]
    [InlineData("ACBC", "A6 B4")]
    [InlineData("ACBCA", "B5")]
    [InlineData("ABC", "A6 B4")]
    public void Taps_on_piles_of_six_five_and_three_make_up_at_most_ten(string taps, string taken)
    {
        // After "ACB" B gives 1, since 6 + 3 leave one; taking C back raises B to 4.
        var choice = new FragmentChoice([Pile('A', 6), Pile('B', 5), Pile('C', 3)], target: 10);
        foreach (var tap in taps) choice.Toggle(tap - 'A');
        Assert.Equal(taken, string.Join(' ', choice.Taken().Select(part => $"{(char)part.TempID}{part.Count}")));
        Assert.Equal(choice.Taken().Sum(part => part.Count), choice.Total);

        static Item Pile(char name, int count) => new() { TempID = name, Count = count };
    }
}
