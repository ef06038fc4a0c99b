/*
 * Sends the next ship and its contract once the dock is empty or its ship has left. Replenish
 * follows the ship rows from the current ship to its successor, and ContractRows draws what that
 * ship asks for.
 */
namespace Hollowmere.Server;

/// <summary>Ships call one after the other. When one has left, the next is on its way.</summary>
sealed class NextShip(GameServer server) : Life
{
    readonly ContractRows _rows = new(server);
    readonly IReadOnlyList<ShipRow> _ships = server.Content.Get<ShipRow>();

    public override void Replenish(Player player)
    {
        var dock = player.Model.Get<ShipModel>();
        int level = player.Model.Get<PlayerModel>().Level, current = dock.Export().DefinitionId;
        if (level < dock.LevelFrom || (current != 0 && dock.Current()?.IsAway() == false)) return;
        // A current id without a row, as for an empty dock, starts with the first row and no
        // pause.
        var (next, pause) = _ships.FirstOrDefault(ship => ship.Id == current) is { } left ? (left.NextId, left.Pause) : (_ships[0].Id, 0);
        var slot = server.Definitions.Get<ShipDefinition>(next).ContractId;
        // Without a fitting contract nothing is sent, so the dock stays as it is and the next call
        // tries again.
        if (_rows.Draw(player, slot, level) is not { } contract) return;
        player.Send(new ShipLoopChangedData { DefinitionId = next });
        player.Send(new NewContractReceivedData { Contract = contract.Make(slot, player.Time.AddSeconds(pause)) });
    }

    [Table("server_ship")]
    sealed class ShipRow
    {
        [Column("ship_id")] public int Id { get; set; }
        [Column("next_id")] public int NextId { get; set; }

        /// <summary>Seconds until the next ship is here.</summary>
        [Column("pause")] public int Pause { get; set; }
    }
}
