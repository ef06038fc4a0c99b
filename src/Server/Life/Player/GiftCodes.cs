namespace Hollowmere.Server;

/// <summary>Gives a gift for each code that the player types or that came with a link, once. A player who guesses is slowed down.</summary>
sealed class GiftCodes : Life
{
    const int WrongCodesAMinute = 5, CodeGift = 22001;
    const string Wrong = "wrong codes", Calm = "no wrong code since";

    readonly Dictionary<string, CodeRow> _codes;

    public GiftCodes(GameServer server)
    {
        _codes = server.Content.Get<CodeRow>().ToDictionary(row => row.Code);
        Handle<RedeemGiftCodeInput>((player, question) => Redeem(player, question.Code, CodeGift));
        // The game keeps the code of a link until it is told that the code was redeemed or is of no use.
        Handle<RedeemReengagementCodeInput>((player, question) =>
            Redeem(player, question.Code, GiftCategory.Reengagement, question.Code) switch
            {
                Refusal.UnknownCode or Refusal.UsedCode => Refusal.ExpiredCode,
                var answer => answer,
            });
    }

    Refusal Redeem(Player player, string? text, int gift, string? id = null)
    {
        if (player.Notes.IsDue(Calm)) player.Notes[Wrong] = 0;
        if (player.Notes[Wrong] >= WrongCodesAMinute) return Refusal.TooManyCodes;
        if (!_codes.TryGetValue(text?.Trim().ToUpperInvariant() ?? "", out var code)) return Miss(player);
        if (player.Notes[$"code {code.Code}"] != 0) return Refusal.UsedCode;
        player.Notes[$"code {code.Code}"] = 1;
        player.Send(Grants.Wrap(player, code.Reward, id ?? code.Code, gift));
        return Refusal.None;
    }

    static Refusal Miss(Player player)
    {
        player.Notes[Wrong]++;
        player.Notes.Postpone(Calm, player.Time.AddMinutes(1));
        return Refusal.UnknownCode;
    }

    [Table("server_code")]
    sealed class CodeRow : DefinitionBase
    {
        [Column("code")] public string Code { get; set; } = "";
        [Column("reward")] public string RewardRaw { get; set; } = "";

        public Reward Reward => Parser.DeserializeObject<Reward>(RewardRaw);
    }
}
