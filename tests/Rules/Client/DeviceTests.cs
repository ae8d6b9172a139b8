/*
 * Checks battery figures read from files and the layout around a notch, both against a ClientStage
 * whose data folder and screen the tests fill themselves.
 */
using System.Numerics;
using OrvEngine;

namespace OrvTests;

/// <summary>What the game reads of the machine: its battery, and the safe area of its window.</summary>
[Collection("host")]
public class DeviceTests
{
    /// <summary>
    /// A charge of 3000 at 75 percent means 3000 / 0.75 = 4000 in full. Power is 500 × 4 = 2000 and
    /// playing time 4000 / 500 = 8 hours. Micro and milli units give the same text, and the sign of
    /// the current is dropped.
    /// </summary>
    [Theory]
    [InlineData("3000000 75 -500000 4000000", "4000毫安,电压4伏\n实时电流500毫安,实时功率2000,满电量能玩8.00")]
    [InlineData("3000 75 500 4000000", "4000毫安,电压4伏\n实时电流500毫安,实时功率2000,满电量能玩8.00")]
    [InlineData("3000 0", "0毫安,电压0伏\n实时电流0毫安,实时功率0,满电量能玩0.00")]
    public void The_battery_is_read_in_any_unit_and_nothing_is_divided_by_zero(string values, string told)
    {
        using var stage = new ClientStage();
        var folder = GameHost.Current.DataFolder;
        // Zip stops at the shorter list, so the last row writes no current or voltage file at all.
        foreach (var (value, file) in values.Split(' ').Zip(["charge_now", "capacity", "current_now", "voltage_now"]))
            File.WriteAllText(Path.Combine(folder, file), value + "\n");
        BatteryManager.Instance.Source = new(folder);
        Assert.Equal($"电池总容量{told}小时", BatteryManager.Instance.Content);
    }

    [Fact]
    public void Screens_keep_out_of_a_notch_and_their_background_still_covers_it()
    {
        using var stage = new ClientStage();
        var canvas = new SceneObject("canvas", flat: true).AddComponent<Canvas>().Object;
        var layer = Child<UICanvasSafeAdapter>(canvas, new(100, 100));
        var background = Child<UIImgAdapterToCanvas>(layer.Object, new(100, 200));
        var bounds = Child<SetRecttransformBounds>(canvas, new(100, 100));
        // The parent reaches from -50 to 50 and this child from 80 to 120, so the bounds around
        // both are 170 wide.
        Child<Mask>(bounds.Object, new(40, 40)).AnchoredPosition = new(100, 0);
        try
        {
            Screen.Unsafe = new(Left: 10, Top: 50, Right: 0, Bottom: 20);
            // The layout follows the screen during a frame, so the test waits for the new width
            // before reading the rest.
            Assert.True(stage.Until(() => MathF.Round(layer.Width) == 1260, seconds: 1));
            Assert.Equal((2304 - 70 - 20, 1772, 170), (MathF.Round(layer.Height), background.Width, MathF.Round(bounds.Width)));
        }
        finally
        {
            // Screen.Unsafe is static; without this a failed assertion would leave the notch to
            // later tests.
            Screen.Unsafe = default;
        }

        static RectTransform Child<T>(SceneObject parent, Vector2 size) where T : Component, new()
        {
            var child = new SceneObject("child", flat: true);
            // Parent and size are set before the component is added, so it finds its rectangle in
            // place.
            child.Transform.SetParent(parent.Transform);
            child.Rect.Size = size;
            return child.AddComponent<T>().Object.Rect;
        }
    }
}
