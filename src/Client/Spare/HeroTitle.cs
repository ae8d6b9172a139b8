using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>A hero's health that follows what is announced, with a name and level that show on demand.</summary>
public sealed class HeroTitle : Component
{
    public SceneObject title;
    public Text heroNameText, heroLevel;
    public Slider hpBar;

    public void UpdateData(string heroName, int level) => (heroNameText.Value, heroLevel.Value) = (heroName, $"{level}");

    /// <summary>It goes when the hero falls.</summary>
    public void UpdateHpBar(float percent)
    {
        hpBar.Value = percent;
        if (percent <= 0) Object.Active = false;
    }

    public void SetTitleVisible(bool visible) => title.Active = visible;

    protected override void OnCreated()
    {
        EventManager.GetEvent<GameEvents.UpdateHeroHp>().Subscribe(change => UpdateHpBar(change.percent)).AddTo(this);
        SetTitleVisible(false);
    }
}
