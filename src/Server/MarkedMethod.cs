using System.Reflection;

namespace OrvServer;

/// <summary>A method of a feature, and a mark that it carries.</summary>
sealed record MarkedMethod<TMark>(TMark Mark, Handlers Feature, MethodInfo Method) where TMark : Attribute
{
    /// <summary>The types of what it takes after the player.</summary>
    public Type[] Takes { get; } = [.. Method.GetParameters().Skip(1).Select(parameter => parameter.ParameterType)];

    public object? Call(Player player, params IEnumerable<object> values) =>
        Method.Invoke(Feature, BindingFlags.DoNotWrapExceptions, null, [player, .. values], null);

    public TCall As<TCall>() where TCall : Delegate => Method.CreateDelegate<TCall>(Feature);
}
