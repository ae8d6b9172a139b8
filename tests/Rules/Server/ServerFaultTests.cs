/*
 * Sends 10,000 random requests, some of them damaged, to the handlers and checks that each is
 * answered or fails as unreadable, and that no fault is logged. Handled finds the handlers by
 * reflection, MakeUp and Value fill the messages by their descriptors, and so a new handler is
 * tested without a change here.
 */
using System.Reflection;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using OrvServer;

namespace OrvTests;

/// <summary>Requests that no honest client sends.</summary>
public class ServerFaultTests
{
    /// <summary>
    /// Edge values mixed with IDs that the player owns, so that some requests get past the first
    /// checks. All of them fit into an int, which Value's cast relies on.
    /// </summary>
    static readonly long[] Numbers = [0, 1, 2, 14, 15, -1, Coins, Prisms, 4001, int.MinValue, int.MaxValue];

    static readonly List<(string Key, Type Request)> Handled =
    [
        .. from type in HandlerTable.AllKinds
           from method in type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)
           from mark in method.GetCustomAttributes<HandlesAttribute>()
           select (mark.Key, method.GetParameters()[1].ParameterType),
    ];

    [Fact]
    public void Made_up_and_damaged_requests_are_refused_without_a_fault()
    {
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 30;
            player.Bag.Add([(Coins, 5000), (Prisms, 5000), (Fortune, 500), (4001, 9), (4002, 9), (211010100, 99)], 0);
        }, developer: true);
        // The fixed seed repeats the same requests in each run, as long as the handlers and their
        // order stay the same.
        var random = new Random(5);
        for (var i = 0; i < 10_000; i++)
        {
            var (key, type) = Handled[random.Next(Handled.Count)];
            var request = (IMessage)Activator.CreateInstance(type)!;
            MakeUp(request, random, depth: 0);
            var frame = Game.Frame(key, request);
            if (i % 4 == 0) frame[random.Next(frame.Length)] = (byte)random.Next(256);
            // These frames have also been through the line above. The cut removes at least one
            // byte and can leave none.
            if (i % 8 == 0) frame = frame[..random.Next(frame.Length)];
            try
            {
                Assert.NotEmpty(game.Answer(frame));
            }
            catch (InvalidProtocolBufferException)
            {
                // The connection ends over what can't be read at all.
            }
        }
        // An answer alone does not prove that all went well, so the log is searched too.
        Assert.DoesNotContain(game.Log, line => line.Contains("failed"));
        Assert.All(game.Saved.Bag.Items, item => Assert.True(item.Count >= 0));
    }

    static void MakeUp(IMessage message, Random random, int depth)
    {
        foreach (var field in message.Descriptor.Fields.InDeclarationOrder())
        {
            // Leaves out one field in five, so that handlers also meet missing values.
            if (field.Name is "wsHeader" or "common" || field.IsMap || random.Next(5) == 0) continue;
            if (field.IsRepeated)
            {
                var list = (System.Collections.IList)field.Accessor.GetValue(message);
                // Lists get 0 to 3 entries, which covers the empty list and repeated values.
                for (var i = random.Next(4); i > 0; i--) list.Add(Value(field, random, depth));
            }
            else if (Value(field, random, depth) is { } value)
            {
                field.Accessor.SetValue(message, value);
            }
        }
    }

    static object? Value(FieldDescriptor field, Random random, int depth)
    {
        var number = Numbers[random.Next(Numbers.Length)];
        switch (field.FieldType)
        {
            case FieldType.Int32: return (int)number;
            case FieldType.Int64: return number;
            case FieldType.UInt64: return (ulong)random.Next(12);
            case FieldType.Bool: return number % 2 == 0;
            case FieldType.Float: return (float)number;
            case FieldType.String: return random.Next(3) == 0 ? "set_level" : number.ToString();
            case FieldType.Message:
                var inner = (IMessage)Activator.CreateInstance(field.MessageType.ClrType)!;
                // A message type can contain itself, so the depth needs a limit. At the limit the
                // inner message stays empty.
                if (depth < 4) MakeUp(inner, random, depth + 1);
                return inner;
            // For other field types null tells MakeUp to leave a single field unset.
            default: return null;
        }
    }
}
