namespace OrvGame;

/// <summary>The guilds by their power.</summary>
public sealed class UIGuildLeaderboardPower : GuildBoard;

public sealed class UIGuildLeaderboardPowerMediator() : GuildBoardMediator<UIGuildLeaderboardPower>(GuildLeaderboardType.Power);
