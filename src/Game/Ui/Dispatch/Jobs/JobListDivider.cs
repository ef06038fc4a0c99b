namespace Hollowmere.Ui;

/// <summary>The heading of a band of the job list, as wide as the band.</summary>
public sealed class JobListDivider : JobListEntry
{
    [Wire] Text _text = null!, _countText = null!;
    [Wire] Image _bar = null!;
    [Wire] Color _readyColor, _jobColor, _contractColor;

    public override bool IsHandled(JobListEntryData data) => data.Divider != null;

    protected override void Show(JobListEntryData data)
    {
        (_text.Value, _countText.Value) = (data.Divider!.NameLocaKey.Translate(), $"{data.Count}");
        _bar.Color = data.IsOverReady ? _readyColor : data.Divider.Category == JobListEntryData.ContractBand ? _contractColor : _jobColor;
    }
}
