namespace Hollowmere.Server;

/// <summary>The player chooses the company's name, within decency.</summary>
sealed class Names : Life
{
    const int Longest = 20;

    /// <summary>Letters by the book, of which nobody sees anything.</summary>
    const string Invisible = "\u115F\u1160\u3164\uFFA0";

    public Names()
    {
        Asked<PlayerChangeNameInput>((player, question) =>
        {
            string name = question.PlayerName?.Trim() ?? "";
            if (name.Length > Longest || name.Any(char.IsControl) || !name.Any(IsSeen) || Profanity.IsIn(player.Model, name))
                return Refusal.BadName;
            player.Send(new UpdateNameData { PlayerName = name });
            return Refusal.None;
        });
    }

    static bool IsSeen(char letter) => char.IsLetterOrDigit(letter) && !Invisible.Contains(letter);
}
