using OrvEngine;

namespace OrvGame;

/// <summary>Everything that acts in one battle, in the order in which it acts.</summary>
public sealed class World
{
    readonly List<AbilityAura> mAbilityAuras = [];
    readonly List<AbilityBaseBullet> mAbilityBullets = [], mAbilityBoomerangs = [];
    readonly List<AbilityThinker> mAbilityThinkers = [];

    /// <summary>Nobody: those who carry abilities of the whole battle.</summary>
    public List<Member> WorldSides { get; } = [];

    /// <summary>The player's living units. Who is in one of these two lists counts for its side.</summary>
    public List<Member> BlueSides { get; } = [];

    public List<Member> RedSides { get; } = [];

    /// <summary>Dead, but not yet gone.</summary>
    public List<Member> DieSides { get; } = [];

    public IReadOnlyList<AbilityAura> AbilityAuras => mAbilityAuras;
    public IReadOnlyList<AbilityBaseBullet> AbilityBullets => mAbilityBullets;
    public IReadOnlyList<AbilityBaseBullet> AbilityBoomerangs => mAbilityBoomerangs;
    public IReadOnlyList<AbilityThinker> AbilityThinkers => mAbilityThinkers;

    /// <summary>What flies by itself.</summary>
    public List<Mover> Movers { get; } = [];

    /// <summary>Walks and turns all units.</summary>
    public MemberPosRotateJob Movement { get; } = new();

    public void AddBlueSide(Member blueSide)
    {
        Add(blueSide, BlueSides);
        Notify(Commands.UPDATE_PLAYER_NUM);
    }

    public void AddRedSide(Member redSide) => Add(redSide, RedSides);

    public void AddAbilityAura(AbilityAura aura) => mAbilityAuras.Add(aura);

    public void AddAbilityBullet(AbilityBaseBullet bullet) => mAbilityBullets.Add(bullet);

    public void AddAbilityBoomerang(AbilityBaseBullet boomerang) => mAbilityBoomerangs.Add(boomerang);

    public void AddAbilityThinker(AbilityThinker thinker) => mAbilityThinkers.Add(thinker);

    /// <summary>Takes a unit off its side: for good, or to be dead for a while.</summary>
    public void RemoveMember(int entityId, bool destroy)
    {
        if (Remove(BlueSides, entityId, destroy)) Notify(Commands.UPDATE_PLAYER_NUM);
        else if (Remove(RedSides, entityId, destroy)) Notify(Commands.UPDATE_ENEMY_NUM);
    }

    public Member? GetEntity(int id) => BlueSides.Find(member => member.Id == id) ?? RedSides.Find(member => member.Id == id);

    public int GetMemberCount(EntityType type) => Of(type)?.Count ?? 0;

    /// <summary>Any unit of a side, by chance.</summary>
    public Member? GetRandomOne(EntityType type) =>
        Of(type) is { Count: > 0 } members ? members[GameHost.Current.Random.Next(members.Count)] : null;

    /// <summary>One step: all think, then what flies, then the clips with their blows, and at last all walk.</summary>
    public void Step(float elapsed)
    {
        Update(elapsed);
        AbilityDelayHandler.Update(elapsed);
        for (var i = 0; i < Movers.Count; i++) Movers[i].Step(elapsed);
        Movers.RemoveAll(mover => mover.Finished);
        AdvanceClips(BlueSides, elapsed);
        AdvanceClips(RedSides, elapsed);
        AdvanceClips(DieSides, elapsed);
    }

    // Units come and go during the walk, so it goes by number: who joins is still reached.
    void Update(float elapsed)
    {
        for (var i = 0; i < WorldSides.Count; i++) WorldSides[i].Update(elapsed);
        for (var i = 0; i < BlueSides.Count; i++) BlueSides[i].Update(elapsed);
        for (var i = 0; i < RedSides.Count; i++) RedSides[i].Update(elapsed);
        for (var i = 0; i < DieSides.Count;)
        {
            if (DieSides[i].NeedDestroyWhenDieAnimationPlayed)
            {
                DieSides[i].Destroy();
                DieSides.RemoveAt(i);
            }
            else DieSides[i++].Update(elapsed);
        }
        Update(mAbilityAuras, elapsed);
        Update(mAbilityBullets);
        Update(mAbilityBoomerangs);
        Update(mAbilityThinkers, elapsed);
    }

    static void Update(List<AbilityBaseBullet> bullets)
    {
        for (var i = 0; i < bullets.Count;)
        {
            if (bullets[i].Finished) bullets.RemoveAt(i);
            else bullets[i++].Update();
        }
    }

    static void Update<T>(List<T> areas, float elapsed) where T : AbilityArea
    {
        for (var i = 0; i < areas.Count;)
        {
            areas[i].Update(elapsed);
            if (areas[i].Finished) areas.RemoveAt(i);
            else i++;
        }
    }

    /// <summary>Ends what abilities have set loose. Boomerangs still come back.</summary>
    public void ClearNotSides()
    {
        // The last steps of thinkers may set more loose.
        for (var i = 0; i < mAbilityThinkers.Count; i++) mAbilityThinkers[i].ForceEnd();
        mAbilityThinkers.Clear();
        foreach (var aura in mAbilityAuras) aura.ForceEnd();
        mAbilityAuras.Clear();
        foreach (var bullet in mAbilityBullets) bullet.ForceEnd();
        mAbilityBullets.Clear();
    }

    public void Clear()
    {
        foreach (var member in WorldSides.Concat(BlueSides).Concat(RedSides).Concat(DieSides)) member.Destroy();
        WorldSides.Clear();
        BlueSides.Clear();
        RedSides.Clear();
        DieSides.Clear();
        Movement.Clear();
        ClearNotSides();
        foreach (var boomerang in mAbilityBoomerangs) boomerang.ForceEnd();
        mAbilityBoomerangs.Clear();
        foreach (var mover in Movers) mover.ForceEnd();
        Movers.Clear();
        BattleHelper.Instance.Clear();
    }

    static void AdvanceClips(List<Member> members, float elapsed)
    {
        for (var i = 0; i < members.Count; i++) members[i].Animation.Advance(elapsed);
    }

    List<Member>? Of(EntityType type) => type switch { EntityType.Blue => BlueSides, EntityType.Red => RedSides, _ => null };

    void Add(Member member, List<Member> side)
    {
        EventManager.Publish(new AbilityEvents.TriggerCasterBorn(member.Id));
        side.Add(member);
        Movement.AddOneMember(member);
        BattleHelper.Instance.AddEntity(member);
    }

    bool Remove(List<Member> side, int entityId, bool destroy)
    {
        if (side.Find(member => member.Id == entityId) is not { } member) return false;
        if (destroy) member.Destroy();
        else DieSides.Add(member);
        side.Remove(member);
        Movement.UpdateJobStateDead(member);
        BattleHelper.Instance.RemoveEntity(entityId);
        return true;
    }
}
