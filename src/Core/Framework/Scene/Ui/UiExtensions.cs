namespace Corvane.Common.Utils;

/// <summary>
/// Replaces all listeners that code has added to a control by a single one, so that views from a pool do not accumulate them. The
/// listeners of its template stay.
/// </summary>
public static class UiExtensions
{
    public static void SetOnChangedListener(this Toggle toggle, Action<bool> onChanged) => Replace(toggle.Changed, onChanged);

    /// <summary>The listener is called after every edit.</summary>
    public static void SetOnChangedListener(this TextField inputField, Action<string> onChanged) => Replace(inputField.Changed, onChanged);

    public static void SetOnSubmittedListener(this TextField inputField, Action<string> onSubmitted) =>
        Replace(inputField.Submitted, onSubmitted);

    /// <summary>The listener is called with the scroll position, from 0 to 1 on both axes.</summary>
    public static void SetOnValueChangedListener(this ScrollView scrollRect, Action<Vector2> onChanged) =>
        Replace(scrollRect.Changed, onChanged);

    internal static void Replace<T>(Signal<T> signal, Action<T> listener)
    {
        signal.Clear();
        signal.Add(listener);
    }
}

public static partial class GameObjectUtils
{
    public static void SetOnClickListener(this Button button, Action action)
    {
        button.RemoveOnClickListener();
        button.Clicked.Add(action);
    }

    public static void RemoveOnClickListener(this Button button) => button.Clicked.Clear();
}
