namespace Hollowmere.Ui;

/// <summary>
/// Asks before something happens. It stands only while that can still happen as it is shown: else it says so and closes, and an
/// answer that comes too late does nothing.
/// </summary>
public abstract class QuestionPopup<TData> : MerrowPopup<TData>
{
    /// <summary>What it asks about is still there, and costs what it says.</summary>
    protected abstract bool StillHolds { get; }

    protected override void OnUpdate()
    {
        if (State is PopupState.Opening or PopupState.Open) CloseIfOver();
    }

    /// <summary>Before each answer.</summary>
    protected bool CloseIfOver()
    {
        if (StillHolds) return false;
        Context.Notifications.ShowTranslated("confirm.over");
        CloseAlone();
        return true;
    }
}
