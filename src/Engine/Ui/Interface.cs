using System.Runtime.InteropServices;

namespace Engine;

/// <summary>All canvases of a game: lays them out and hands their picture to the device, once a frame.</summary>
sealed class Interface
{
    readonly Host _host = Host.Current;
    readonly List<Canvas> _canvases = [];
    readonly List<Task> _awaited = [];
    readonly UiPicture _picture = new();
    readonly CanvasDrawer _drawer;
    readonly HitTester _tester;
    bool _merge;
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
    public PointerDriver Pointer { get; }
    public FocusKeeper Focus { get; }
    public Int2 Window => _host.MachineDevice.Size;
    public float PlayerSize { get; set; } = 1;

    public IModelPictures? Models => _host.MachineDevice as IModelPictures;

    /// <summary>From back to front.</summary>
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
        _merge = true;
    }

    /// <summary>Stable: of two with one order the later one stays above.</summary>
    public void Sort()
    {
        for (int i = 1; i < _canvases.Count; i++)
        {
            for (int j = i; j > 0 && _canvases[j - 1].Order > _canvases[j].Order; j--)
                (_canvases[j - 1], _canvases[j]) = (_canvases[j], _canvases[j - 1]);
        }
        _merge = true;
    }

    /// <summary>Whether a click on its middle would meet an object or something on it.</summary>
    public bool CanReach(Selectable one)
    {
        if (one.Object.Rect is not { } rect) return false;
        var met = _tester.Find(CanvasDrawer.Around(rect).Center)?.Transform;
        while (met != null && met != rect) met = met.Parent;
        return met != null;
    }

    /// <summary>Something is prepared on a worker thread; when it is there, everything is drawn anew.</summary>
    public void Await(Task task) => _awaited.Add(task);

    void Arrange()
    {
        for (int i = 0; i < _canvases.Count; i++) _canvases[i].Follow(Window, PlayerSize);
        LayoutQueue.Current.Run();
    }

    /// <summary>When the atlas is full it begins anew: all places are others then, and everything is drawn a second time.</summary>
    void Draw()
    {
        for (int round = 0; round < 2; round++)
        {
            bool all = _drawn != Atlas.Generation || _awaited.RemoveAll(static task => task.IsCompleted) > 0;
            _drawn = Atlas.Generation;
            DrawChanged(all);
            if (_drawn == Atlas.Generation) break;
        }
        if (_merge) Merge();
        Atlas.Upload(_host.MachineDevice);
        _host.MachineDevice.Draw(_picture);
    }

    void DrawChanged(bool all)
    {
        for (int i = 0; i < _canvases.Count; i++)
        {
            var canvas = _canvases[i];
            if (canvas.Root != canvas || !(canvas.Picture.Changed || all)) continue;
            _drawer.Draw(canvas, Window);
            _merge = true;
        }
    }

    void Merge()
    {
        _merge = false;
        _picture.Version++;
        _picture.Vertices.Clear();
        _picture.Draws.Clear();
        for (int i = 0; i < _canvases.Count; i++)
        {
            if (_canvases[i].Root == _canvases[i]) Append(_canvases[i].Picture);
        }
    }

    void Append(CanvasPicture part)
    {
        int first = _picture.Vertices.Count / 4;
        _picture.Vertices.AddRange(CollectionsMarshal.AsSpan(part.Vertices));
        foreach (var draw in part.Draws)
        {
            var draws = _picture.Draws;
            if (draws.Count > 0 && (draws[^1].Texture == draw.Texture || draws[^1].Texture == 0 || draw.Texture == 0))
                draws[^1] = draws[^1] with { Texture = Math.Max(draws[^1].Texture, draw.Texture), Quads = draws[^1].Quads + draw.Quads };
            else draws.Add(draw with { FirstQuad = draw.FirstQuad + first });
        }
    }
}
