using System.Numerics;

namespace OrvEngine;

/// <summary>All effects, and those that flash up somewhere and need no object.</summary>
public static class Effects
{
    /// <summary>Where the templates of those for the world lie.</summary>
    public const string Place = "prefabs/vfx/";

    const string InterfacePlace = "prefabs/vfx/ui/";

    const int MostBursts = 160;

    static readonly Burst[] sBursts = new Burst[MostBursts];
    static Dictionary<string, EffectRecipe> sRecipes = [];
    static int sNext;

    /// <summary>One that plays once at its place.</summary>
    public readonly record struct Burst(EffectRecipe? Effect, Matrix4x4 Place, double Since)
    {
        public float Age => (float)(Time.Now - Since);

        public bool Seen => Effect != null && Age >= 0 && Age < Effect.Length;
    }

    /// <summary>The latest bursts, over or not.</summary>
    public static ReadOnlySpan<Burst> Bursts => sBursts;

    public static IEnumerable<EffectRecipe> All => sRecipes.Values;

    /// <summary>By its name, or by its address.</summary>
    public static EffectRecipe? Find(string name) => sRecipes.GetAlternateLookup<ReadOnlySpan<char>>()
        .TryGetValue(Path.GetFileNameWithoutExtension(name.AsSpan()), out var effect) ? effect : null;

    /// <summary>Plays an effect once, turned at will if nobody says how. When very many play, the oldest gives way.</summary>
    public static void Show(string name, Vector3 at, float scale = 1, Quaternion? turn = null, float after = 0)
    {
        var place = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(turn ?? Turned(sNext));
        place.Translation = at;
        sBursts[sNext] = new(Find(name), place, Time.Now + after);
        sNext = (sNext + 1) % MostBursts;
    }

    // No chance is taken from the game for what is only seen.
    static Quaternion Turned(int number) => Quaternion.CreateFromYawPitchRoll(Noise.At(number, 7) * MathF.Tau, 0, 0);

    internal static void Load(ContentStore content)
    {
        Array.Clear(sBursts);
        sRecipes = EffectRecipe.Read(RecipeLine.In(content, "effects"));
        foreach (var effect in sRecipes.Values)
        {
            Templates.Add(Place + effect.Name, () => Make(effect));
            Templates.Add(InterfacePlace + effect.Name, () => MakeFlat(effect));
        }
    }

    static SceneObject MakeFlat(EffectRecipe effect)
    {
        var made = new SceneObject(effect.Name, flat: true);
        made.AddComponent<EffectImage>().Player.Effect = effect;
        return made;
    }

    /// <summary>An object of the world that plays it, with the thing that flies along.</summary>
    public static SceneObject Make(EffectRecipe effect)
    {
        var made = new SceneObject(effect.Name);
        made.AddComponent<EffectPlayer>().Effect = effect;
        if (effect.Model == null) return made;
        var thing = new SceneObject("thing");
        thing.Transform.SetParent(made.Transform);
        thing.Transform.LocalScale = new(effect.ModelScale);
        thing.AddComponent<Figure>().Model = effect.Model;
        return made;
    }
}
