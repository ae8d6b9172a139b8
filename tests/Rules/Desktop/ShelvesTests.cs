/*
 * Fills an atlas with pictures of random size until one finds no room, and checks that they stay
 * inside, keep their distance and waste less than half of the area.
 */
using System.Drawing;
using OrvDesktop;

namespace OrvTests;

public sealed class ShelvesTests
{
    [Fact]
    public void Pictures_of_many_heights_fill_half_the_atlas_and_keep_their_gaps()
    {
        const int Side = 2048;
        var (shelves, chance, placed) = (new Shelves(Side), new Random(1), new List<Rectangle>());
        var inside = Rectangle.Inflate(new(0, 0, Side, Side), -Shelves.Gap, -Shelves.Gap);
        while (true)
        {
            // Letters, and a drawing among them now and then.
            var most = placed.Count % 10 == 0 ? 300 : 40;
            // The seed is fixed, so each run places the same sizes.
            var (width, height) = (chance.Next(1, most), chance.Next(1, most));
            if (shelves.Place(width, height) is not var (x, y)) break;
            var box = new Rectangle(x, y, width, height);
            Assert.True(inside.Contains(box));
            // Boxes that only touch do not intersect, so a distance of exactly Gap passes.
            Assert.DoesNotContain(placed, Rectangle.Inflate(box, Shelves.Gap, Shelves.Gap).IntersectsWith);
            placed.Add(box);
        }
        Assert.InRange(placed.Sum(box => box.Width * box.Height), Side * Side / 2, Side * Side);
    }
}
