namespace Hollowmere.World;

/// <summary>A train with its way and its load, as the world shows it.</summary>
public sealed class WorldTrainData(TrainData train, TrainRoute route, Article cargo)
{
    const int FirstGoods = 19;

    public TrainData Train { get; set; } = train;
    public TrainRoute Route { get; private set; } = route;
    public Article Cargo { get; private set; } = cargo;

    public void SetRoute(TrainRoute route) => Route = route;
    public void SetCargo(Article cargo) => Cargo = cargo;

    public bool IsEmpty() => Cargo.IsEmpty();
    public bool IsWaitingForUnload(DateTime gameTime) => !IsEmpty() && Route.HasArrived(gameTime);

    /// <summary>Articles with an id below <see cref="FirstGoods"/> count as passengers.</summary>
    public TrainPurpose GetPurpose()
    {
        if (Route.DefinitionId == 0) return TrainPurpose.None;
        if (IsEmpty()) return TrainPurpose.Job;
        if (Cargo.Id == Articles.Gift) return TrainPurpose.Event;
        return Cargo.Id < FirstGoods ? TrainPurpose.People : TrainPurpose.Cargo;
    }
}
