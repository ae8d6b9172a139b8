/*
 * Asks an effect for its particles at the player's age, copies them into a shared array and turns
 * each into one quad. The shape decides the quad's axes, its drawing and its kind, which the
 * shader reads as light below zero and as plain cover at 0. The quads land in the buffer's current
 * batch, so whoever paints must first have called Use there with the atlas's texture.
 */
using System.Numerics;
using OrvEngine;

namespace OrvDesktop;

/// <summary>Turns the effects of the interface into quads. Light is added to what lies below, scraps and dust cover it.</summary>
sealed class InterfaceParticles(Atlas atlas, QuadBuffer quads)
{
    // The quads' own sign for light.
    const float Light = -1;

    const float DrawingSize = 64;

    Particle[] mParticles = new Particle[64];
    Sprite? mSpark;

    /// <param name="place">From the space of the effect to pixels of the window.</param>
    public void Paint(EffectPlayer player, Matrix3x2 place, Colour colour)
    {
        if (player is not { Effect: { } effect, Finished: false }) return;
        // Grows to twice the need, so that slightly larger effects later fit without another
        // array. Old contents may go, since At fills the array anew for each call.
        if (mParticles.Length < effect.MostParticles) mParticles = new Particle[effect.MostParticles * 2];
        mSpark = Sprites.Find("spark");
        var count = effect.At(player.Age, mParticles, player.StoppedAt);
        for (var i = 0; i < count; i++) Paint(mParticles[i], place, colour);
    }

    void Paint(in Particle particle, Matrix3x2 place, Colour colour)
    {
        var middle = new Vector2(particle.Position.X, particle.Position.Y);
        var tint = (particle.Colour * colour).Packed;
        var half = particle.Size / 2;
        switch (particle.Shape)
        {
            case ParticleShape.Glow or ParticleShape.Swing:
                Quad(place, middle, new(half, 0), new(0, half), mSpark, tint, Light);
                break;
            case ParticleShape.Streak:
                var way = new Vector2(particle.Way.X, particle.Way.Y);
                // A particle that hardly moves has no direction, and normalizing zero would give
                // NaN corners, so it points along Y.
                way = way.LengthSquared() > 1e-6f ? Vector2.Normalize(way) : Vector2.UnitY;
                // Half the streak's length, with half a size added at each end. With Length 10 and
                // Size 4 it is 7 around a middle 5 behind the particle, so the streak reaches from
                // 12 behind to 2 ahead.
                var length = (particle.Length + particle.Size) / 2;
                var across = new Vector2(way.Y, -way.X) * particle.Size;
                Quad(place, middle - way * particle.Length / 2, across, way * length, mSpark, tint, Light);
                break;
            case ParticleShape.Scrap:
                var (sin, cos) = MathF.SinCos(particle.Spin);
                // It also tumbles.
                var up = new Vector2(-sin, cos) * half * MathF.Cos(particle.Spin * 1.7f);
                Quad(place, middle, new Vector2(cos, sin) * half, up, null, tint, 0);
                break;
            case ParticleShape.Puff:
                Quad(place, middle, new(half, 0), new(0, half), mSpark, tint, 0);
                break;
        }
    }

    void Quad(Matrix3x2 place, Vector2 middle, Vector2 right, Vector2 up, Sprite? drawing, uint colour, float kind)
    {
        var spot = drawing == null ? atlas.White : atlas.Drawing(drawing, (int)DrawingSize, (int)DrawingSize);
        var corners = quads.Add();
        for (var i = 0; i < 4; i++)
        {
            // Goes around the quad as (0,0), (1,0), (1,1), (0,1), the order on which the buffer's
            // indices rely.
            var (x, y) = (i is 1 or 2 ? 1 : 0, i is 2 or 3 ? 1 : 0);
            var at = Vector2.Transform(middle + right * (2 * x - 1) + up * (2 * y - 1), place);
            var source = new Vector2(spot.X + x * spot.Width, spot.Y + (1 - y) * spot.Height);
            corners[i] = new(at, source / atlas.Side, colour, kind);
        }
    }
}
