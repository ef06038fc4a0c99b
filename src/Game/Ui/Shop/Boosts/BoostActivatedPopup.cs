namespace Hollowmere.Ui;

/// <param name="Items">The boosts that have begun.</param>
/// <param name="EventId">The event to which the boosts belong; its boosts are then not shown again.</param>
[PopupData(PopupIds.BoostActivated)]
public sealed record BoostActivatedParameters(IEnumerable<Item>? Items = null, string? EventId = null);

/// <summary>Shows boosts that have just begun. If there are none, the popup closes by itself.</summary>
public sealed class BoostActivatedPopup : MerrowPopup<BoostActivatedParameters>
{
    [Wire] UiRect _content = null!;
    [Wire] BoostPreview _boostPreviewPrefab = null!;
    [Wire] Button _tapToCloseButton = null!;
    [Wire, Plays("Show", Reports = "OnBoostsFinished")] MotionGraph _rivu = null!;

    public override string FaderCategory => "";
    IEnumerable<Item> Items => Parameters.Items ?? [];

    protected override void Init()
    {
        Context.Pool.ReturnChildren(_boostPreviewPrefab, _content);
        foreach (var item in Items) Context.Pool.Retrieve(_boostPreviewPrefab, _content)!.Init(item);
        _tapToCloseButton.SetOnClickListener(static () => { });
        _rivu.Listen("OnBoostsFinished", OnBoostsFinished);
        _rivu.StopAndSendEvent("Show");
        if (Parameters.EventId is { Length: > 0 } eventId) Context.Event.SaveSeenEvent(eventId, StorageKeys.HasSeenEventBoostActivated);
    }

    /// <summary>Lets clicks close the popup only now, so that the click that bought the boost can't close it unseen.</summary>
    void OnBoostsFinished()
    {
        if (!Items.Any()) CloseSelf();
        else _tapToCloseButton.SetOnClickListener(CloseSelf);
    }
}
