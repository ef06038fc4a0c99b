namespace Engine;

/// <summary>
/// The root of a figure's template: the objects below it are its bones, which turn and carry each other, its motions move
/// them, and skins change what they wear.
/// </summary>
public sealed class FigureData : ClipPlayer
{
    /// <summary>What each bone wears: <c>&lt;skin name="miner" head="miner/head" /&gt;</c>.</summary>
    [Wire]
    sealed class FigureSkin : IOpenAttributes
    {
        public string Name = "";

        /// <summary>The names of bones and sprites, alternating.</summary>
        public List<string> Parts = [];

        string? IOpenAttributes.Take(string name, string text)
        {
            Parts.AddRange([name, text]);
            return Assets.Exists<Sprite>(text) ? null : $"sprites has no '{text}'";
        }
    }

    [Wire] List<FigureSkin> _skin = [];

    public bool HasSkin(string name) => _skin.Exists(skin => skin.Name == name);

    internal void SetSkin(string name)
    {
        if (_skin.Find(skin => skin.Name == name) is not { } skin) return;
        for (int i = 0; i + 1 < skin.Parts.Count; i += 2)
        {
            string bone = skin.Parts[i];
            if ((Nearest(bone) ?? Nearest(char.ToUpperInvariant(bone[0]) + bone[1..]))?.Get<Image>() is { } image)
                image.Sprite = Assets.Find<Sprite>(skin.Parts[i + 1]);
        }
    }
}

/// <summary>Shows a figure in its rectangle.</summary>
public sealed class Figure : Behaviour, IPlayable
{
    FigureData? _shown;
    Vector2 _fitted;
    string _skin = "", _motion = "";

    /// <summary>The figure's template; another one takes the place of what is shown.</summary>
    [Wire]
    public FigureData? Data { get; set { if (field != value) { field = value; Show(); } } }

    /// <summary>The name of the skin that the figure wears. A name that the figure doesn't have changes nothing.</summary>
    [Wire]
    public string Skin
    {
        get => _skin;
        set
        {
            if (Data?.HasSkin(value) == false) return;
            _skin = value;
            _shown?.SetSkin(value);
        }
    }

    /// <summary>The name of the motion that the figure repeats; if empty, the figure's first one.</summary>
    [Wire]
    public string Motion { get => _motion; set => Play(value, loop: true); }

    [Wire]
    public Color Color { get; set { field = value; Paint(); } } = Color.White;

    /// <summary>The look of all pictures of the figure, for example gray.</summary>
    [Wire]
    public UiLook Effect { get; set { field = value; Paint(); } }

    public bool Paused
    {
        get;
        set
        {
            field = value;
            if (_shown == null) return;
            if (value) _shown.Sample();                                  // a motion that has just begun has not been shown yet
            _shown.Paused = value;
        }
    }

    public void Play(string name) => Play(name, loop: false);

    public void Play(string name, bool loop)
    {
        _motion = name;
        if (_shown == null) return;
        if (name == "") _shown.Play();
        else if (_shown[name] is { } state)
        {
            (state.Loop, state.Time) = (loop, 0);
            _shown.Play(name);
        }
    }

    protected internal override void WhenCreated() => Show();
    protected internal override void EveryFrameLate() => Fit();

    void Show()
    {
        if (Object is not { ActiveInTree: true }) return;
        if (_shown != null) Destroy(_shown.Object);
        _shown = Data == null ? null : Clone(Data, Transform);
        _fitted = default;
        if (_shown == null) return;
        Fit();
        _shown.SetSkin(_skin);
        Paint();
        Play(_motion, loop: true);
        _shown.Paused = Paused;
    }

    void Fit()
    {
        if (_shown?.Object.Rect?.SizeDelta is not { X: > 0, Y: > 0 } size || Object.Rect!.Size == _fitted) return;
        _fitted = Object.Rect.Size;
        _shown.Object.Rect.SetRestingScale(new(MathF.Min(_fitted.X / size.X, _fitted.Y / size.Y)));
    }

    void Paint()
    {
        using var loan = ListPool<Image>.Get(out var images);
        _shown?.Object.GetAllInChildren(images, inactive: true);
        foreach (var image in images) (image.Tint, image.Effect) = (Color, Effect);
    }
}
