using Logic;

namespace OrvGame;

// The formation of a battle, and those that the player keeps for any.
public partial class CampManager
{
    (int Kept, int Own)? mForBattle;

    public int CurDefaultFormationType => LoadBattleSceneCommand.ParseFormationType(CurBattleType);

    /// <summary>The battle's own formation is at hand, and none that the player keeps.</summary>
    public bool IsCurrentFormationEqualDefault => CurFormationType == CurDefaultFormationType;

    bool IsNeedSaveCurrentFormation => mStore.Changed.Contains(CurFormationType);

    /// <summary>As the player calls it. Only those that he keeps have names without his doing.</summary>
    public string GetFormationName(FormationType type) =>
        GetFormation((int)type).Name is { Length: > 0 } name ? name
        : type >= FormationType.Custom1 ? I18N.T($"lineup_name_{type - FormationType.Custom1 + 1}") : "";

    public void SetCustomFormationName(FormationType type, string name)
    {
        GetFormation((int)type).Name = name;
        mStore.Flag((int)type);
    }

    /// <summary>Takes another formation onto the field, after the server knows the one that leaves.</summary>
    public void Change2CustomFormationType(int target)
    {
        if (IsNeedSaveCurrentFormation || Merges.Steps.Count > 0)
            SendCombineRequest(() => LoadFormation(target), showLoading: true);
        else LoadFormation(target);
    }

    void LoadFormation(int type)
    {
        CurFormationType = type;
        RefreshCardLibraryWithFormation();
        ShowFormation();
        Notify(Commands.UPDATE_CAMP_DATA);
        Notify(ApplicationFacade.CAMP_SHOW_ALL_SOLDIER_TITLE);
        Notify(ApplicationFacade.FORMATION_EDITOR_UI_UPDATE_SELECTED);
    }

    // A kept formation that fights becomes the battle's own, once the server has made all of its cards.
    void UseForBattle()
    {
        if (mForBattle is not var (kept, own) || Merges.Steps.Count > 0) return;
        mForBattle = null;
        mStore.InitFormationFromOtherType(kept, own);
    }
}
