/*
 * Times the steps of ever larger fights and counts the bytes they allocate, to show how the cost
 * grows with the units. Run opens one field for four sizes; Measure builds two like armies for
 * each, lets them fight and prints a line. The battle is one shared instance, so every measurement
 * leaves it before the next prepares its own.
 */
using System.Diagnostics;
using OrvGame;

namespace OrvBalance;

/// <summary>Measures the steps of large fights.</summary>
static class Bench
{
    const int Walking = 20, WarmUp = 400, Measured = 900;

    // Troops of nine, six, four and two, near and far, so that every kind of attack and ability is at work.
    static readonly int[] sTroops = [1110707, 1110805, 1110907, 1111107, 1111507, 1111607, 1111207, 1111707, 1113807, 1112207];

    public static void Run(string packed)
    {
        using var field = new Field(packed, seed: 5);
        foreach (var wanted in (int[])[50, 100, 200, 400]) Measure(wanted);
    }

    static void Measure(int wanted)
    {
        var (blue, red) = (Army(wanted / 2), Army(wanted / 2));
        // An odd id moves up to the even one after it, 1111501 to 1111502, and an even one stays.
        // Empty places in the grid are null and are passed over.
        foreach (var soldier in red.formation!.Cast<FormationBigCell?>().SelectMany(troop => troop?.cells ?? []))
            soldier.soldierId += soldier.soldierId % 2;
        Field.Prepare(new() { redFormation = red.formation }, blue, (0.05f, 0.05f)); // nobody dies soon
        Field.Start();
        for (var i = 0; i < 3; i++) Field.Step();
        var walking = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Walking; i++) Field.Step();
        walking = (GC.GetAllocatedBytesForCurrentThread() - walking) / Walking;
        for (var i = 0; i < WarmUp; i++) Field.Step();
        var units = Field.World.BlueSides.Count + Field.World.RedSides.Count;
        var (allocated, slowest, watch) = (GC.GetAllocatedBytesForCurrentThread(), TimeSpan.Zero, Stopwatch.StartNew());
        for (var i = 0; i < Measured; i++)
        {
            var began = watch.Elapsed;
            Field.Step();
            if (watch.Elapsed - began > slowest) slowest = watch.Elapsed - began;
        }
        Console.WriteLine($"{units,4} units: {watch.Elapsed.TotalMilliseconds / Measured:0.000} ms a step, "
            + $"slowest {slowest.TotalMilliseconds:0.0} ms, "
            + $"{(GC.GetAllocatedBytesForCurrentThread() - allocated) / Measured} bytes a step, {walking} before the first blow");
        Battle.Instance.Exit();
    }

    /// <summary>
    /// Stops with the troop that reaches the number, so an army may exceed it by part of a troop,
    /// or fall short once all 36 places are taken.
    /// </summary>
    static BattleFormation Army(int units)
    {
        var area = new FormationCellUnlock(6, 0);
        var army = Field.Army(area, [], []);
        for (int i = 0, count = 0; i < 36 && count < units; i++)
        {
            var id = sTroops[i % sTroops.Length];
            // 1110707 is split into 1110701 and 7.
            var troop = BattleHelper.CreateFormationBigCell(id / 100 * 100 + 1, id % 100);
            // Row 5 fills first: i = 7 goes to row 4, column 1.
            army.formation![5 - i / 6, i % 6] = troop;
            count += troop.cells.Count;
        }
        return army;
    }
}
