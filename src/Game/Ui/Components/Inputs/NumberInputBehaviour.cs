namespace Hollowmere.Ui;

/// <summary>An input for a whole number within a range, which can be typed or changed with two buttons.</summary>
public sealed class NumberInputBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] TextField _textInput = null!;
    [Wire] ButtonBehaviour _decrementButton = null!, _incrementButton = null!;

    int _minValue, _maxValue, _value;
    Action<int>? _onValueChanged;

    public int MinValue { get => _minValue; set => Set(ref _minValue, value); }
    public int Value { get => _value; set => Set(ref _value, value); }

    public int MaxValue
    {
        get => _maxValue;
        set
        {
            _textInput.Limit = LengthOf(value);
            Set(ref _maxValue, value);
        }
    }

    public void Init(int value, int min, int max, Action<int>? onValueChanged)
    {
        (_value, _minValue, _maxValue, _onValueChanged) = (value, min, max, onValueChanged);
        _textInput.Limit = LengthOf(max);
        _textInput.SetOnChangedListener(OnInput);
        _textInput.Ended.Clear();
        _textInput.Ended.Add(OnInput);
        _decrementButton.Init(() => Value--);
        _incrementButton.Init(() => Value++);
        ValueChanged(raiseEvent: false);
    }

    static int LengthOf(int value) => value.ToString(CultureInfo.InvariantCulture).Length;

    void Set(ref int place, int value)
    {
        place = value;
        ValueChanged(raiseEvent: true);
    }

    /// <summary>
    /// Applies the typed text; if it is no number, the last one is kept. While the player can still add digits, an invalid or too small
    /// number is left as it is.
    /// </summary>
    void OnInput(string text)
    {
        bool isNumber = text.TryParseInt(out int number);
        if (_textInput.Writing && text.Length < LengthOf(_maxValue) && (!isNumber || number < _minValue)) return;
        Value = isNumber ? number : _value;
    }

    void ValueChanged(bool raiseEvent)
    {
        _value = Math.Clamp(_value, _minValue, _maxValue);
        _textInput.SetQuietly(_value.ToString(CultureInfo.InvariantCulture));
        _decrementButton.SetEnabled(_value > _minValue);
        _incrementButton.SetEnabled(_value < _maxValue);
        if (raiseEvent) _onValueChanged?.Invoke(_value);
    }
}
