namespace Hollowmere.Ui;

/// <summary>Marks which of a page's options is selected.</summary>
public abstract class BaseQnListOptionsStyleStrategy : Behaviour
{
    /// <summary>Shows all options as not selected.</summary>
    public abstract void SetDefaultStyles();

    public abstract void SetStyleOptionOne();
    public abstract void SetStyleOptionTwo();
    public abstract void SetStyleOptionThree();
}

/// <summary>Shows one object for the selected option, and for each of the others another object, if there is one.</summary>
public sealed class ThreeOptionsSwitchObjectsStyleStrategy : BaseQnListOptionsStyleStrategy
{
    [Wire] SceneObject? _defaultOptionOneObject, _defaultOptionTwoObject, _defaultOptionThreeObject;
    [Wire] SceneObject _selectedOptionOneObject = null!, _selectedOptionTwoObject = null!, _selectedOptionThreeObject = null!;

    public override void SetDefaultStyles()
    {
        SetStyle(_defaultOptionOneObject, _selectedOptionOneObject, isSelected: false);
        SetStyle(_defaultOptionTwoObject, _selectedOptionTwoObject, isSelected: false);
        SetStyle(_defaultOptionThreeObject, _selectedOptionThreeObject, isSelected: false);
    }

    public override void SetStyleOptionOne() => SetStyle(_defaultOptionOneObject, _selectedOptionOneObject, isSelected: true);
    public override void SetStyleOptionTwo() => SetStyle(_defaultOptionTwoObject, _selectedOptionTwoObject, isSelected: true);
    public override void SetStyleOptionThree() => SetStyle(_defaultOptionThreeObject, _selectedOptionThreeObject, isSelected: true);

    static void SetStyle(SceneObject? usual, SceneObject selected, bool isSelected)
    {
        usual?.Active = !isSelected;
        selected.Active = isSelected;
    }
}
