namespace Hollowmere.World;

/// <summary>Brings one train for each reminder of the partners' offers. It is twice as long while these pay more.</summary>
public sealed class OfferWallTrainSpawner : PromoTrainSpawner
{
    DateTime? _reminded;

    public override ConvoyData? SpawnTrain(PlayerTrainsManager station)
    {
        var (wall, due) = (Context.OfferWall, Context.GetModel<IOfferWallModel>().Reminder?.SpawnsAt);
        if (due == null || due == _reminded || due > Context.ServerTime) return null;
        if (!Context.HasFeature(Feature.OfferWall) || !wall.IsAvailable(wall.GetPlacement())) return null;

        var train = Context.GetEngine(Setting(GameSettingKey.TrainId));
        string wagon = TrainWagonSelector.GetWagonAsset(Setting(GameSettingKey.WagonId), Context);
        int length = Setting(GameSettingKey.WagonCount) * (wall.Promotion == null ? 1 : 2);
        var convoy = station.BringGuest(train.ConvoyOf([.. Enumerable.Repeat(wagon, length)], Transform), ConvoyInteraction.OfferWallPromo);
        if (convoy != null) _reminded = due;
        return convoy?.WithInteraction(ConvoyInteraction.OfferWallPromo);
    }

    int Setting(string name) => Context.Definitions.GetSetting("offer_wall", name).Get(1);
}

sealed class OfferWallPromoInteractionHandler : PromoInteractionHandler
{
    protected override void CreateMarker(Action onClick) => Context.Markers.Create<OfferWallMarker>(Convoy.MarkerParent!)
        ?.Init(Context.OfferWall.Promotion?.Multiplier.ToString("#.#", CultureInfo.InvariantCulture), onClick);

    protected override void OpenOffer()
    {
        Context.ProcessCommand(new PresentOfferWallReminderInput());
        Context.Popups.Open(new OfferWallParameters());
    }
}
