namespace OrvGame;

/// <summary>The guilds by their level.</summary>
public sealed class UIGuildLeaderboardLevel : GuildBoard;

public sealed class UIGuildLeaderboardLevelMediator() : GuildBoardMediator<UIGuildLeaderboardLevel>(GuildLeaderboardType.Level);
