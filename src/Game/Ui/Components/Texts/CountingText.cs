namespace Hollowmere.Ui;

/// <summary>Lets the number in a text count to its new value.</summary>
public sealed class CountingText : Behaviour
{
    [Wire] float _countTime = 0.6f;

    Tween? _counting;
    int? _shown;

    Text Text => field ??= Get<Text>()!;

    /// <summary>Shows a value at once.</summary>
    public void Show(int value, Func<int, string> write)
    {
        _counting?.Kill();
        _shown = value;
        Text.Value = write(value);
    }

    /// <summary>Counts from the shown value to a new one. If the text shows none yet, the new one appears at once.</summary>
    public void CountTo(int value, Func<int, string> write)
    {
        if (_shown is not { } from || from == value || !Object.ActiveInTree)
        {
            Show(value, write);
            return;
        }
        _counting?.Kill();
        _counting = Tween.Value(from, value, _countTime, number => Write((int)MathF.Round(number), write)).Ease(Ease.QuadOut).On(this);
    }

    protected override void WhenDisabled()
    {
        _counting?.Kill();
        _shown = null;
    }

    void Write(int number, Func<int, string> write)
    {
        if (number == _shown) return;
        _shown = number;
        Text.Value = write(number);
    }
}
