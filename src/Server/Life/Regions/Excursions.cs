namespace Hollowmere.Server;

/// <summary>Some destinations are only open on some days. The game is told the next ones beforehand, and opens them on time.</summary>
sealed class Excursions(GameServer server) : Life
{
    readonly LiveCalendar _calendar = new(server, LiveCalendar.Destination);

    public override void Begin(Player player, InitialData records)
    {
        var held = records.GetOrAdd<DestinationsSessionData>("destinations");
        foreach (var days in _calendar.Rows.Select(row => row.Upcoming(player.Time, delay: default)))
        {
            var place = held.Destinations.Find(one => one.DefinitionId == days.DefinitionId);
            if (place is null) held.Destinations.Add(place = New(days.DefinitionId));
            (place.UnlocksAt, place.ExpiresAt) = (days.Activity.StartsAt, days.Activity.EndsAt);
        }
    }

    DestinationSessionData New(int id)
    {
        var definition = server.Definitions.Get<DestinationDefinition>(id);
        return new() { DefinitionId = id, LocationId = definition.LocationId, Level = 1, TrainLimitCount = definition.TrainLimit };
    }
}
