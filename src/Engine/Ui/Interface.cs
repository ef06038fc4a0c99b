namespace Engine;

/// <summary>All canvases of a game: lays them out and hands their picture to the device, once a frame.</summary>
sealed class Interface
{
    readonly Host _host = Host.Current;
    readonly List<Canvas> _canvases = [];
    readonly UiPicture _picture = new();
    readonly List<UiPicture> _sheets = [];
    readonly CanvasDrawer _drawer;
    readonly HitTester _tester;
    bool _reordered;
    int _drawn;

    public Interface()
    {
        Atlas = _host.Get<Atlas>();
        (_drawer, _tester) = (new(Atlas), new(this));
        (Pointer, Focus) = (new(this), new(this));
        _host.Loop.Layout += Arrange;
        _host.Loop.Draw += Draw;
    }

    public Atlas Atlas { get; }
    public PaintBudget Painting { get; } = new();
    public PointerDriver Pointer { get; }
    public FocusKeeper Focus { get; }
    public Int2 Window => _host.MachineDevice.Size;
    public float PlayerSize { get; set; } = 1;

    /// <summary>The canvases from back to front.</summary>
    public IReadOnlyList<Canvas> Canvases => _canvases;
    public UiPicture Picture => _picture;

    public void Add(Canvas canvas)
    {
        _canvases.Add(canvas);
        canvas.Follow(Window, PlayerSize);
        Sort();
    }

    public void Remove(Canvas canvas)
    {
        _canvases.Remove(canvas);
        _reordered = true;
    }

    /// <summary>Sorts the canvases by their order. Of two with the same order the later one stays in front.</summary>
    public void Sort()
    {
        for (int i = 1; i < _canvases.Count; i++)
        {
            for (int j = i; j > 0 && _canvases[j - 1].Order > _canvases[j].Order; j--)
                (_canvases[j - 1], _canvases[j]) = (_canvases[j], _canvases[j - 1]);
        }
        _reordered = true;
    }

    /// <summary>Whether a click on the middle of an object would meet it or something on it.</summary>
    public bool CanReach(UiRect rect)
    {
        var middle = rect.Around.Center;
        if (middle.X < 0 || middle.Y < 0 || middle.X > Window.X || middle.Y > Window.Y) return false;
        var met = _tester.Find(middle)?.Transform;
        while (met != null && met != rect) met = met.Parent;
        return met != null;
    }

    void Arrange()
    {
        for (int i = 0; i < _canvases.Count; i++) _canvases[i].Follow(Window, PlayerSize);
        LayoutQueue.Current.Run();
    }

    void Draw()
    {
        int generation = Atlas.Generation;
        Painting.Begin();
        DrawCanvases();
        if (Painting.Wait()) DrawCanvases();
        if (Atlas.Generation != generation) DrawAnew();
        Atlas.Upload(_host.MachineDevice);
        foreach (var sheet in _sheets) _host.MachineDevice.Draw(sheet);
        _sheets.Clear();
        _host.MachineDevice.Draw(_picture);
    }

    /// <summary>
    /// Draws everything after the atlas was full and has forgotten its pictures. No picture must vanish
    /// meanwhile, so this frame waits until all are painted.
    /// </summary>
    void DrawAnew()
    {
        if (_drawn != Atlas.Generation) DrawCanvases();
        Painting.WaitForAll();
        DrawCanvases();
    }

    void DrawCanvases()
    {
        bool all = _drawn != Atlas.Generation;
        _drawn = Atlas.Generation;
        DrawSheets(all);
        if (all || _reordered || AnyChanged()) DrawChanged(all);
    }

    /// <summary>Draws the canvases that are part of the world, each into a picture of its own.</summary>
    void DrawSheets(bool all)
    {
        for (int i = 0; i < _canvases.Count; i++)
        {
            var canvas = _canvases[i];
            if (canvas.Sheet is not { } sheet || !(canvas.Changed || all)) continue;
            sheet.Begin();
            _drawer.Draw(canvas, canvas.Target!.Size, sheet);
            sheet.Add(canvas.Picture);
            sheet.Finish();
            if (!_sheets.Contains(sheet)) _sheets.Add(sheet);
        }
    }

    bool AnyChanged()
    {
        for (int i = 0; i < _canvases.Count; i++)
        {
            if (_canvases[i].Changed && IsOnWindow(_canvases[i])) return true;
        }
        return false;
    }

    static bool IsOnWindow(Canvas canvas) => canvas.Sheet == null && canvas.Root == canvas;

    void DrawChanged(bool all)
    {
        _reordered = false;
        _picture.Begin();
        for (int i = 0; i < _canvases.Count; i++)
        {
            var canvas = _canvases[i];
            if (!IsOnWindow(canvas)) continue;
            if (all || canvas.Changed || !canvas.Picture.TryStay(_picture)) _drawer.Draw(canvas, Window, _picture);
            _picture.Add(canvas.Picture);
        }
        _picture.Finish();
    }
}
