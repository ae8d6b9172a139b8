/*
 * Holds the widgets of the war's page and of a single podium place. GuildArenaPageMediator fills
 * the page and wires its buttons, while each GuildArenaPageTopItem draws itself from the guild it
 * is given.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The war while it is fought: the guilds' points, the chests, the ladder, and the ways to all else.</summary>
[GuildForm]
public sealed class GuildArenaPage : UIBase
{
    public Button btnFormatioEditor, btnBattleLog, btnReward, btnIns, btntaskTips, btnBack, btnRank, btnRankMain;
    public Button btnAddChance, btnChallenge;
    public Text textRemainingChance, textEndtips;
    public Countdown textRemainingTime;
    public PagedList listView;
    public GuildArenaRankListItem selfRank;
    public List<GuildArenaPageTopItem> topGuildItemList;
    public PointBar taskBar;

    protected override void OnCreated() => currentUIType.lucenyType = UIFormLucenyType.ImPenetrable;
}

/// <summary>A guild on the podium.</summary>
public sealed class GuildArenaPageTopItem : Component
{
    public Image imageColorBottom;
    public GuildCrest crest;
    public Text textScore, textGuildName;
    public SceneObject ownGlow;

    public void Init(GuildArenaGuildData? guild)
    {
        // The mediator passes null for places beyond the end of the group's list, so with two
        // guilds a third place is hidden.
        Object.Active = guild != null;
        if (guild == null) return;
        // The colour picks the sprite by name: ColorID 2 loads guild_arena_podium_guildcolor2.
        ViewHelper.ChangeSpriteTexture(imageColorBottom, $"guild_arena_podium_guildcolor{guild.ColorID}");
        crest.Show(guild.Base.Name);
        (textScore.Value, textGuildName.Value) = ($"{guild.RankPoint}", StringHelper.Plain(guild.Base.Name));
        ownGlow.Active = GuildArenaProxy.IsOwn(guild.Base);
    }
}
