namespace Hollowmere.Server;

/// <summary>Lets the player choose the company's name, unless it is too long, invisible or offensive.</summary>
sealed class Names : Life
{
    const int Longest = 20;

    /// <summary>Characters that Unicode counts as letters, but that cannot be seen.</summary>
    const string Invisible = "\u115F\u1160\u3164\uFFA0";

    public Names()
    {
        Handle<PlayerChangeNameInput>((player, question) =>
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
