using OrvTable;

namespace OrvGame;

/// <summary>A hero on a screen: he is in no battle, and the only ability that he has is that of showing himself.</summary>
public sealed class ShownHero : Member
{
    readonly Tab_ModelsAct mModel;

    public ShownHero(int templateId, Tab_ModelsAct model, AnimationActionHelper animation)
    {
        (Type, mModel, Animation) = (EntityType.Blue, model, animation);
        AbilityEventManager.Instance.Listen();
        Initialize(templateId, level: 1, MemberUnitType.Hero, BattleType.PVE, suppressLevel: 1);
        animation.Bind(this);
    }

    public override List<string> SkillIds => mModel.UiShow > 0 ? [$"{mModel.UiShow}"] : [];

    /// <summary>Shows off, if his model can, and then stands at ease.</summary>
    public void Parade()
    {
        if (AbilityManager.GetAbilityImpByTemplateId(mModel.UiShow) is not { } show)
        {
            Rest();
            return;
        }
        EventManager.Publish(new AbilityEvents.TriggerUiShow(Id));
        show.onFinishCallback = () =>
        {
            Rest();
            // A show that also answers to standing at ease would be its own encore.
            show.ResetTrigger();
        };
    }

    /// <summary>No battle moves him on, so his screen does.</summary>
    public void Step(float seconds)
    {
        Update(seconds);
        Animation.Advance(seconds);
    }

    protected override int NewId() => BlueSide.IdCreator.GetId();

    protected override RankValues LoadRankData(int rankDataId) => RankValues.OfPlayer(rankDataId);

    void Rest()
    {
        if (mModel.UiIdle == "") return;
        Animation.Play(mModel.UiIdle);
        EventManager.Publish(new AbilityEvents.TriggerUiIdle(Id));
    }
}
