namespace Hollowmere.Models.Logistics;

public static class TrackCommon
{
    /// <summary>Starts the next run with the trains that are on the track, unless one is under way or waits to be collected.</summary>
    public static bool TryDispatch(TrackData track, GameModelContext context)
    {
        if (track.CollectableFrom > context.ServerTime || track.Amount != 0) return false;
        CalculatePower(track, context, out int power, out int trainCount, out _);
        if (power == 0 || trainCount == 0) return false;
        decimal multiplier = ArticleUtils.GetMultiplier(context, track.Definition.ArticleId);
        track.Dispatch(trainCount, (power * multiplier).CeilToInt(), context.ServerTime);
        return true;
    }

    /// <summary>The power of all trains on the track together, with their boosts.</summary>
    public static void CalculatePower(TrackData track, IGameModelContext context, out int amount, out int trainCount, out bool isBoosted)
    {
        (amount, trainCount, isBoosted) = (0, 0, false);
        var trains = context.GetReadOnly<ITrainModel>();
        foreach (var (_, trainId) in track.Slots)
        {
            if (trains.GetById(trainId) is not { } train) continue;
            int boosted = trains.StatCalculator.GetBoostedPower(train);
            amount += boosted;
            trainCount++;
            isBoosted |= boosted != trains.StatCalculator.GetPower(train);
        }
    }
}
