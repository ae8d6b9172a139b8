using System.Numerics;

namespace OrvEngine;

/// <summary>Keeps bodies from standing in one another: where two overlap, they drift apart.</summary>
public sealed class Bodies
{
    const float SecondsToPart = 0.15f, FastestPush = 3, Drag = 4;

    // Sorted from left to right. Bodies move little from step to step, so the order is nearly right each time.
    readonly List<Body> mAll = [];
    float mWidest;

    public void Add(Body body)
    {
        mAll.Add(body);
        mWidest = MathF.Max(mWidest, body.Radius * 2);
    }

    public void Remove(Body body) => mAll.Remove(body);

    public void Clear()
    {
        mAll.Clear();
        mWidest = 0;
    }

    public void Step(float seconds)
    {
        Sort();
        for (var i = 0; i < mAll.Count; i++)
        {
            var body = mAll[i];
            if (!body.Solid) continue;
            for (var j = i + 1; j < mAll.Count && mAll[j].Position.X - body.Position.X < mWidest; j++)
                if (mAll[j].Solid) Part(body, mAll[j]);
        }
        var kept = MathF.Max(0, 1 - Drag * seconds);
        foreach (var body in mAll)
        {
            if (!body.Solid || body.Velocity == Vector3.Zero) continue;
            body.Position += body.Velocity * seconds;
            body.Velocity *= kept;
        }
    }

    // Gives both the speed that would part them in time; the heavier one takes less of it.
    static void Part(Body one, Body other)
    {
        var way = new Vector2(other.Position.X - one.Position.X, other.Position.Z - one.Position.Z);
        var room = one.Radius + other.Radius;
        var distance = way.Length();
        if (distance >= room) return;
        way = distance > 1e-5f ? way / distance : Vector2.UnitX;
        var wanted = MathF.Min((room - distance) / SecondsToPart, FastestPush);
        var parting = Vector2.Dot(new(other.Velocity.X - one.Velocity.X, other.Velocity.Z - one.Velocity.Z), way);
        if (parting >= wanted) return;
        var push = way * (wanted - parting) / (one.Mass + other.Mass);
        one.Velocity -= new Vector3(push.X, 0, push.Y) * other.Mass;
        other.Velocity += new Vector3(push.X, 0, push.Y) * one.Mass;
    }

    void Sort()
    {
        for (var i = 1; i < mAll.Count; i++)
        {
            var body = mAll[i];
            var place = i;
            for (; place > 0 && mAll[place - 1].Position.X > body.Position.X; place--) mAll[place] = mAll[place - 1];
            mAll[place] = body;
        }
    }
}
