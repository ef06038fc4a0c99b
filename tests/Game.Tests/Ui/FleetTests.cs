namespace Hollowmere.GameTests;

public sealed class FleetTests
{
    const int Halt = 131;

    [Fact]
    public void A_train_that_cannot_be_sped_up_yet_is_followed_from_its_card()
    {
        using var game = new RunningGame();
        game.Start();
        var camera = game.Context.Screens.GetSpecificScreen<StationReworkWorldScreenBehaviour>()!.MainCamera!;
        game.Context.ProcessCommand(new DispatchTrainToDestinationInput(1, Halt));
        game.Play("tap \"Trains\"", "tap \"On the way\"", "gone TrainFleetPopup");
        Assert.True(camera.IsFollowing);
    }
}
