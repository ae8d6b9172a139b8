using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using Account;
using Com;
using Google.Protobuf;
using Logic;
using OrvServer;

using Task = System.Threading.Tasks.Task;

namespace OrvTests;

/// <summary>Where a server is, and the key for the tokens that it reads.</summary>
sealed record ServerDoor(string Address, string PublicKeyXml)
{
    /// <summary>
    /// Lets a test pass a running GameServer wherever a door is expected.
    /// </summary>
    public static implicit operator ServerDoor(GameServer server) => new(server.Address, server.PublicKeyXml);
}

/// <summary>Speaks the protocol with nothing but HTTP and a socket, one request at a time.</summary>
sealed class ServerClient : IDisposable
{
    static readonly HttpClient Http = WebAccess.NewClient();

    readonly ClientWebSocket mSocket = new() { Options = { Proxy = WebAccess.Proxy } };

    public string UserId { get; init; } = "";
    public S2C_Login Player { get; private set; } = new();

    // Frames that came without being asked for, by key.
    public List<(string Key, byte[] Bytes)> Pushes { get; } = [];

    public WebSocketCloseStatus? CloseStatus => mSocket.CloseStatus;
    public string? CloseReason => mSocket.CloseStatusDescription;

    /// <summary>
    /// The order matters: the socket's address needs the user id and session that authentication
    /// returns, and the login request needs the open socket.
    /// </summary>
    public static async Task<ServerClient> LoginAsync(ServerDoor server, string device = "device")
    {
        var auth = S2C_Auth.Parser.ParseFrom(await AuthAsync(server, device));
        var client = new ServerClient { UserId = auth.UserID };
        await client.ConnectAsync(server, auth.Session);
        client.Player = await client.AskAsync("account-login", new C2S_Login(), S2C_Login.Parser);
        return client;
    }

    public static Task<byte[]> AuthAsync(ServerDoor server, string device) =>
        PostAsync(server, "/account/auth", new C2S_Auth { Token = Token(server, device) });

    public static Task<byte[]> PostAsync(ServerDoor server, string path, IMessage request) =>
        PostAsync(server, path, request.ToByteArray());

    /// <summary>
    /// The HTTP status is not looked at, so the body of a failed request comes back like any other.
    /// </summary>
    public static async Task<byte[]> PostAsync(ServerDoor server, string path, byte[] request)
    {
        using var body = new ByteArrayContent(request);
        using var reply = await Http.PostAsync($"http://{server.Address}{path}", body, TestContext.Current.CancellationToken);
        return await reply.Content.ReadAsByteArrayAsync(TestContext.Current.CancellationToken);
    }

    public Task ConnectAsync(ServerDoor server, string session) => mSocket.ConnectAsync(
        new Uri($"ws://{server.Address}/ws?userid={UserId}&session={session}&type=octet"), TestContext.Current.CancellationToken);

    /// <summary>
    /// The whole frame is parsed as T, header included: the answer's own fields lie beside those of
    /// WSCommonRes in one message, and protobuf passes over fields that a type does not know.
    /// </summary>
    public async Task<T> AskAsync<T>(string key, IMessage request, MessageParser<T> parser) where T : IMessage<T>
    {
        var (error, bytes) = await SendAsync(key, request);
        Assert.Null(error);
        return parser.ParseFrom(bytes);
    }

    /// <summary>A command of the developers' console with its numbers.</summary>
    public static C2S_GMCmd Command(string name, params int[] numbers) =>
        new() { Cmd = name, Params = { numbers.Select(number => new Param { I = number }) } };

    public Task CommandAsync(string name, params int[] numbers) =>
        AskAsync("logic-gm_cmd", Command(name, numbers), S2C_GMCmd.Parser);

    /// <summary>
    /// Gives 0 when the answer carries no error.
    /// </summary>
    public async Task<int> RefusalAsync(string key, IMessage request) =>
        (await SendAsync(key, request)).Error?.Errcode ?? 0;

    public async Task<(CommonRes? Error, byte[] Bytes)> SendAsync(string key, IMessage request)
    {
        // "logic-gm_cmd" becomes module "logic" and sub "gm_cmd".
        var parts = key.Split('-');
        var header = new HeaderParseWrapper { WsHeader = new WSHeader { Module = parts[0], Sub = parts[1] } };
        // Protobuf messages written one after the other read as a single message with the fields
        // of both, so header and request need no separator.
        await SendAsync([.. header.ToByteArray(), .. request.ToByteArray()]);
        // The first frame with the key of the request is taken as its answer. Frames with other
        // keys are kept in Pushes in the order they came, and a closed connection ends the wait
        // with an exception.
        while (await ReceiveAsync() is { } frame)
        {
            var reply = WSCommonRes.Parser.ParseFrom(frame);
            var came = $"{reply.WsHeader.Module}-{reply.WsHeader.Sub}";
            if (came == key) return (reply.Common, frame);
            Pushes.Add((came, frame));
        }
        throw new InvalidOperationException($"Closed instead of answering {key}: {CloseReason}");
    }

    public Task SendAsync(byte[] frame) =>
        mSocket.SendAsync(frame, WebSocketMessageType.Binary, true, TestContext.Current.CancellationToken);

    // Null when the server has closed the connection.
    public async Task<byte[]?> ReceiveAsync()
    {
        // A message may come in several pieces of at most 4096 bytes, so one of 10000 bytes takes
        // at least three reads. They are joined until EndOfMessage.
        using var frame = new MemoryStream();
        var buffer = new byte[4096];
        while (true)
        {
            var part = await mSocket.ReceiveAsync(buffer, TestContext.Current.CancellationToken);
            if (part.MessageType == WebSocketMessageType.Close) return null;
            frame.Write(buffer, 0, part.Count);
            if (part.EndOfMessage) return frame.ToArray();
        }
    }

    public void Dispose() => mSocket.Dispose();

    /// <summary>
    /// The token is a small JSON text, encrypted with the server's public key and written as
    /// Base64. The device name goes in unescaped, so it must hold no quotes or backslashes, and RSA
    /// limits how long the text can be.
    /// </summary>
    static string Token(ServerDoor server, string device)
    {
        using var key = RSA.Create();
        key.FromXmlString(server.PublicKeyXml);
        return Convert.ToBase64String(key.Encrypt(Encoding.UTF8.GetBytes(
            $$"""{"cId":"{{device}}","cha":"store","dt":1900000000000}"""), RSAEncryptionPadding.Pkcs1));
    }
}
