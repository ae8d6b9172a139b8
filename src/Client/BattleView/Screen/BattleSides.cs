/*
 * Fills the head of the battle screen from one LoadBattleInfo. Show writes the caption, then picks
 * what stands on either side: players, a boss or the icons of the battle's kind. BattlePlayer
 * writes the name and level of one player and serves both sides.
 */
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>Who meets whom, above the field: the signs of two peoples, two players, or a boss; between them the level.</summary>
public sealed class BattleSides : Component
{
    public Image blueAvatarIcon, redAvatarIcon;
    public BattlePlayer playerArenaAvatarRoot, enemyArenaAvatarRoot;
    public SceneObject levelTextBG, bossRoot;
    public Text levelText, bossName;
    public RawImage bossFace;

    public void Show(LoadBattleInfo info)
    {
        var (kind, opponent) = (info.Kind, info.OtherUserInfo);
        var (player, enemy) = (playerArenaAvatarRoot, enemyArenaAvatarRoot);
        ShowCaption(info);
        // An army that is only arranged has no opponent: the player's own avatar then stands
        // alone, without any side icon.
        player.Object.Active = opponent != null || kind.IsOnlyArranged;
        enemy.Object.Active = opponent != null;
        ShowBoss(kind.HasBoss ? Battle.Instance.CurrentLevelConfig.Boss : null);
        blueAvatarIcon.Object.Active = !player.Object.Active;
        // Needs ShowBoss to have run before, since the boss root tells whether a boss takes the
        // place of the red icon.
        redAvatarIcon.Object.Active = !player.Object.Active && !bossRoot.Active;
        ViewHelper.ChangeSpriteTexture(blueAvatarIcon, kind.SideIcons.Blue);
        ViewHelper.ChangeSpriteTexture(redAvatarIcon, kind.SideIcons.Red);
        if (!player.Object.Active) return;

        var guilds = opponent == null ? null : kind.GuildCodes?.Invoke();
        player.avatar.ShowOwn();
        player.Show(AccountManager.Instance.GetUserName(), PlayerLevelDataManager.Instance.GetPlayerLevel(), guilds?.Own);
        if (opponent == null) return;
        enemy.avatar.SetData(opponent);
        enemy.Show(StringHelper.GetPlayerName(opponent), opponent.Level, guilds?.Enemy);
    }

    public void ShowCaption(LoadBattleInfo info)
    {
        levelText.Value = info.Kind.Caption(info);
        // Kinds that set no caption, such as PVP, give an empty text, and its background goes too.
        levelTextBG.Active = levelText.Value != "";
    }

    void ShowBoss(Tab_Soldiers? boss)
    {
        bossRoot.Active = boss != null;
        if (boss == null) return;
        bossName.Value = I18N.T(boss.Name);
        bossFace.Texture = UnitFigures.Portrait(boss.Id, PortraitCut.Face);
    }
}

/// <summary>One of the players above the field.</summary>
public sealed class BattlePlayer : Component
{
    public CommonAvatar avatar;
    public Text playerName, playerLv;

    /// <summary>A guild's code is shown only where guilds fight; there an empty one stands for no guild.</summary>
    public void Show(string name, int level, string? guildCode)
    {
        playerName.Markup = false;
        // The code "AB" makes "[AB] Rin" of the name "Rin", an empty code makes "[-] Rin", and
        // null leaves "Rin".
        playerName.Value = guildCode == null ? name : $"[{(guildCode == "" ? "-" : guildCode)}] {name}";
        playerLv.Value = $"{level}";
    }
}
