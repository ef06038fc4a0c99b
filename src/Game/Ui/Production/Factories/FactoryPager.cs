namespace Hollowmere.Ui;

/// <summary>Leads from one of the player's factories to the next.</summary>
public sealed class FactoryPager : Pager<FactoryData>
{
    [Wire] Text _placeText = null!;

    public void Init(FactoryData factory)
    {
        var factories = Context.OpenFactories().OrderBy(static one => one.Id).ToList();
        Init(factories, factory);
        _placeText.Value = "pager.place".Translate(factories.IndexOf(factory) + 1, factories.Count);
        this.SetActive(factories.Count > 1);
    }

    protected override void Select(int index)
    {
        base.Select(index);
        if (Context.Popups.Get<FactoryPopup>() is { } popup && Selection != null)
            Context.Popups.Update(popup.InstanceId, new FactoryParameters(Selection.Id, AddToHistory: false));
    }
}
