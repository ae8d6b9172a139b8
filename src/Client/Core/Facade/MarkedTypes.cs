using System.Reflection;

namespace OrvSDK;

/// <summary>Finds the classes that features have marked with an attribute.</summary>
public static class MarkedTypes
{
    public static IEnumerable<(TMark Mark, Type Type)> Find<TMark>() where TMark : Attribute =>
        from type in typeof(MarkedTypes).Assembly.GetTypes()
        from mark in type.GetCustomAttributes<TMark>()
        select (mark, type);
}
