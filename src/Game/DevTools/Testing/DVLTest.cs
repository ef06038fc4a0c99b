namespace Hollowmere.DevTools;

/// <param name="Priority">The element's place in the list.</param>
public readonly record struct DVLTestData(int Priority) : IComparable<DVLTestData>
{
    public int CompareTo(DVLTestData other) => Priority.CompareTo(other.Priority);
}

/// <summary>A row of the test list. Its colour changes each time that it is shown.</summary>
public sealed class DVLTestElement : Behaviour, IVirtualLayoutElement<DVLTestData>
{
    [Wire] Image _image = null!;

    public Component Component => this;
    public bool IsHandled(DVLTestData data) => true;
    public void Init(DVLTestData data) => _image.Color = new(Rng.Value, Rng.Value, Rng.Value);
}

/// <summary>Changes a long list by keys, to test how such lists behave.</summary>
public sealed class DVLTest : Behaviour
{
    const int Many = 20;

    [Wire] DynamicVirtualLayout<DVLTestData> _layout = new();

    (Key Key, Action Act)[] _actions = [];

    protected override void WhenCreated()
    {
        _layout.Init(new GameObjectPool());
        _actions =
        [
            (Key.Q, Add), (Key.W, Remove), (Key.E, RemoveVisible), (Key.R, Set), (Key.T, _layout.Clear), (Key.Y, RemoveLast),
            (Key.A, AddFirst),
        ];
    }

    /// <summary>Runs one action per frame at most.</summary>
    protected override void EveryFrame() => Array.Find(_actions, static one => Keys.JustPressed(one.Key)).Act?.Invoke();

    static DVLTestData CreateUnique(IEnumerable<DVLTestData> others)
    {
        DVLTestData made;
        do made = new(Rng.Range(0, int.MaxValue));
        while (others.Contains(made));
        return made;
    }

    void Add() => _layout.Add(CreateUnique(_layout));
    void Remove() => _layout.Remove(_layout.ElementAtOrDefault(Rng.Range(0, _layout.Count)));
    void RemoveVisible() => _layout.Remove(_layout.VisibleElements.FirstOrDefault());
    void RemoveLast() => _layout.Remove(_layout.LastOrDefault());
    void AddFirst() => _layout.Add(new DVLTestData(_layout.FirstOrDefault().Priority - 1));

    void Set()
    {
        var all = new List<DVLTestData>();
        while (all.Count < Many) all.Add(CreateUnique(all));
        _layout.Set(all);
    }
}
