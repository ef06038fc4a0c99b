namespace Hollowmere.Ui;

/// <summary>Names a band of the job list, and is as wide as that.</summary>
public sealed class JobListDivider : OrvelKestraBehavior<PresentationContext>, IVirtualLayoutDynamicElement<JobListEntryData>
{
    [Wire] Text _text = null!, _countText = null!;
    [Wire] Image _bar = null!;
    [Wire] Color _readyColor, _jobColor, _contractColor;

    DvlElementSizeChanged<JobListEntryData>? _onSizeChanged;

    public Component Component => this;

    public bool IsHandled(JobListEntryData data) => data.Divider != null;
    public Vector2 GetSize(JobListEntryData data) => Object.Rect!.SizeDelta with { X = data.Width };
    public void SetSizeChangedCallback(DvlElementSizeChanged<JobListEntryData> callback) => _onSizeChanged = callback;

    public void Init(JobListEntryData data)
    {
        (_text.Value, _countText.Value) = (data.Divider!.NameLocaKey.Translate(), $"{data.Count}");
        _bar.Color = data.IsOverReady ? _readyColor : data.Divider.Category == JobListEntryData.ContractBand ? _contractColor : _jobColor;
        Object.Rect!.SizeDelta = GetSize(data);
        _onSizeChanged?.Invoke(data, GetSize(data));
    }
}
