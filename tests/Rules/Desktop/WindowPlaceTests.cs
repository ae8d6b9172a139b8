/*
 * Checks where a window is put, both at its first opening and when a remembered place meets
 * another screen.
 */
using OrvDesktop;

namespace OrvTests;

/// <summary>The window opens where all of it can be seen.</summary>
public class WindowPlaceTests
{
    /// <summary>
    /// A height of 728 leaves 680, with 40 free above and 8 below; 680 * 640 / 1152 gives the width
    /// 378.
    /// </summary>
    [Theory]
    [InlineData(1366, 728, 1, 494, 40, 378, 680)]
    [InlineData(2560, 1440, 1, 960, 160, 640, 1152)]
    [InlineData(2560, 1440, 2, 906, 80, 747, 1344)]
    public void The_first_window_fits_the_screen(int screenWidth, int screenHeight, int scaling, int x, int y, int width,
        int height) => Assert.Equal(new(x, y, width, height),
            WindowPlace.First(new(640 * scaling, 1152 * scaling), new(0, 0, screenWidth, screenHeight), scaling));

    [Fact]
    public void A_remembered_place_is_kept_unless_its_screen_is_gone()
    {
        var left = new WindowPlace(2000, 20, 640, 1152);
        Assert.Equal(left, left.Within(new(1366, 0, 2560, 1440)));
        // The width stays 640, and 1366 - 640 = 726.
        Assert.Equal(new(726, 40, 640, 720), left.Within(new(0, 0, 1366, 768)));
    }
}
