namespace OrvGame;

/// <summary>Asks the player to send again what found no connection, or a full disk. One answer serves all that waits.</summary>
/// <param name="canClose">The player may give the requests up instead.</param>
sealed class RetryQuestion(NetworkConnectionManager connection, bool canClose)
{
    const float SecondsBeforeResend = 3;

    readonly List<NetWorkMessageRequestedRecord> mWaiting = [];
    string mReason = "";
    bool mIsRetrying;

    public void AskFor(NetWorkMessageRequestedRecord record)
    {
        mWaiting.Add(record);
        Ask();
    }

    /// <summary>Gives the reason that holds now; false if the player is neither being asked nor has just said yes.</summary>
    public bool Renew()
    {
        if (mWaiting.Count > 0) Ask();
        return mWaiting.Count > 0 || mIsRetrying;
    }

    /// <summary>Gives the requests up, and takes the question off the screen.</summary>
    public void Withdraw()
    {
        mWaiting.Clear();
        Notify(ApplicationFacade.WITHDRAW_CONFIRMATION, this);
    }

    void Ask()
    {
        var reason = connection.EndedByFullDisk ? NetworkDialogs.FullDisk : "ui_common_desc_01";
        if (reason != mReason) Notify(ApplicationFacade.WITHDRAW_CONFIRMATION, this);
        mReason = reason;
        Notify(ApplicationFacade.WITHDRAW_CONFIRMATION, NetworkDialogs.FullDisk); // the notice, which says no more than this
        NetworkDialogs.Show(new(I18N.T(reason), "", ConfirmationVO.ButtonMask.Right, null, Retry, "",
            I18N.T("ui_common_btn_retry"), canClose)
        {
            closeClickBg = false,
            onClickCloseBtn = mWaiting.Clear,
            Subject = this,
        });
    }

    void Retry()
    {
        var records = mWaiting.ToArray();
        mWaiting.Clear();
        if (records.Any(record => record.How.ShowLoading))
            Notify(ApplicationFacade.SHOW_SCREEN_LOADING);
        mIsRetrying = true;
        connection.BuildWebSocket(); // the next try by itself might come too late for these
        RealTimer.After(SecondsBeforeResend, () =>
        {
            mIsRetrying = false;
            foreach (var record in records)
            {
                record.How = record.How with { AutoRetry = false };
                connection.SendMessage(record);
            }
        });
    }
}
