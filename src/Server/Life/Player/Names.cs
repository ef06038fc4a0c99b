using Definitions.Game;

namespace Hollowmere.Server;

/// <summary>The player chooses the company's name, within decency.</summary>
sealed class Names : Life
{
    const int Longest = 20;

    public Names(GameServer server)
    {
        var blacklist = server.Definitions.Get<ProfanityDefinition>()!.ConvertAll(row => row.Word);
        Asked<PlayerChangeNameInput>((player, question) =>
        {
            string name = question.PlayerName?.Trim() ?? "";
            if (name.Length is 0 or > Longest || name.Any(char.IsControl) || Words(name).Intersect(blacklist).Any()) return Refusal.BadName;
            player.Send(new UpdateNameData { PlayerName = name });
            return Refusal.None;
        });
    }

    /// <summary>Whole words: "Classic Lines" is no offence.</summary>
    static IEnumerable<string> Words(string name) =>
        new string([.. name.ToLowerInvariant().Select(letter => char.IsLetterOrDigit(letter) ? letter : ' ')]).Split(' ');
}
