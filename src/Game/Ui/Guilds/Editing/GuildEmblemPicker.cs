namespace Hollowmere.Ui;

/// <summary>A picture or a colour.</summary>
public readonly record struct EmblemPiece(int Id, string? SpriteId, Color? Color);

/// <summary>All pieces of one kind side by side, of which one is chosen.</summary>
public sealed class GuildEmblemPicker : OrvelKestraBehavior<PresentationContext>
{
    readonly Dictionary<int, GuildEmblemButton> _buttons = [];

    [Wire] GuildEmblemButton _buttonPrefab = null!;

    public void Init(List<EmblemPiece> pieces, Action<int> onPicked)
    {
        Context.Pool.ReturnChildren(_buttonPrefab, Transform);
        _buttons.Clear();
        foreach (var piece in pieces) (_buttons[piece.Id] = Context.Pool.Retrieve(_buttonPrefab, Transform)!).Init(piece, onPicked);
    }

    public void Select(int id)
    {
        foreach (var (piece, button) in _buttons) button.Select(piece == id);
    }
}

public sealed class GuildEmblemButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _piece = null!;
    [Wire] UiRect _selectionMark = null!;
    [Wire] Button _button = null!;

    public void Init(EmblemPiece piece, Action<int> onPicked)
    {
        if (piece.Color is { } color) _piece.Color = color;
        else Context.Assets.LoadSprite(_piece, piece.SpriteId);
        _button.SetOnClickListener(() => onPicked(piece.Id));
    }

    public void Select(bool isSelected) => _selectionMark.SetActive(isSelected);
}
