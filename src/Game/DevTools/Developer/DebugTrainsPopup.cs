namespace Hollowmere.DevTools;

[PopupData(PopupIds.DebugTrains)]
public readonly record struct DebugTrainsParameters(Action? OnClose);

/// <summary>Puts any engine of the tables on the turntable, whether the player has it or not.</summary>
public sealed class DebugTrainsPopup : MerrowPopup<DebugTrainsParameters>
{
    [Wire] TextField _searchInput = null!;
    [Wire] UiRect _buttonsParent = null!;
    [Wire] ButtonBehaviour _buttonPrefab = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        _searchInput.SetOnChangedListener(Search);
        Search(_searchInput.Value);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }

    /// <summary>By id or name.</summary>
    void Search(string term)
    {
        Context.Pool.ReturnChildren(_buttonPrefab, _buttonsParent);
        foreach (var train in Context.Definitions.Get<TrainDefinition>()!)
        {
            string name = $"{train.Id} {train.NameLocaKey.Translate()}";
            if (name.Contains(term, StringComparison.OrdinalIgnoreCase))
                Context.Pool.Retrieve(_buttonPrefab, _buttonsParent)!
                    .Init(() => Context.GetManager<TurntablePresenter>()!.ShowTrain(train)).SetContent(name);
        }
    }
}
