namespace OrvGame;

/// <summary>Knows where the effects of abilities lie.</summary>
public static class FunctionHelper
{
    // Every shot asks again.
    static readonly Dictionary<(string Name, int Unit, EntityType Side), string> sPaths = [];

    /// <summary>Where an effect lies; a unit may have one of that name for itself, and another one for each side.</summary>
    public static string GetVfxPath(string name, Member? ofUnit = null, Member? ofSide = null)
    {
        var key = (name, ofUnit?.Table.Mob ?? 0, ofSide?.Type ?? 0);
        if (!sPaths.TryGetValue(key, out var path))
            sPaths[key] = path = string.Concat(ResPath.VFX_PATH_PRE, "/",
                ofUnit == null ? name : OwnFormOf(name, ofUnit.Table.Mob),
                ofSide == null ? "" : ofSide.Type == EntityType.Red ? "_r" : "_b") + ".prefab";
        return path;
    }

    /// <summary>What an effect is called in the form that one kind of unit has for itself.</summary>
    public static string OwnFormOf(string name, int kind) => $"vfx_soldier_{kind}_{name}";
}
