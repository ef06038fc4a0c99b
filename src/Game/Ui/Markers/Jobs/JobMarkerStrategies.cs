namespace Hollowmere.Ui;

/// <summary>One state of a job's card. It names a look of the card's template and fills in what that shows.</summary>
public abstract class BaseJobMarkerStrategy
{
    public BaseJobMarkerData Data { get; init; } = null!;
    public PresentationContext Context { get; init; } = null!;

    /// <summary>When the state ends by itself. The time is in the past if the state waits for the player.</summary>
    public DateTime EndsAt { get; protected set; }

    public virtual bool WantsAttention => false;

    /// <summary>The urgency of this state, regardless of the goods in the warehouse.</summary>
    public abstract JobUrgency Urgency { get; }

    /// <summary>Shows the state. It is called again when the job has changed.</summary>
    public void Init(IJob job)
    {
        Disable();
        Show(job);
    }

    /// <summary>Undoes the changes that setting another look would not undo.</summary>
    public virtual void Disable()
    {
        EndsAt = DateTime.MinValue;
        Data.JobCountdown.Stop();
        Data.Label.Stop();
        Data.Label.SetText("");
    }

    /// <summary>Called when the card has been folded or opened a little, or shows something else.</summary>
    public virtual void OnFolded() => Data.Label.SetActive(!Data.Label.IsEmpty);

    protected abstract void Show(IJob job);

    protected void SetLook(string look, string status = "")
    {
        Data.States.CheckAndSetState(look);
        Data.StatusText.Value = status;
    }

    protected void CountDown(DateTime end)
    {
        Data.JobCountdown.Init(end, "");
        Data.Label.Init(end, "");
        EndsAt = end;
    }

    /// <summary>Shows on the folded card, too, how far the job is. An order is delivered all at once.</summary>
    protected void ShowProgress() => Data.Label.SetText((Data as JobMarkerData)?.MainText.Value ?? "");
}

/// <summary>Nothing can be done yet: the card is grey and has no speech bubble.</summary>
public abstract class LockedJobMarkerStrategy : BaseJobMarkerStrategy
{
    public override JobUrgency Urgency => JobUrgency.Closed;

    public override void Disable()
    {
        base.Disable();
        foreach (var image in Data.GrayscaleImages) image.Effect = UiLook.Plain;
    }

    protected override void Show(IJob job)
    {
        Data.BubbleImage.SetActive(false);
        foreach (var image in Data.GrayscaleImages) image.Effect = UiLook.Gray;
    }
}

public sealed class TimeLockedStrategy : LockedJobMarkerStrategy
{
    protected override void Show(IJob job)
    {
        base.Show(job);
        SetLook("TimeLocked");
        CountDown(job.UnlocksAt);
    }
}

public sealed class LevelLockedStrategy : LockedJobMarkerStrategy
{
    protected override void Show(IJob job)
    {
        base.Show(job);
        int level = job is JobContractData order ? order.Contract.LevelFrom : ((JobData)job).Article.LevelFrom;
        SetLook("LevelLocked", "GUI078".Translate(level));
    }
}

/// <summary>The job has a bonus whose time has yet to be started.</summary>
public sealed class InactiveStrategy : BaseJobMarkerStrategy
{
    public override bool WantsAttention => true;
    public override JobUrgency Urgency => JobUrgency.Ready;

    protected override void Show(IJob job) => SetLook("Inactive", "GUI656".Translate());
}

public sealed class NewStrategy : BaseJobMarkerStrategy
{
    bool _isPlaceNew;

    public override bool WantsAttention => true;
    public override JobUrgency Urgency => JobUrgency.Lacking;

    protected override void Show(IJob job)
    {
        SetLook("New");
        _isPlaceNew = job is JobData one && one.IsFirstInLine(Context.GameModel);
        ShowProgress();
    }

    /// <summary>
    /// For the first job of a place, the card tells that the place is new, and not only the job. On a folded card, the customer's face
    /// would cover this text.
    /// </summary>
    public override void OnFolded()
    {
        base.OnFolded();
        Data.NewText.Value = (_isPlaceNew && Data.Fold.IsWide ? "marker.new_place" : "GUI012").Translate();
    }
}

public sealed class CollectableStrategy : BaseJobMarkerStrategy
{
    public override bool WantsAttention => true;
    public override JobUrgency Urgency => JobUrgency.Done;

    /// <summary>
    /// Names the next step: a guild's job is only finished, since its reward may go to others; an order first has to be delivered.
    /// </summary>
    protected override void Show(IJob job) => SetLook("Collectable", (job switch
    {
        { ContentCategoryId: ContentCategory.Guild } => "GLD195",
        JobContractData { ReservedUntil: null } => "GUI201",
        _ => "GUI004",
    }).Translate());
}

/// <summary>The job is in progress. The card shows how far it is, or how long it still takes.</summary>
public sealed class StandardStrategy : BaseJobMarkerStrategy
{
    bool _isServed;

    public override JobUrgency Urgency =>
        _isServed ? JobUrgency.Served : EndsAt > Context.ServerTime ? JobUrgency.Timed : JobUrgency.Lacking;

    public override void Disable()
    {
        base.Disable();
        (Data as JobMarkerData)?.BonusPanel.SetActive(false);
        (Data as JobContractMarkerData)?.SliderCountdown.SetActive(false);
    }

    protected override void Show(IJob job)
    {
        if (job is JobData delivery && Data is JobMarkerData parts) Show(delivery, parts);
        else if (job is JobContractData order && Data is JobContractMarkerData orderParts) Show(order, orderParts);
    }

    void Show(JobData job, JobMarkerData parts)
    {
        _isServed = job.IsFinished();
        SetLook(_isServed ? "Waiting" : "Standard");
        if (_isServed) CountDown(job.CollectableFrom);
        else if (job.Bonus is { } bonus && bonus.ExpiresAt > Context.ServerTime)
        {
            parts.BonusPanel.SetActive(true);
            parts.BonusCountdown.Init(bonus.ExpiresAt, "");
            EndsAt = bonus.ExpiresAt;
        }
        else ShowProgress();
    }

    void Show(JobContractData order, JobContractMarkerData parts)
    {
        var until = order.ReservedUntil ?? DateTime.MinValue;
        _isServed = until > Context.ServerTime;
        SetLook(_isServed ? "Waiting" : "Standard");
        if (!_isServed) return;
        CountDown(until);
        parts.SliderCountdown.SetActive(true);
        parts.SliderCountdown.Init((float)order.ReservationDuration.TotalSeconds, until);
    }
}
