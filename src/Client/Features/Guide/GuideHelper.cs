using System.Globalization;
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Reads what the guide table names, and keeps the three bubbles that all steps and advice share.</summary>
public static class GuideHelper
{
    /// <summary>The path of a step whose trigger looks for the target on all of the form.</summary>
    public const string WholeForm = ".";

    static SoftTipsUI? tipsUI, failedTipsUI;
    static SoftTipsUIDirection? tipsOldUI;

    public static string GetCompleteClassName(string name) => $"{nameof(OrvGame)}.{name}";

    /// <summary>Reads "x,y,z", with or without brackets; what cannot be read is zero.</summary>
    public static Vector3 StringToVector3(string posString) =>
        posString.Replace("(", "").Replace(")", "").Split(',').Select(ReadNumber).ToArray() is [{ } x, { } y, { } z, ..]
            ? new(x, y, z) : Vector3.Zero;

    /// <summary>Each piece of "a/b" is looked for anywhere below the one before, since most boxes have no name.</summary>
    public static RectTransform? FindTarget(UIBase form, string path) => path == WholeForm ? form.Object.Rect :
        path.Split('/').Aggregate((Transform?)form.Transform, (above, name) => above?.FindBelow(name)) as RectTransform;

    /// <summary>The bubble whose hand taps.</summary>
    public static SoftTipsUI NewSoftTips(string tips, TipsType tipsType, TipsDirection direction, Vector3 msgPos,
        Vector3 handPos) => Fill(ref tipsUI, tips, tipsType, direction, msgPos, handPos);

    /// <summary>The bubble whose hand moves to and fro.</summary>
    public static SoftTipsUIDirection SoftTips(string tips, TipsType tipsType, TipsDirection direction, Vector3 msgPos,
        Vector3 handPos) => Fill(ref tipsOldUI, tips, tipsType, direction, msgPos, handPos);

    /// <summary>The bubble of the advice after a lost battle.</summary>
    public static SoftTipsUI NewFailedSoftTips(string tips, TipsType tipsType, TipsDirection direction, Vector3 msgPos,
        Vector3 handPos) => Fill(ref failedTipsUI, tips, tipsType, direction, msgPos, handPos);

    public static void ClearGuideTips()
    {
        Clear(ref tipsUI);
        Clear(ref tipsOldUI);
    }

    public static void ClearFailedTips() => Clear(ref failedTipsUI);

    static float? ReadNumber(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

    static T Fill<T>(ref T? view, string tips, TipsType tipsType, TipsDirection direction, Vector3 msgPos, Vector3 handPos)
        where T : GuideTips
    {
        if (view is not { Alive: true })
            view = Templates.OfView(typeof(T).Name)!.Instantiate(UIManager.Instance.transGuide).GetComponent<T>()!;
        view.UpdateTips(tips, direction, tipsType, msgPos, handPos);
        return view;
    }

    static void Clear<T>(ref T? view) where T : GuideTips
    {
        if (view is { Alive: true }) view.Object.DestroyNow();
        view = null;
    }
}
