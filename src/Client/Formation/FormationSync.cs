using Logic;

namespace OrvGame;

/// <summary>Sends changed formations to the server. Each request knows what it carried and who waits for it.</summary>
public sealed class FormationSync(FormationStore store, Func<int, int> itemOfRank)
{
    /// <summary>False when there was nothing to send, or a login comes first; then nobody is called.</summary>
    public bool SaveFormationList(bool showLoading = false, Action? saved = null, Action? failed = null)
    {
        if (NetworkConnectionManager.Instance.LoggingIn) return false;
        var request = new C2S_SaveFormationList();
        foreach (var type in store.Changed.Order())
            if (store.Formations[type] is { IsUnLocked: true } formation
                && ServerFormations.GetLogicFormation(formation, itemOfRank) is { } written)
                request.Formations[type] = written;
        if (request.Formations.Count == 0) return false;

        var sent = request.Formations.Keys.ToArray();
        foreach (var type in sent) store.Unflag(type);
        Request.Send<S2C_SaveFormationList>(request, "save_formationlist", _ => saved?.Invoke(), Sending.CoveredIf(showLoading),
            onFail: _ =>
            {
                foreach (var type in sent) store.Flag(type);
                failed?.Invoke();
            });
        return true;
    }
}
