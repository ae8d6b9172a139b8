/*
 * Connects a view with its template by reflection. Bind first goes through the public fields,
 * looking up parts and lists of parts by field name in the view's scope, and then through the Set
 * elements, turning each attribute's text into the type of the member it names. Each field and
 * value has its own TemplateBuilder.Try, so a template problem that a listener hears of costs only
 * that one.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;

namespace OrvEngine;

/// <summary>Gives each public field of a view the object of its name, and the plain values that its template sets.</summary>
static class ViewBinder
{
    public static void Bind(
        Component view, TemplateNode node, IReadOnlyDictionary<string, SceneObject> names, IEnumerable<TemplateNode> sets)
    {
        foreach (var field in view.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            TemplateBuilder.Try(() => Fill(view, node, field, names));
        foreach (var set in sets)
            foreach (var (name, value) in set.Attributes) TemplateBuilder.Try(() => Set(view, set, name, value));
    }

    static void Fill(Component view, TemplateNode node, FieldInfo field, IReadOnlyDictionary<string, SceneObject> names)
    {
        // The value is found before SetValue runs, so a field whose lookup fails keeps what it
        // had. Fields of other types are passed over.
        if (IsList(field.FieldType, out var element)) field.SetValue(view, ListOf(node, field, element, names));
        else if (IsPart(field.FieldType)) field.SetValue(view, Part(node, field.Name, field.FieldType, names));
    }

    static bool IsPart(Type type) => type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component));

    static bool IsList(Type type, out Type element)
    {
        var isList = type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);
        // For anything but a list, object stands in as the element; it is no part, so the answer
        // is false.
        element = isList ? type.GetGenericArguments()[0] : typeof(object);
        return IsPart(element);
    }

    static object Part(TemplateNode node, string name, Type type, IReadOnlyDictionary<string, SceneObject> names)
    {
        if (!names.TryGetValue(name, out var found)) throw node.Error($"the view's field {name} finds no object of its name");
        if (type == typeof(SceneObject)) return found;
        // A component of a derived type fits as well; the first one that fits is taken.
        return found.Components.FirstOrDefault(type.IsInstanceOfType) ?? throw node.Error($"{name} is no {type.Name}");
    }

    static IList ListOf(TemplateNode node, FieldInfo field, Type element, IReadOnlyDictionary<string, SceneObject> names)
    {
        var list = (IList)Activator.CreateInstance(field.FieldType)!;
        // Counts from 1 and stops at the first gap: with Item1, Item2 and Item4, the field Item
        // gets two entries.
        for (var name = field.Name + 1; names.ContainsKey(name); name = field.Name + (list.Count + 1))
            list.Add(Part(node, name, element, names));
        return list.Count > 0 ? list : throw node.Error($"the view's list {field.Name} finds no {field.Name}1");
    }

    static void Set(Component view, TemplateNode node, string name, string value)
    {
        const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance;
        // A property that can be written goes before a field of the same name; one that cannot is
        // passed over in favour of the field. Members that are not public count too.
        if (view.GetType().GetProperty(name, Any) is { CanWrite: true } property)
            property.SetValue(view, Value(node, property.PropertyType, value));
        else if (view.GetType().GetField(name, Any) is { } field) field.SetValue(view, Value(node, field.FieldType, value));
        else throw node.Error($"{view.GetType().Name} has no value {name}");
    }

    static object Value(TemplateNode node, Type type, string text)
    {
        if (type == typeof(string)) return text;
        if (type == typeof(bool) && text is "yes" or "no") return text == "yes";
        if (type == typeof(bool)) throw node.Error($"{text} is neither yes nor no");
        if (type == typeof(Colour))
            return Colour.TryParse(text, out var colour) ? colour : throw node.Error($"{text} is no colour");
        if (type == typeof(Curve)) return new Curve([.. Pairs(node, text)]);
        if (type.IsEnum) return Enum.TryParse(type, text, out var value) ? value : throw node.Error($"{type.Name} has no {text}");
        // Only the first number is used, and whole number types round it, halves to the even side:
        // 2.5 becomes 2 for an int.
        return Convert.ChangeType(node.Numbers(text)[0], type, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// "0 1, .5 2" gives (0, 1) and (.5, 2). The pairs are read lazily, so an error comes up only
    /// while the caller walks them.
    /// </summary>
    public static IEnumerable<(float At, float Value)> Pairs(TemplateNode node, string text)
    {
        foreach (var key in text.Split(','))
        {
            var numbers = node.Numbers(key);
            if (numbers.Length != 2) throw node.Error($"{key.Trim()} is no pair of share and value");
            yield return (numbers[0], numbers[1]);
        }
    }
}
