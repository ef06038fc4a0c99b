using Hollowmere.Models.Factories;
using Hollowmere.Models.Player;

namespace Hollowmere.Ui;

/// <summary>To the regions.</summary>
public sealed class RegionSelectButton : FeatureHudButton
{
    protected override void OnClick()
    {
        if (Context.Popups.Has(PopupIds.RegionSelect)) Context.Popups.Open(new RegionSelectParameters());
        else if (Context.GetModel<IPlayerModel>().Region is { } region) Context.ScreenNavigator.NavigateToRegion(region);
    }
}

/// <summary>To all jobs.</summary>
public sealed class JobListHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.JobList;
    protected override void OnClick() => Context.Popups.Open(new JobListParameters());
}

/// <summary>To the trains of the player's region.</summary>
public sealed class DepotHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.Depot;
    protected override void OnClick() => Context.Popups.Open(new DepotPopupParameters(Context.GetModel<IPlayerModel>().Region?.Ordering ?? 0), ComeBack());
}

/// <summary>To the factory that the player can take over now, to the first that waits for him, else to his newest.</summary>
public sealed class FactoryHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.Factory;
    protected override bool HasContent => base.HasContent && (Factories.Count > 0 || Next != null);

    IFactoryModel Factories => Context.GetModel<IFactoryModel>();
    FactoryDefinition? Next => Factories.GetNextFactory() is { } next && next.LevelFrom <= Context.GetModel<IPlayerModel>().Level ? next : null;

    protected override void OnClick()
    {
        var (factories, now) = (Factories.GetFactories(), Context.ServerTime);
        Context.ScreenNavigator.ToFactory(Next?.Id ?? (factories.FirstOrDefault(factory => factory.GetFinishedProductsCount(now) > 0) ?? factories[^1]).Id, 0);
    }
}

public sealed class WarehouseHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.Warehouse;
    protected override void OnClick() => Context.Popups.Open(new WarehouseParameters(WarehouseTabs.Materials));
}

public sealed class SettingsHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.Settings;
    protected override void OnClick() => Context.Popups.Open(new SettingsParameters(SettingsTabs.Settings));
}
