/*
 * Carries one player's CloudLine over a web socket from sign-in to close. Serve checks the
 * session, registers the line and runs three loops side by side: Receive passes the game's
 * requests to the line, Send writes out the line's news, and RunHeartbeat drives the simulated
 * players. The first loop to end stops the other two. The loops run outside the model thread, so
 * they reach the model through server.Run; only the line's News is read directly.
 */
using System.Net.WebSockets;
using System.Text;

namespace Hollowmere.Server;

/// <summary>
/// The web socket of a <see cref="CloudLine"/>. While the socket is open, the simulated players around its player keep acting.
/// </summary>
sealed class CloudSocket(GameServer server, Request login, WebSocket socket, CloudLine line, CancellationToken end)
{
    const int LongestRequest = 4096;

    static readonly TimeSpan Pulse = TimeSpan.FromSeconds(1);

    public static async Task Serve(GameServer server, HttpContext context)
    {
        var login = await Request.Read(server, context.Request);
        var session = await server.Run(() => server.Accounts.Find(login.AccessToken, login.PlayerId));
        if (session is null || !context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        var stopping = context.RequestServices.GetRequiredService<IHostApplicationLifetime>().ApplicationStopping;
        using var end = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted, stopping);
        var line = await server.Run(() => server.Lines.AddLast(new CloudLine(CloudRequests.Access(server, session))).Value);
        var carrier = new CloudSocket(server, login, socket, line, end.Token);
        Task[] work = [UntilClosed(carrier.Receive()), UntilClosed(carrier.Send()), UntilClosed(carrier.RunHeartbeat())];
        await Task.WhenAny(work);
        // Cancelling wakes the loops that still wait. All must have ended before the line is
        // removed and the socket disposed. UntilClosed catches their exceptions, so a failed loop
        // does not skip the removal.
        await end.CancelAsync();
        await Task.WhenAll(work);
        await server.Run(() => server.Lines.Remove(line));
    }

    static async Task UntilClosed(Task work)
    {
        try
        {
            await work;
        }
        catch (Exception error)
        {
            // If the game still needs the documents, it connects again.
            if (error is not (OperationCanceledException or WebSocketException)) Log.Logger.Write(error, nameof(CloudSocket));
        }
    }

    async Task Receive()
    {
        byte[] buffer = new byte[LongestRequest];
        // Pieces of a message are joined in the buffer: after 1000 bytes, the next piece is
        // written at offset 1000. A message that fills all 4096 bytes without ending stops the
        // loop, and so the connection. Unreadable JSON is ignored.
        for (int length = 0; length < buffer.Length;)
        {
            var piece = await socket.ReceiveAsync(buffer.AsMemory(length), end);
            if (piece.MessageType == WebSocketMessageType.Close) return;
            length += piece.Count;
            if (!piece.EndOfMessage) continue;
            if (WireJson.Read<CloudListenRequest>(Encoding.UTF8.GetString(buffer, 0, length)) is { } request)
                await server.Run(() => line.Follow(request));
            length = 0;
        }
    }

    async Task Send()
    {
        await foreach (string news in line.News.ReadAllAsync(end))
            await socket.SendAsync(Encoding.UTF8.GetBytes(news), WebSocketMessageType.Text, endOfMessage: true, end);
    }

    async Task RunHeartbeat()
    {
        using var timer = new PeriodicTimer(Pulse);
        // The next tick is awaited only after Live has finished, so runs never overlap. Once the
        // session is gone, Live returns false, which ends this loop and closes the socket.
        while (await timer.WaitForNextTickAsync(end) && await server.Run(() => server.Save.InTransaction(Live))) { }
    }

    /// <summary>Lets the simulated players do what is due by now. Returns false if the session has ended.</summary>
    bool Live()
    {
        if (server.Accounts.Find(login.AccessToken, login.PlayerId) is null) return false;
        server.Companions.Live(line.StorageId);
        return true;
    }
}
