namespace Hollowmere.Server;

/// <summary>Codes that the player types bring a gift, each once. Whoever guesses is slowed down.</summary>
sealed class GiftCodes : Life
{
    const int WrongCodesAMinute = 5, CodeGift = 22001;
    const string Wrong = "wrong codes", Calm = "no wrong code since";

    public GiftCodes(GameServer server)
    {
        var codes = server.Content.Get<CodeRow>().ToDictionary(row => row.Code);
        Asked<RedeemReengagementCodeInput>((_, _) => Refusal.ExpiredCode);
        Asked<RedeemGiftCodeInput>((player, question) =>
        {
            if (player.Notes.IsDue(Calm)) player.Notes[Wrong] = 0;
            if (player.Notes[Wrong] >= WrongCodesAMinute
                || !codes.TryGetValue(question.Code?.Trim().ToUpperInvariant() ?? "", out var code)) return Miss(player);
            if (player.Notes[$"code {code.Code}"] != 0) return Refusal.UsedCode;
            player.Notes[$"code {code.Code}"] = 1;
            player.Send(Grants.Wrap(player, code.Reward, code.Code, CodeGift));
            return Refusal.None;
        });
    }

    static Refusal Miss(Player player)
    {
        player.Notes[Wrong]++;
        player.Notes.PutOff(Calm, player.Time.AddMinutes(1));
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
