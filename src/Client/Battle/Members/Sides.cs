using OrvTable;

namespace OrvGame;

/// <summary>Nobody: it stands nowhere and only carries abilities that concern the whole battle.</summary>
public sealed class WorldSide : Member
{
    const float Untouchable = 99999;

    public WorldSide(List<string> skillIds)
    {
        Type = EntityType.Blue;
        SkillIds = skillIds;
    }

    public override List<string> SkillIds { get; }

    public override int AbilityLevel => 1;

    protected override int NewId() => BlueSide.IdCreator.GetId();

    protected override RankValues LoadRankData(int rankDataId) => new() { Hp = Untouchable };
}

/// <summary>A unit of the player's side.</summary>
public sealed class BlueSide : Member
{
    public static readonly EntityIdCreator IdCreator = new(1);

    public BlueSide() => Type = EntityType.Blue;

    protected override int NewId() => IdCreator.GetId();

    protected override RankValues LoadRankData(int rankDataId) => RankValues.OfPlayer(rankDataId);

    public override void SetScaleFromFormationCell(FormationSmallCell cell) { }
}

/// <summary>A unit of the enemy's side; against other players it has a player's values.</summary>
public sealed class RedSide : Member
{
    public static readonly EntityIdCreator IdCreator = new(10000);

    int mSkillLevel = 1;

    public RedSide() => Type = EntityType.Red;

    public override int AbilityLevel => IsPvp ? Level : mSkillLevel;

    protected override int NewId() => IdCreator.GetId();

    protected override RankValues LoadRankData(int rankDataId) =>
        IsPvp ? RankValues.OfPlayer(rankDataId) : RankValues.OfEnemy(rankDataId, Table.Troops);

    public override void SetScaleFromFormationCell(FormationSmallCell cell)
    {
        base.SetScaleFromFormationCell(cell);
        mSkillLevel = cell.skillLv;
    }
}
