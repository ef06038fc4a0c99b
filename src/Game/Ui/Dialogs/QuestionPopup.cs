namespace Hollowmere.Ui;

/// <summary>
/// Asks the player before something happens. If that can no longer happen as it is shown, the popup says so and closes, and an answer that
/// comes too late does nothing.
/// </summary>
public abstract class QuestionPopup<TData> : MerrowPopup<TData>
{
    /// <summary>Whether the subject of the question still exists, and at the price that is shown.</summary>
    protected abstract bool IsStillValid { get; }

    protected override void OnUpdate()
    {
        if (State is PopupState.Opening or PopupState.Open) CloseIfOver();
    }

    /// <summary>Closes the popup if the question no longer holds. To be called before each answer.</summary>
    protected bool CloseIfOver()
    {
        if (IsStillValid) return false;
        Context.Notifications.ExplainClosing("confirm.over");
        CloseAlone();
        return true;
    }
}
