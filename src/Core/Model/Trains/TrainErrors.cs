namespace Hollowmere.Models.Trains;

public static class TrainErrors
{
    public const int NotOwned = 2010;
    public const int EnRoute = 2020;
    public const int CannotBeDismantled = 2100;
    public const int DoesNotMeetRequirements = 2200;
    public const int NotFound = 2300;
}

public enum DismantleErrorState { None, EventTrain, LastOfKind, TrainEnRoute, UsedInLogistics }

/// <summary>The reason to show if no train can be sent to a place.</summary>
public enum TrainDispatchError
{
    None,
    TripTargetIsNull,
    TrainSlotsFull,
    NotEnoughArticles,
    NoTrainsToDispatch,
    LimitReachedInDestination,
    TripTargetIsLocked,
    ArticleIsLocked,
    JobProgressFull
}

/// <summary>What a place needs a train for.</summary>
public enum TrainPurpose { None, Cargo, People, Job, Event }
