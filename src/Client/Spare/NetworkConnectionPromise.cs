namespace OrvGame;

/// <summary>Lets somebody who did not send a request hear what becomes of it.</summary>
public sealed class NetworkConnectionPromise(NetWorkMessageRequestedRecord? record)
{
    /// <summary>Both come after what the sender does. A request that never left counts as failed at once.</summary>
    public void Then(Action? resolveCallback, Action? rejectCallback)
    {
        if (record == null)
        {
            rejectCallback?.Invoke();
            return;
        }
        if (resolveCallback != null) record.onResolveCallback += _ => resolveCallback();
        if (rejectCallback != null) record.onFailCallback += _ => rejectCallback();
    }
}
