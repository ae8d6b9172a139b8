namespace OrvGame;

/// <summary>Asks the player to send again what found no connection. One answer serves all requests that wait.</summary>
/// <param name="canClose">The player may give the requests up instead.</param>
sealed class RetryQuestion(NetworkConnectionManager connection, bool canClose)
{
    const float SecondsBeforeResend = 3;

    readonly List<NetWorkMessageRequestedRecord> mWaiting = [];

    public void AskFor(NetWorkMessageRequestedRecord record)
    {
        mWaiting.Add(record);
        NetworkDialogs.Show(new(I18N.T("ui_common_desc_01"), "", ConfirmationVO.ButtonMask.Right, null, Retry, "",
            I18N.T("ui_common_btn_retry"), canClose)
        {
            closeClickBg = false,
            onClickCloseBtn = mWaiting.Clear,
            Subject = this,
        });
    }

    /// <summary>Gives the requests up, and takes the question off the screen.</summary>
    public void Withdraw()
    {
        mWaiting.Clear();
        Notify(ApplicationFacade.WITHDRAW_CONFIRMATION, this);
    }

    void Retry()
    {
        var records = mWaiting.ToArray();
        mWaiting.Clear();
        if (records.Any(record => record.How.ShowLoading))
            Notify(ApplicationFacade.SHOW_SCREEN_LOADING);
        RealTimer.After(SecondsBeforeResend, () =>
        {
            foreach (var record in records)
            {
                record.How = record.How with { AutoRetry = false };
                connection.SendMessage(record);
            }
        });
    }
}
