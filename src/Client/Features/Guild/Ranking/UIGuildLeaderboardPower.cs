namespace OrvGame;

/// <summary>The guilds by their power.</summary>
public sealed class UIGuildLeaderboardPower : GuildBoard;

/// <summary>Fills the tab with the ranking by power.</summary>
public sealed class UIGuildLeaderboardPowerMediator() : GuildBoardMediator<UIGuildLeaderboardPower>(GuildLeaderboardType.Power);
