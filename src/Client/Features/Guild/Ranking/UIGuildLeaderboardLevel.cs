namespace OrvGame;

/// <summary>The guilds by their level.</summary>
public sealed class UIGuildLeaderboardLevel : GuildBoard;

/// <summary>Fills the tab with the ranking by level.</summary>
public sealed class UIGuildLeaderboardLevelMediator() : GuildBoardMediator<UIGuildLeaderboardLevel>(GuildLeaderboardType.Level);
