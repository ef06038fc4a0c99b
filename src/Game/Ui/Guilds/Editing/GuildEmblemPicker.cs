namespace Hollowmere.Ui;

/// <summary>All colours or pictures of one kind side by side, of which one is chosen.</summary>
public abstract class GuildEmblemPicker<T> : OrvelKestraBehavior<PresentationContext> where T : class, ISingleKeyDefinition
{
    readonly List<GuildEmblemButton<T>> _buttons = [];
    Action<int>? _onPicked;

    [Wire] public GuildEmblemButton<T> ButtonPrefab { get; private set; } = null!;

    public void Init(int selected, List<T> rows, Action<int> onPicked)
    {
        _onPicked = onPicked;
        Context.Pool.ReturnChildren(ButtonPrefab, Transform);
        _buttons.Clear();
        foreach (var row in rows)
        {
            var button = Context.Pool.Retrieve(ButtonPrefab, Transform)!;
            button.Init(row, () => Select(row.Key));
            button.Select(row.Key == selected);
            _buttons.Add(button);
        }
    }

    protected void Select(int id)
    {
        foreach (var button in _buttons) button.Select(button.Definition.Key == id);
        _onPicked?.Invoke(id);
    }
}

public sealed class GuildColorPicker : GuildEmblemPicker<GuildEmblemColorDefinition>
{
    public void SelectColor(int id) => Select(id);
}

public sealed class GuildSpritePicker : GuildEmblemPicker<GuildEmblemSpriteDefinition>;

/// <summary>A colour or a picture that can be chosen.</summary>
public abstract class GuildEmblemButton<T> : OrvelKestraBehavior<PresentationContext>
{
    [Wire] public Button Button { get; private set; } = null!;
    [Wire] public UiRect SelectionMark { get; private set; } = null!;

    public T Definition { get; private set; } = default!;

    public virtual void Init(T definition, Action onClicked)
    {
        Definition = definition;
        Button.SetOnClickListener(onClicked);
    }

    public void Select(bool isSelected) => SelectionMark.SetActive(isSelected);
}

public sealed class GuildColorButton : GuildEmblemButton<GuildEmblemColorDefinition>
{
    [Wire] public Image ColorImage { get; private set; } = null!;

    public override void Init(GuildEmblemColorDefinition definition, Action onClicked)
    {
        base.Init(definition, onClicked);
        ColorImage.Color = definition.Color;
    }
}

public sealed class GuildSpriteButton : GuildEmblemButton<GuildEmblemSpriteDefinition>
{
    [Wire] public Image Image { get; private set; } = null!;

    public override void Init(GuildEmblemSpriteDefinition definition, Action onClicked)
    {
        base.Init(definition, onClicked);
        Context.Assets.LoadSprite(Image, definition.SpriteId);
    }
}
