namespace OrvServer;

/// <summary>Marks the method that answers a request: <c>Reply Method(Player player, Request request)</c>.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public class HandlesAttribute(string key) : Attribute
{
    public string Key => key;

    /// <summary>The function of the unlock table that has to be open; most requests need none.</summary>
    public string Function { get; set; } = "";
}
