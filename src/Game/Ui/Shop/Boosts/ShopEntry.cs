namespace Hollowmere.Ui;

/// <summary>An entry in the list of the boost shop: a heading or an offer.</summary>
public readonly record struct ShopEntryData
{
    public DividerDefinition? Divider { get; private init; }
    public IOffer? Offer { get; private init; }

    public bool IsValid => Divider != null || Offer != null;

    public static ShopEntryData FromDivider(DividerDefinition divider) => new() { Divider = divider };
    public static ShopEntryData FromOffer(IOffer offer) => new() { Offer = offer };

    public int GetPriority() => Divider?.PriorityThreshold ?? Offer?.Priority ?? 0;
}

/// <summary>Orders the entries: those with a higher priority come first.</summary>
public sealed class ShopEntryComparer : IComparer<ShopEntryData>
{
    public static readonly ShopEntryComparer Comparer = new();

    public int Compare(ShopEntryData lhs, ShopEntryData rhs) => rhs.GetPriority().CompareTo(lhs.GetPriority());
}

public abstract class ShopEntry : OrvelKestraBehavior<PresentationContext>, IVirtualLayoutElement<ShopEntryData>
{
    public Component Component => this;

    public abstract void Init(ShopEntryData data);
    public abstract bool IsHandled(ShopEntryData data);
}

/// <summary>A heading among the offers.</summary>
public sealed class BoostOfferDivider : ShopEntry
{
    [Wire] Text _text = null!;

    public override void Init(ShopEntryData data) => _text.Value = data.Divider!.NameLocaKey.Translate();
    public override bool IsHandled(ShopEntryData data) => data.Divider != null;
}

/// <summary>A boost that is for sale.</summary>
public sealed class BoostOfferView : ShopEntry, IPoolable
{
    [Wire] ShopOfferView _offerView = null!;

    public override void Init(ShopEntryData data) => _offerView.Init(data.Offer!, ShopId.Empty);
    public override bool IsHandled(ShopEntryData data) => data.Offer != null;

    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => _offerView.OnReturnToPool();
}
