using OrvEngine;

namespace OrvGame;

/// <summary>The comic that a new player sees before the first battle: its scenes one after the other, then a tap.</summary>
public sealed class CartoonUI : Component
{
    const float FadeSeconds = .25f;
    const string Story = "story";

    public Image blackImg;
    public Button skipBtn;
    public RectTransform pages;

    /// <summary>Shows when the last scene has been played.</summary>
    public SceneObject goOn;

    readonly Queue<string> cutScenes = new([Res.PREFAB_CARTOON_01, Res.PREFAB_CARTOON_02]);

    protected override void OnCreated()
    {
        skipBtn.OnClickWithSound(End);
        blackImg.OnClickWithSound(() =>
        {
            if (goOn.Active) End();
        });
        PlayNext(needFadeIn: false);
    }

    void PlayNext(bool needFadeIn)
    {
        var scene = AssetLoader.LoadAsset<Template>(cutScenes.Dequeue())!.Instantiate(pages);
        var group = scene.GetOrAddComponent<CanvasGroup>();
        group.Alpha = needFadeIn ? 0 : 1;
        group.TweenFade(1, FadeSeconds);
        scene.GetComponent<Animator>()!.PlayToEnd(Story, () =>
        {
            if (cutScenes.Count == 0) goOn.Active = true;
            else group.TweenFade(0, FadeSeconds).Completed = () => PlayNext(needFadeIn: true);
        });
    }

    void End()
    {
        UIManager.Instance.DropCurtain();
        Object.DestroyNow();
        MainContainer.FightCurrentLevel();
    }
}
