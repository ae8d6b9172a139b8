using R3;

namespace OrvGame;

/// <summary>Settings of this machine.</summary>
public sealed class SettingData
{
    public ReactiveProperty<bool> MUsicOn = new(true);
    public bool SoundOn = true;
    public bool NotificationOn = true;
    public bool VibrateOn = true;
    public bool BattleEffectOn = true;

    /// <summary>Descriptions of hero skills also tell what the next level brings.</summary>
    public bool ShowHeroSkillMoreInfo;
}
