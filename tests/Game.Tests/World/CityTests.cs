using Hollowmere.Models;
using Hollowmere.Models.City;
using Hollowmere.World;

namespace Hollowmere.GameTests;

/// <summary>The city at the station shows what the model has.</summary>
[Collection("game")]
public sealed class CityTests
{
    const int Cottage = 1, Building = 77;

    [Fact]
    public void A_building_is_planned_built_moved_and_stored()
    {
        using var game = new RunningGame();
        game.Start();
        var (city, panel) = (game.Context.City, game.Context.City.WorldHandler);
        Assert.True(city.TryGetEmptyParcel(out int first));
        Assert.Equal([true, false, false], new[] { first, 3, 5 }.Select(city.IsEmpty));    // the player's, for sale, of a later wave

        panel.PlaceBuilding(Cottage, buildingLevel: 1, rotation: 0);
        game.Until(() => Shown().Count == 1);
        Spawn(game, first);
        game.Until(() => city.ActiveBehaviour!.GetCityBuildingBehaviourByInstanceId(Building) != null && Shown().Count == 1);
        Assert.False(city.IsEmpty(first));

        Assert.True(city.TryGetEmptyParcel(out int second));
        game.Until(() => !Shown()[0].IsPlayingAnyAnimation);
        panel.MoveBuilding(Building, second);
        game.Until(() => !Shown()[0].IsPlayingAnyAnimation);
        Assert.Equal(city.ActiveBehaviour!.GetParcelTransform(second)!.Position, Shown()[0].Transform.Position);
        Assert.True(city.IsEmpty(first));

        game.Context.ProcessCommand(new MoveBuildingToStashData(Building));
        game.Until(() => Shown().Count == 0);
    }

    static List<CityBuildingBehaviour> Shown()
    {
        var found = new List<CityBuildingBehaviour>();
        Scenes.GetAll(found);
        return found;
    }

    static void Spawn(
        RunningGame game,
        int parcel) => game.Application.GetContext<GameModelContext>().CommandsExecutor.Process(new CityLoopBuildingSpawnData
    {
        CityBuilding = new() { InstanceId = Building, DefinitionId = Cottage, ParcelNumber = parcel, Level = 1 },
    }, null);
}
