using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Hollowmere.Server;

/// <summary>Runs what the player has done, saves it and answers, in one transaction. A repeated request gets the same answer.</summary>
static class CommandRequests
{
    /// <summary>The code of a command that broke off, and may have done half of its work.</summary>
    const int Failed = -2;
    const int KeptRefusals = 50;

    /// <summary>In characters. The game's commands are far shorter; longer ones must not fill the disk.</summary>
    const int LongestRefusal = 100_000;

    static readonly TimeSpan MostAhead = TimeSpan.FromSeconds(5);

    public static Answer Batch(Request request, Session session)
    {
        if (request.Data<CommandCollection>() is not { Commands: not null } batch || batch.Commands.Contains(null!)) return Unreadable();
        return Once(request, session, $"batch {batch.Id}", () =>
            batch.Id == session.LastBatch + 1 ? Run(request.Server, session, batch) : null);
    }

    public static Answer Single(Request request, Session session)
    {
        if (request.Data<CommandData>() is not { } command || request.Id == "") return Unreadable();
        return Once(request, session, request.Id, () => CommandNames.Questions.ContainsKey(command.Command ?? "")
            ? Ask(request.Server.Players[session.Player], command)
            : Run(request.Server, session, new(session.LastBatch, false) { Commands = [command] }));
    }

    /// <summary>Runs a request. One that is repeated because its answer was lost is not run twice.</summary>
    public static Answer Once(Request request, Session session, string key, Func<Answer?> run)
    {
        var (server, hash) = (request.Server, Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(request.Body))));
        try
        {
            return server.Players.Change(session.Player, () =>
            {
                var known = server.Save.First<StoredAnswer>("SELECT * FROM answer WHERE session = ? AND request = ?", session.Hash, key);
                if (known is not null && known.Commands == hash) return known.Again();
                if (known is not null || run() is not { } answer) return Answer.Refuse(Refusal.WrongBatch);
                server.Save.Execute("INSERT INTO answer (session, request, commands, code, json) VALUES (?, ?, ?, ?, ?)",
                    session.Hash, key, hash, answer.Error.Code, answer.Data?.ToString());
                return answer;
            });
        }
        catch (Exception fault) when (server.IsOwnFault(fault))
        {
            Log.Logger.Write(fault, key);
            return Answer.Refuse(Refusal.ModelsHaveParted);
        }
    }

    static Answer Run(GameServer server, Session session, CommandCollection batch)
    {
        var player = server.Players[session.Player];
        server.Save.Execute("UPDATE session SET last_batch = ? WHERE hash = ?", batch.Id, session.Hash);
        foreach (var command in batch.Commands)
        {
            Advance(player, command);
            int code = Run(player, command);
            if (code != 0) return Refuse(server, player, batch, command, code);
        }
        player.Replenish();
        player.Keep();
        return Answer.Ok(new JRaw($$"""{"Id":{{batch.Id}},"Commands":{{player.TakeAnswers()}}}"""));
    }

    /// <summary>
    /// Moves the player's time to when the game ran the command, but not on to the present: the game may have run other commands in between
    /// that are still on their way.
    /// </summary>
    static void Advance(Player player, CommandData command)
    {
        var latest = player.Server.Clock.Now + MostAhead;
        player.Advance(command.Time < latest ? command.Time : latest);
    }

    static int Run(Player player, CommandData command)
    {
        try
        {
            return player.Run(command);
        }
        catch (Exception error)
        {
            Log.Logger.Write(error, command.Command);
            return Failed;
        }
    }

    /// <summary>
    /// Refuses a batch because the game's models no longer agree with the server's. The game starts again on fresh data. The whole batch is
    /// stored with the models as they were before it, which is enough to reproduce the problem.
    /// </summary>
    static Answer Refuse(GameServer server, Player player, CommandCollection batch, CommandData command, int code)
    {
        Log.Error($"Refused with code {code}; see the table 'refused' of the save.", command.Command);
        server.Save.Execute("INSERT INTO refused (player, time, command, code, models, batch) VALUES (?, ?, ?, ?, ?, ?)",
            player.Id, player.Time.ToUnix(), Brief(command), code, player.Records(), Brief(batch));
        server.Save.Execute("DELETE FROM refused WHERE id <= ?", server.Save.LastId - KeptRefusals);
        // A batch that is a transaction, or has failed with an exception, is undone: the save still has the player as before the batch.
        if (batch.Transactional || code == Failed) server.Players.Forget(player.Id);
        else
        {
            player.Replenish();
            player.TakeAnswers();                                        // not sent, since the game will load all models when it restarts
            player.Keep();
        }
        return Answer.Refuse(Refusal.ModelsHaveParted);
    }

    static string Brief(object refused)
    {
        string all = WireJson.Write(refused);
        return all[..Math.Min(all.Length, LongestRefusal)];
    }

    /// <summary>
    /// Runs a command whose answer the game awaits before it changes anything, so the command can be refused without a restart.
    /// </summary>
    static Answer Ask(Player player, CommandData question)
    {
        Advance(player, question);
        if (player.Ask(question) is not Refusal.None and var reason) return Answer.Refuse(reason);
        player.Replenish();
        player.Keep();
        return Answer.Ok(new JRaw($$"""{"Id":0,"Commands":{{player.TakeAnswers()}}}"""));
    }

    static Answer Unreadable() => Answer.Refuse(Refusal.WrongBatch);

    sealed class StoredAnswer
    {
        [Column("commands")] public string Commands { get; set; } = "";
        [Column("code")] public int Code { get; set; }
        [Column("json")] public string? Json { get; set; }

        public Answer Again() => Code == 0 ? Answer.Ok(new JRaw(Json)) : Answer.Refuse((Refusal)Code);
    }
}
