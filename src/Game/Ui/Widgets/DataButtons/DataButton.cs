namespace Hollowmere.Ui;

/// <summary>A button that can be shown as selected.</summary>
public sealed class DataButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _button = null!;
    [Wire, Plays("Reset Select Deselect")] MotionGraph _rivu = null!;

    bool _isSelected;

    public void Init(Action<DataButton> onClicked)
    {
        _isSelected = false;
        _rivu.Send("Reset");
        _button.SetOnClickListener(() => onClicked(this));
    }

    public void SetSelected(bool state)
    {
        if (state == _isSelected) return;
        _isSelected = state;
        _rivu.StopAndSendEvent(state ? "Select" : "Deselect");
    }
}

/// <summary>Shows the value that a button stands for. Components on the button's object implement this.</summary>
public interface IDataButtonHandler<in T>
{
    void Init(T data);
}
