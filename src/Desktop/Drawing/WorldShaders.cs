/*
 * Holds the GLSL sources of the world's shaders, pasted together from shared pieces. For units and
 * scenery, Corner declares the inputs, Unit or Still supplies place(), which brings a corner into
 * the world, and Light or Shadow supplies main. Light works out the colour in the vertex stage, so
 * the fragment stage has little left to do. WorldRenderer finds the uniforms by name and
 * WorldUnits writes the 35 rows that Unit reads, so names and offsets have to change on both sides
 * together.
 */
namespace OrvDesktop;

/// <summary>The light of the world. Every face is flat, so all of it is worked out once for each, at its last corner.</summary>
static class WorldShaders
{
    /// <summary>
    /// GLSL wants the version before anything else, so each complete source begins with this, even
    /// ahead of a #define.
    /// </summary>
    const string Version = "#version 330 core\n";

    const string Corner = """
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec3 direction;
        layout(location = 2) in uint joint;
        layout(location = 3) in vec3 paint;
        layout(location = 4) in uvec2 kind;
        uniform mat4 camera;
        uniform vec3 sun;

        """;

    // A unit takes 35 fours of numbers: three for each of its ten joints, three tones, the overlay, how white and opaque it is.
    const string Unit = """
        layout(location = 5) in uint row;
        uniform samplerBuffer units;
        int unit = int(row) * 35;
        int bone = unit + int(joint) * 3;
        vec4 x = texelFetch(units, bone), y = texelFetch(units, bone + 1), z = texelFetch(units, bone + 2);
        vec3 place(vec4 at) { return vec3(dot(x, at), dot(y, at), dot(z, at)); }

        """;

    /// <summary>
    /// Ignores the fourth number, so corners and directions of scenery have to be in world space
    /// already.
    /// </summary>
    const string Still = "vec3 place(vec4 at) { return at.xyz; }\n";

    /// <summary>
    /// Haze grows smoothly with distance: if it begins at 20 and is 40 deep, a corner 30 away gives
    /// .25, which the curve turns into about .16. It is mixed in after the tone curve, so that
    /// curve does not shift the haze colour. A kind.y of 1 to 3 tints the paint with that tone of
    /// the unit, and 0 leaves it alone. A kind.x of 1 adds a glint, 2 replaces the lighting with
    /// plain brightness, and 3 ripples, but only without UNIT.
    /// </summary>
    const string Light = """
        uniform vec3 eye;
        uniform vec3 haze;
        uniform vec3 air; // where haze begins, one over its depth, light left at the feet
        uniform vec3 sunTint, shadeTint;
        uniform float time;
        flat out vec4 lit;
        out float feet;
        void main()
        {
            vec3 sunlight = vec3(1.62, 1.28, .86) * sunTint;
            vec3 sky = vec3(.50, .62, .98) * shadeTint, bounce = vec3(.40, .33, .30) * shadeTint;
            vec3 at = place(vec4(position, 1.));
            gl_Position = camera * vec4(at, 1.);
            float far = clamp((distance(eye, at) - air.x) * air.y, 0., 1.);
            far *= far * (3. - 2. * far);
            feet = mix(mix(air.z, 1., smoothstep(0., 1.1, at.y)), 1., far);

            vec3 normal = normalize(place(vec4(direction, 0.))), view = normalize(eye - at), base = paint;
            float opacity = 1.;
        #ifdef UNIT
            int own = unit + 30;
            if (kind.y > 0u) base *= texelFetch(units, own + int(kind.y) - 1).rgb * 1.2;
            vec4 overlay = texelFetch(units, own + 3);
            vec2 state = texelFetch(units, own + 4).xy;
            base = mix(mix(base, overlay.rgb, overlay.a), vec3(1.), state.x);
            opacity = state.y;
        #else
            // Ripples run downwards and towards the player.
            float ripple = sin(time * 2. + at.y * 1.6 + at.z * .8 + sin(at.x * .9 + at.z * .4) * 1.6);
            if (kind.x == 3u) base = base * (1. + ripple * .1) + (base + .06) * max(ripple - .72, 0.) * 1.3;
        #endif
            float up = normal.y * .5 + .5, rim = 1. - max(dot(view, normal), 0.);
            rim *= rim * rim;
            vec3 o = base * (mix(bounce, sky, up * up) + sunlight * max(dot(normal, sun), 0.)) + sky * rim * .16 * up;
            if (kind.x == 1u)
            {
                float glint = max(dot(reflect(-sun, normal), view), 0.);
                glint *= glint * glint;
                o += sunlight * glint * glint * .35 + sky * rim * .25;
            }
            if (kind.x == 2u) o = base * 1.5;
            o = o * (1. + o * .12) / (1. + o * .42);
            lit = vec4(pow(clamp(mix(o, haze, far), 0., 1.), vec3(1. / 2.2)), opacity);
        }
        """;

    /// <summary>
    /// Only feet is interpolated across a face, so the darkening towards the ground stays gradual
    /// although lit is flat. It is multiplied in after the gamma step, hence in light as seen, not
    /// in linear light.
    /// </summary>
    const string Fill = """
        flat in vec4 lit;
        in float feet;
        out vec4 result;
        void main() { result = vec4(lit.rgb * feet, lit.a); }
        """;

    // Everything once more, laid flat along the light.
    const string Shadow = """
        void main()
        {
            vec3 at = place(vec4(position, 1.));
            at -= sun * ((at.y - .1) / sun.y);
            gl_Position = camera * vec4(at, 1.);
        }
        """;

    /// <summary>
    /// WorldRenderer blends this by multiplying it with what is there: a channel of .5 becomes .21
    /// in red and .33 in blue, so shadows turn bluish.
    /// </summary>
    const string ShadowFill = "out vec4 result;\nvoid main() { result = vec4(.42, .46, .66, 1.); }\n";

    /// <summary>
    /// The order matters: Unit uses joint from Corner, Light calls place() from Unit, and UNIT must
    /// be defined before Light tests it.
    /// </summary>
    public const string Units = Version + "#define UNIT\n" + Corner + Unit + Light;
    public const string Scenery = Version + Corner + Still + Light;
    public const string Surface = Version + Fill;
    /// <summary>
    /// Corners slide along the sun until they are at height .1. With a sun of (.6, .8, 0), a corner
    /// at height 2.1 moves by 2.5 suns: 1.5 against x and 2 down. The sun's height must not be
    /// zero. There is no eye uniform here, by which WorldRenderer knows to set only camera and sun.
    /// </summary>
    public const string UnitShadows = Version + Corner + Unit + Shadow;
    public const string SceneryShadows = Version + Corner + Still + Shadow;
    public const string ShadowSurface = Version + ShadowFill;

    // Flat colours over the whole picture, in canvas units around its middle.
    public const string Backdrop = Version + """
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec4 colour;
        uniform vec3 canvas; // width, height, shift upwards
        out vec4 c;
        void main()
        {
            c = colour;
            gl_Position = vec4((position + vec2(0., canvas.z)) / canvas.xy * 2., 0., 1.);
        }
        """;

    public const string Plain = Version + "in vec4 c;\nout vec4 result;\nvoid main() { result = c; }\n";

    // Particles: light is added, dust and scraps cover. `at` runs from -1 to 1 across soft ones and stays 0 on others.
    public const string Particles = Version + """
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec2 across;
        layout(location = 2) in vec4 colour;
        uniform mat4 camera;
        out vec4 c;
        out vec2 at;
        void main()
        {
            c = colour;
            at = across;
            gl_Position = camera * vec4(position, 1.);
        }
        """;

    /// <summary>
    /// Fades to the rim of a disc: halfway out left is .75 and the colour is scaled by .5625, and
    /// in the corners of the square nothing remains. Alpha shrinks along with the colour, as the
    /// blending of premultiplied colour needs.
    /// </summary>
    public const string Soft = Version + """
        in vec4 c;
        in vec2 at;
        out vec4 result;
        void main()
        {
            float left = max(1. - dot(at, at), 0.);
            result = c * left * left;
        }
        """;
}
