using Logic;
using OrvEngine;

namespace OrvGame;

// What the tutorial remembers: completed steps, on this machine and on the server, and the counts of the hints to draw cards.
public sealed partial class GuideManager
{
    const string SAVE_END_GUIDE_KEY = "SAVE_END_GUIDE_KEY";
    const string LAST_FAILED_DRAW_CARD_KEY = "LAST_FAILED_DRAW_CARD_KEY";
    const string BATTLE_DRAW_CARD_KEY = "BATTLE_DRAW_CARD_KEY";
    const string FINISH_SHOW_CARD_UNLOCK = "FINISH_SHOW_CARD_UNLOCK";

    Dictionary<int, bool> mEndedEntityDict = [];

    /// <summary>Cards drawn in battles since the last lost one.</summary>
    public int LastFailedDrawCardCount
    {
        get => LocalStorage.GetItem(LAST_FAILED_DRAW_CARD_KEY, 0);
        set => LocalStorage.SetItem(LAST_FAILED_DRAW_CARD_KEY, value);
    }

    /// <summary>Cards drawn in this battle.</summary>
    public int BattleDrawCardCount
    {
        get => LocalStorage.GetItem(BATTLE_DRAW_CARD_KEY, 0);
        set => LocalStorage.SetItem(BATTLE_DRAW_CARD_KEY, value);
    }

    /// <summary>1 once the popup about unlocked cards has been seen.</summary>
    public int FinishShowCardUnlock
    {
        get => LocalStorage.GetItem(FINISH_SHOW_CARD_UNLOCK, 0);
        set => LocalStorage.SetItem(FINISH_SHOW_CARD_UNLOCK, value);
    }

    static SaveFile Save => GameHost.Current.Save;

    // The account service names the player before the login does.
    static string EndedStepsKey => SAVE_END_GUIDE_KEY + Global.UserId;

    /// <summary>A step that only this machine knows as completed is told to the server again.</summary>
    public bool IsGuideCompleted(int entityId)
    {
        if (PlayerProxy.Instance.IsGuideCompleted(entityId)) return true;
        if (!mEndedEntityDict.GetValueOrDefault(entityId)) return false;
        SaveToServer(entityId);
        return true;
    }

    public void CountDraw()
    {
        LastFailedDrawCardCount++;
        BattleDrawCardCount++;
    }

    public void SaveToServer(int entityId)
    {
        mLeadsInVain.Clear();
        mEndedEntityDict[entityId] = true;
        Save.Set(EndedStepsKey, mEndedEntityDict);
        PlayerProxy.Instance.AddSavedCourse(entityId);
        Request.Send(new C2S_SaveCourse { CourseID = entityId }, "save_course", Sending.WhenConnected);
    }

    /// <summary>The account is deleted: the next one gets the whole tutorial.</summary>
    public static void Forget(string userId)
    {
        Save.Delete(SAVE_END_GUIDE_KEY + userId);
        foreach (var key in (string[])[LAST_FAILED_DRAW_CARD_KEY, BATTLE_DRAW_CARD_KEY, FINISH_SHOW_CARD_UNLOCK])
            Save.Delete(key);
        Instance.LoadEndedSteps();
    }

    void LoadEndedSteps() => mEndedEntityDict = Save.Get(EndedStepsKey, new Dictionary<int, bool>());
}
