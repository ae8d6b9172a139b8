/*
 * Compares the names in the client's source text, and the marks found by reflection, with what
 * they have to meet: server handlers, red dots, jump targets, turn numbers and assets. The request
 * test reads sClient through the generated patterns, since a key in a string leaves no trace in
 * the types. The other tests compare marked methods and types, tables and constants with each
 * other. Most assertions list what is left over, so a failure names the missing link.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using OrvServer;

namespace OrvTests;

/// <summary>Features join the game by names and marks, which no compiler checks: nothing may be left hanging.</summary>
[Collection("host")]
public sealed partial class WiringTests
{
    /// <summary>
    /// Joined into one text so that a pattern can match a request written over several lines.
    /// </summary>
    static readonly string sClient = string.Join('\n', Sources.Lines("src/Client", "*.cs").Select(at => at.Line));

    [Fact]
    public void Every_request_of_the_client_has_its_handler()
    {
        // A handler takes its message as second parameter, so key and message type are compared as
        // a pair. The right key with another message still counts as unhandled.
        var handled = (from method in HandlerTable.AllKinds.SelectMany(kind => kind.GetRuntimeMethods())
                       from mark in method.GetCustomAttributes<HandlesAttribute>()
                       select (mark.Key, Message: method.GetParameters()[1].ParameterType.Name)).ToHashSet();

        // Most requests name their key beside their message.
        var sent = SentPattern().Matches(sClient).Select(match => (Key: match.Groups[2].Value, Message: match.Groups[1].Value))
            .Select(request => request with { Key = request.Key.Contains('-') ? request.Key : $"logic-{request.Key}" });
        // If the pattern ceased to match, the comparison below would pass with nothing to compare.
        Assert.NotEmpty(sent);
        Assert.Empty(sent.Except(handled));

        // Of the others the message has to be taken, and the client has to spell a key as the server does.
        string[] overHttp = ["C2S_Auth", "C2S_ServerList", "C2S_GetServerDataVersion", "C2S_HotLanguage", "C2S_Log"];
        Assert.Empty(Found(MessagePattern()).Except(handled.Select(handler => handler.Message)).Except(overHttp));
        var words = Found(WordPattern()).ToHashSet();
        var endings = Found(EndingPattern()).ToList();
        // A key passes if the client quotes it whole or builds it from a quoted word and a known
        // ending. For example, "logic-shop_info" is satisfied by "shop_info", or by "shop"
        // together with the ending "_info".
        Assert.Empty(from handler in handled
                     let key = handler.Key.Replace("logic-", "")
                     where !words.Contains(key) && !endings.Any(end => key.EndsWith(end) && words.Contains(key[..^end.Length]))
                     select handler.Key);
    }

    [Fact]
    public void Every_red_dot_is_counted_and_every_task_leads_somewhere()
    {
        using var stage = new ClientStage();
        var tree = new RedDotSystem();
        // Leaves are the dots whose node has no children; a dot missing from the tree is not
        // expected here. Both sides are in enum order, so a leaf marked twice fails as well as one
        // without a mark.
        Assert.Equal(Enum.GetValues<RedDotEnum>().Where(dot => tree.Find(dot)?.dicChilds.Count == 0),
            MarkedMethods.Marked<RedDotLeafAttribute>().Select(found => found.Mark.Leaf).Order());

        var forms = typeof(UIBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(UIBase)));
        var places = MarkedMethods.Marked<JumpLinkAttribute>().Select(found => found.Mark.Link)
            .Concat(forms.Select(form => form.Name));
        string[] links =
        [
            .. TableManager.GetTask().Values.Select(row => row.AdvanceView),
            .. TableManager.GetActivityTask().Values.Select(row => row.AdvanceView),
            .. TableManager.GetActivitySevenTargetTask().Values.Select(row => row.AdvanceView),
            .. TableManager.GetActivitySevenTargetTaskNew().Values.Select(row => row.AdvanceView),
        ];
        // A link may name a mark or a form. The appended empty text lets rows without a link pass.
        Assert.Empty(links.Except(places.Append("")));
    }

    // Between two of one number, the order would be that in which the compiler met them.
    [Fact]
    public void Whatever_takes_turns_has_a_number_of_its_own() => Assert.All(
    [
        MarkedTypes.Find<RegisteredProxyAttribute>().Select(found => found.Mark.Order),
        MarkedMethods.Marked<AfterEnterHomeAttribute>().Select(found => found.Mark.Step),
        MarkedMethods.Marked<OnNewDayAttribute>().Select(found => found.Mark.Step),
        MarkedMethods.Marked<OnUnlockAttribute>().Select(found => found.Mark.Order),
    ], Assert.Distinct);

    [Fact]
    public void Every_fixed_address_has_its_asset()
    {
        using var stage = new FormStage();
        // GetRawConstantValue throws for a field that is not a constant, so public fields of Res
        // have to be constant strings.
        var addresses = typeof(Res).GetFields().Select(field => (string)field.GetRawConstantValue()!);
        Assert.All(addresses, address => Assert.True(AssetLoader.IsAssetExist(address)));
    }

    static IEnumerable<string> Found(Regex pattern) => pattern.Matches(sClient).Select(match => match.Groups[1].Value);

    /// <summary>
    /// Matches a message, optionally with parentheses and an initializer, followed by a comma and
    /// its quoted key. Braces may be nested one level deep; a request with deeper ones is missed
    /// here and covered by the check of messages alone.
    /// </summary>
    [GeneratedRegex(@"new (C2S_\w+)(?:\(\))?\s*(?:\{(?:[^{}]|\{[^{}]*\})*\})?,\s*""([\w-]+)""")]
    private static partial Regex SentPattern();

    [GeneratedRegex(@"new (C2S_\w+)")]
    private static partial Regex MessagePattern();

    [GeneratedRegex(@"""([\w-]+)""")]
    private static partial Regex WordPattern();

    // As in $"{mode.Key}_info".
    [GeneratedRegex(@"\.Key\}(_\w+)""")]
    private static partial Regex EndingPattern();
}
