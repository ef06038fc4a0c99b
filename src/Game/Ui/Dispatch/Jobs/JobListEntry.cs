namespace Hollowmere.Ui;

/// <summary>A heading or a card of the job list, as wide as there is room in its line.</summary>
public abstract class JobListEntry : OrvelKestraBehavior<PresentationContext>, IVirtualLayoutDynamicElement<JobListEntryData>
{
    DvlElementSizeChanged<JobListEntryData>? _onSizeChanged;

    public Component Component => this;

    public abstract bool IsHandled(JobListEntryData data);

    /// <summary>The size of this entry in its template.</summary>
    Vector2 OwnSize => field == default ? field = Object.Rect!.SizeDelta : field;

    public Vector2 GetSize(JobListEntryData data) =>
        new(data.Width > 0 ? data.Width : OwnSize.X, MathF.Max(data.Height, OwnSize.Y));

    public void SetSizeChangedCallback(DvlElementSizeChanged<JobListEntryData> callback) => _onSizeChanged = callback;

    public void Init(JobListEntryData data)
    {
        Object.Rect!.SizeDelta = GetSize(data);
        Show(data);
        _onSizeChanged?.Invoke(data, GetSize(data));
    }

    protected abstract void Show(JobListEntryData data);
}
