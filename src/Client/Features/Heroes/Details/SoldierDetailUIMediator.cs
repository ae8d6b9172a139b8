/*
 * OnOpened writes what is the same at all ranks and ends with ShowRank, which writes the values,
 * the card's level and the skill's numbers for one rank. The arrows call ShowRank again with the
 * neighbouring index. Unit and Skill are looked up from the opened card at each use, so the rank
 * index is the only state kept here.
 */
using Logic;
using OrvEngine;
using OrvTable;
using R3;

namespace OrvGame;

/// <summary>Describes a soldier, and steps through his ranks.</summary>
public sealed class SoldierDetailUIMediator : UIBaseMediator<SoldierDetailUI, Item>
{
    /// <summary>
    /// Counted from 0, while ranks count from 1: index 0 is rank 1.
    /// </summary>
    int mCurrentIndex;

    Tab_Soldiers Unit => TableManager.GetSoldiersByID(Data.SoldierId())!;

    SkillWords? Skill => SkillWords.FirstOf(Unit);

    public override void OnRegister()
    {
        View.leftBtn.OnClickWithSound(() => ShowRank(mCurrentIndex - 1), "soldier_upper");
        View.rightBtn.OnClickWithSound(() => ShowRank(mCurrentIndex + 1), "soldoer_next");
        View.closeBtnImage.OnClickWithSound(View.CloseUI, "soldier_close");
        View.skillToggle.Changed.Subscribe(on =>
        {
            TrackingManager.Instance.TrackingClick(on ? "soldier_skill" : "soldier_attribute");
            View.ShowTab(skill: on);
        }).AddTo(View);
        View.soldierCard.ExplainSpeciesOnTap();
    }

    protected override void OnOpened()
    {
        View.defaultToggle.IsOn = true;
        // Set directly as well, so the first tab shows even if the toggle was already on and
        // reports no change.
        View.ShowTab(skill: false);
        View.soldierCard.UpdateData(Data);
        View.tag.Show(Unit);
        View.soldierNmaeText.Value = I18N.T(Unit.Name);
        View.descText.Value = I18N.T(Unit.Dec);
        // The unlock condition takes precedence; only a soldier without one shows his first
        // source.
        View.sourceText.Value = CardShelves.LockTextOf(Unit) ?? I18N.T(TableManager.GetSourceByID(Unit.Source[0])!.Desc);
        View.professionText.Value = ViewHelper.GetProfessionText(Unit.Profession);
        ViewHelper.ChangeSpriteTexture(View.professionImage, ViewHelper.GetProfessionPath(Unit.Profession));
        // Without a skill the tab cannot be chosen, and the skill texts below are left untouched.
        View.skillToggle.Object.Active = Skill != null;
        if (Skill is { } skill)
        {
            ViewHelper.ChangeSpriteTexture(View.skillImage, skill.Icon);
            (View.skillNameText.Value, View.skillDescText.Value) = (skill.Name, skill.Description(level: 1));
        }
        ShowRank(0);
    }

    void ShowRank(int index)
    {
        var ranks = TableManager.GetConfig().SoldiersMaxLevel;
        // Wraps at both ends. With 10 ranks, going back from index 0 gives 9, which is rank 10,
        // and going on from 9 gives 0.
        mCurrentIndex = (index + ranks) % ranks;
        var rank = BattleHelper.GetSoldierRankData(Unit.Id, mCurrentIndex + 1)!;
        View.soldierCard.UpdateSoldierLevel(rank.Level);
        View.rankText.Value = I18N.T("ui_soldier_rank", "num", rank.Level);
        (View.hpText.Value, View.defText.Value, View.attText.Value) = ($"{rank.Hp}", $"{rank.Def}", $"{rank.Atk}");
        (View.spedText.Value, View.numText.Value) = (rank.AtkSpeed.ToString(I18N.Numbers), $"{rank.Number}");
        // A soldier without a skill passes an empty list, so no rows are filled for him.
        View.skillAttParent.Fill(Skill?.Shown ?? [],
            (SoldierAttriItem row, SkillWords.Parameter number) => row.UpdateData(number, rank.Level));
    }
}
