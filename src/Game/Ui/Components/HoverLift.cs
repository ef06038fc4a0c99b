namespace Hollowmere.Ui;

/// <summary>
/// Enlarges a control under the pointer. Used for white controls, which can't become lighter under the pointer as others do.
/// </summary>
public sealed class HoverLift : Behaviour, IPointerEnter, IPointerExit
{
    [Wire] float _liftedScale = 1.04f;
    [Wire] float _liftTime = 0.1f;

    Tween? _tween;

    public void OnPointerEnter(PointerEvent e)
    {
        if (Get<Selectable>()?.Answers != false) ScaleTo(_liftedScale);
    }

    public void OnPointerExit(PointerEvent e) => ScaleTo(1);

    protected override void WhenDisabled()
    {
        _tween?.Kill();
        Transform.LocalScale = new(1);
    }

    void ScaleTo(float scale)
    {
        _tween?.Kill();
        if (ActiveAndEnabled)
            _tween = Tween.Value(Transform.LocalScale.X, scale, _liftTime, value => Transform.LocalScale = new(value))
                .Ease(Ease.QuadOut).On(this);
    }
}
