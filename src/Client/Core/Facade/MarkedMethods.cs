using System.Reflection;

namespace OrvSDK;

/// <summary>Finds the static methods that features have marked with an attribute, and so given to whoever calls them.</summary>
public static class MarkedMethods
{
    static readonly (Attribute Mark, MethodInfo Method)[] sAll =
    [
        .. from type in typeof(MarkedMethods).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           from mark in method.GetCustomAttributes()
           select (mark, method)
    ];

    public static IEnumerable<(TMark Mark, TCall Call)> Find<TMark, TCall>() where TMark : Attribute where TCall : Delegate =>
        Marked<TMark>().Select(found => (found.Mark, found.Method.CreateDelegate<TCall>()));

    /// <summary>For marks whose methods differ in what they take.</summary>
    public static IEnumerable<(TMark Mark, MethodInfo Method)> Marked<TMark>() where TMark : Attribute =>
        from found in sAll
        where found.Mark is TMark
        select ((TMark)found.Mark, found.Method);
}
