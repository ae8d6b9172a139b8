namespace OrvGame;

// Nothing covers the screen for some requests, so the player may be elsewhere when the answer comes.
public sealed partial class UIManager
{
    bool mHasGoneOn;

    /// <summary>Opens what was asked for, if the player is still where he has asked.</summary>
    public void ShowAnswer<TForm>(object? data = null) where TForm : UIBase
    {
        if (!mHasGoneOn) ShowUI<TForm>(data);
    }

    /// <summary>Shows what the player has gained. Whoever has gone into a battle sees it at home.</summary>
    public void ShowGain<TForm>(object data) where TForm : UIBase
    {
        if (LoadBattleSceneCommand.fighting) ShowPopuWithPendingInMainchrome(typeof(TForm).FullName!, data);
        else ShowUI<TForm>(data);
    }

    /// <summary>Takes the answer to a request that was sent while the form of this name was in front.</summary>
    internal void Hear(string askedOn, Action answer)
    {
        mHasGoneOn = CurrentStackTop.Name != askedOn;
        try
        {
            answer();
        }
        finally
        {
            mHasGoneOn = false;
        }
    }
}
