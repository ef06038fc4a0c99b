namespace Hollowmere.Ui;

/// <summary>Fades away in front of a group with what that showed last: the group can show something else at once.</summary>
public sealed class LastLook : Behaviour
{
    public const float FadeTime = 0.15f;

    CanvasGroup? _picture;
    Tween? _fading;

    public void Take(CanvasGroup group)
    {
        var picture = _picture ??= Object.Add<CanvasGroup>();
        if (!picture.TryFreeze(group)) return;
        Transform.Position = group.Transform.Position;                   // a still picture stands as its group did, from the middle
        _fading?.Kill();
        _fading = Tween.Value(1, 0, FadeTime, alpha => picture.Alpha = alpha).Ease(Ease.QuadInOut).On(this).Done(picture.Thaw);
    }

    protected override void WhenDisabled()
    {
        _fading?.Kill();
        _picture?.Thaw();
    }
}
