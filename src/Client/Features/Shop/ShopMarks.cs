namespace OrvGame;

/// <summary>Marks a static method that runs after each granted purchase that counts as a first charge.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AfterFirstChargeAttribute : Attribute;

/// <summary>Marks a static method that asks the server anew after a purchase whose reply was lost.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AfterLostPurchaseAttribute : Attribute;

/// <summary>
/// Marks <c>static Action Build(Transform parent)</c>, which puts the recruiting at the end of the shop's page and answers with
/// what fills it.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ShopSectionAttribute : Attribute;
