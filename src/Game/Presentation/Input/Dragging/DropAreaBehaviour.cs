namespace Hollowmere.Presentation;

/// <summary>Accepts elements that are dropped on it, and is highlighted while one is held above it.</summary>
public sealed class DropAreaBehaviour : OrvelKestraBehavior<PresentationContext>, IDrop
{
    Action<object?>? _action;
    Color _colorOnHoverBegin;

    [Wire] Image? _hoverImage;
    [Wire] Color _normalColor = Color.White, _hoverColor = Color.White;

    /// <summary>Whether the image returns to its previous colour instead of the normal one.</summary>
    [Wire] bool _grabColorOnHoverEnter;
    [Wire] List<Graphic> _graphicsToDisableOnHover = [];

    public void InitOnDrop(Action<object?> action) => _action = action;

    public void OnDrop(PointerEvent e)
    {
        if (_action == null || e.Dragged?.Get<DraggableUIElementBehaviour>() is not { ActiveAndEnabled: true } element) return;
        _action(element.TransferData);
        Context.Sounds.PlayAudioClip(GenericAudioClip.drop);
    }

    public void OnHoverEnter()
    {
        foreach (var graphic in _graphicsToDisableOnHover) graphic.Enabled = false;
        if (_hoverImage == null) return;
        _colorOnHoverBegin = _hoverImage.Color;
        _hoverImage.Color = _hoverColor;
    }

    public void OnHoverExit()
    {
        foreach (var graphic in _graphicsToDisableOnHover) graphic.Enabled = true;
        if (_hoverImage != null) _hoverImage.Color = _grabColorOnHoverEnter ? _colorOnHoverBegin : _normalColor;
    }
}
