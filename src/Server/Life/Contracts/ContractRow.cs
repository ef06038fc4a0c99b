namespace Hollowmere.Server;

/// <summary>What a contract may ask for and pay.</summary>
[Table("server_contract")]
sealed class ContractRow : DefinitionBase
{
    [Column("contract_list_id")] public int ListId { get; set; }

    /// <summary>0 for any slot of the list that has no rows of its own.</summary>
    [Column("slot")] public int Slot { get; set; }

    [Column("level_from")] public int LevelFrom { get; set; }
    [Column("level_to")] public int LevelTo { get; set; }
    [Column("conditions")] public string Conditions { get; set; } = "";
    [Column("reward")] public string Reward { get; set; } = "";

    /// <summary>Seconds between the end of the previous contract and this one.</summary>
    [Column("cooldown")] public int Cooldown { get; set; }

    [Column("weight")] public int Weight { get; set; }

    public ContractSlotSessionData Make(ContractId slot, DateTime usableFrom) => new()
    {
        ContractListId = slot.ListId,
        Slot = slot.SlotId,
        Conditions = Parser.DeserializeObject<List<Article>>(Conditions)!,
        Reward = Parser.DeserializeObject<Reward>(Reward),
        UsableFrom = usableFrom,
    };
}

/// <summary>Draws contracts that fit the player.</summary>
sealed class ContractRows(GameServer server)
{
    readonly IReadOnlyList<ContractRow> _rows = server.Content.Get<ContractRow>();

    /// <summary>Returns a random contract for a slot. If there is a choice, it is none that the list already holds.</summary>
    public ContractRow? Draw(Player player, ContractId slot, int level)
    {
        List<ContractRow> fitting =
        [
            .. _rows.Where(row =>
                row.ListId == slot.ListId && (row.Slot == 0 || row.Slot == slot.SlotId) && row.LevelFrom <= level && level <= row.LevelTo),
        ];
        if (fitting.Exists(row => row.Slot != 0)) fitting.RemoveAll(row => row.Slot == 0);
        var held = player.Model.Get<ContractModel>().GetContracts(slot.ListId);
        var fresh = fitting.FindAll(row => !held.Exists(other => other.Conditions.SequenceEqual(row.Make(slot, default).Conditions)));
        return Server.Draw.One(player.Chance["contracts"], fresh.Count > 0 ? fresh : fitting, row => row.Weight);
    }
}
