/*
 * Counts the containers that are still unopened and shows one pooled element for each container
 * type, plus the total. Refresh is registered for received containers and rebuilds the whole list
 * from the turntable. Show and Hide only switch visibility.
 */
namespace Hollowmere.Ui;

/// <summary>Shows how many containers of each kind are still to be opened, if there are at least two.</summary>
public sealed class TurntableContainerListBehaviour : RefreshingView
{
    [Wire] UiRect _containersParent = null!;
    [Wire] ContainerElementBehaviour _containerPrefab = null!;
    [Wire] Text _countText = null!;

    /// <summary>
    /// Visibility is decided at this call only; Refresh updates the contents but doesn't hide the
    /// list when the count falls below two.
    /// </summary>
    public void Show() => this.SetActive(Context.Turntable.UnopenedCount >= 2);
    public void Hide() => this.SetActive(false);

    protected override void WhenCreated() => RefreshOn<ContainerEvents.OnContainerReceived>();

    protected override void Refresh()
    {
        var turntable = Context.Turntable;
        _countText.Value = $"{turntable.UnopenedCount}";
        Context.Pool.ReturnChildren(_containerPrefab, _containersParent);
        // Counts from the end of the pending list: with five pending and three unopened, the first
        // two are left out.
        var kinds = turntable.PendingContainers.TakeLast(turntable.UnopenedCount)
            .CountBy(container => Context.Definitions.Get<ContainerDefinition>(container.ContainerId).ContainerType);
        foreach (var (type, count) in kinds.OrderBy(static kind => kind.Key.Priority))
            Context.Pool.Retrieve(_containerPrefab, _containersParent)!.Init(type, count);
    }
}

public sealed class ContainerElementBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _icon = null!;
    [Wire] Text _nameText = null!, _amountText = null!;

    public void Init(ContainerTypeDefinition containerType, int amount)
    {
        Context.Assets.LoadSprite(_icon, containerType);
        _nameText.Value = containerType.NameLocaKey.Translate();
        _amountText.Value = $"×{amount}";
    }
}
