using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Makes, finds and hangs up parts of the interface.</summary>
public static class UIHelper
{
    /// <summary>A child, or one along a path "a/b"; else the first one further below that fits, depth first.</summary>
    public static Transform? Find(Transform parent, string childName) =>
        parent.Find(childName) ?? parent.Children.Select(child => Find(child, childName)).FirstOrDefault(found => found != null);

    /// <summary>Puts a thing into the middle of another one, as large as it was drawn.</summary>
    public static void SetParent(Transform parent, Transform child)
    {
        child.SetParent(parent);
        (child.LocalPosition, child.LocalRotation, child.LocalScale) = (default, Quaternion.Identity, Vector3.One);
    }

    /// <summary>An object from the pool of this template, with nothing left of its last place.</summary>
    public static SceneObject? CreateUITemplateInstance(string uiTemplatePath)
    {
        if (PoolSystem.Instance.Spawn(uiTemplatePath) is not { } made) return null;
        var place = made.Transform;
        (place.Position, place.Rotation, place.LocalScale) = (default, Quaternion.Identity, Vector3.One);
        return made;
    }

    /// <summary>A new object in a later frame. Without a path nothing comes.</summary>
    public static void CreateUITemplateInstanceAsync(string uiTemplatePath, Action<SceneObject?>? callback)
    {
        if (uiTemplatePath != "")
            AssetLoader.LoadAssetAsync<Template>(uiTemplatePath, template => callback?.Invoke(template?.Instantiate()));
    }

    /// <summary>Whether a point of the interface lies on a thing, as the window shows both.</summary>
    public static bool ContainsUIPoint(SceneObject thing, Vector3 uiWorldPoint) =>
        thing.Transform is RectTransform rect && rect.Contains(uiWorldPoint);

    /// <summary>Gives a child a new T in the place of all that it had.</summary>
    public static T? AddComponent<T>(Transform parent, string childName) where T : Component, new()
    {
        if (Find(parent, childName)?.Object is not { } child) return null;
        foreach (var old in child.Components.OfType<T>().ToArray()) child.RemoveComponent(old);
        return child.AddComponent<T>();
    }

    public static T? GetComponent<T>(Transform parent, string childName) where T : Component =>
        Find(parent, childName)?.GetComponent<T>();
}
