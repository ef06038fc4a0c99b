namespace Engine;

/// <summary>
/// Steps that start together, each after its own delay. A clip player calls this a clip, an animator a state, and a director a timeline.
/// </summary>
[Wire]
public sealed class Motion : EngineObject
{
    List<Step> _steps = [];
    MotionValue? _speed, _when;

    /// <summary>The motion's name. A graph starts the motion when it is sent an event of this name.</summary>
    [Wire]
    public string Event { get => Name; private set => Name = value; }

    /// <summary>The event that listeners get at the end.</summary>
    public string Raise { get; private set; } = "";

    /// <summary>The name of the state that an animator enters when this one has ended.</summary>
    public string Next { get; private set; } = "";
    public string Tag { get; private set; } = "";
    public bool Loop { get; private set; }

    /// <summary>The length in seconds, as far as it is known before the motion runs.</summary>
    public float Length => field >= 0 ? field : field = Steps.Together(_steps);

    /// <summary>Whether the motion would run for ever.</summary>
    internal bool Endless => Loop || float.IsInfinity(Length);

    /// <summary>Every event that the motion can send to listeners.</summary>
    internal IEnumerable<string> Reports => Steps.All(_steps).OfType<RaiseStep>().Select(step => step.Event).Append(Raise);

    internal IReadOnlyList<Step> Parts => _steps;

    /// <summary>Whether an animator goes over to this state by itself.</summary>
    internal bool IsTriggered(MotionScope scope) => _when != null && _when.Number(scope) != 0;

    internal float Speed(MotionScope scope) => _speed?.Number(scope) ?? 1;

    public Motion() => Length = -1;
}

/// <summary>The motions of one file of content/motions.</summary>
[Wire]
public sealed class MotionSet : EngineObject
{
    List<Motion> _on = [];

    internal IReadOnlyList<Motion> On => _on;

    public Motion? Find(string name) => _on.Find(motion => motion.Name == name);
}

sealed class MotionSetKind : XmlAssetKind<MotionSet>
{
    public override IReadOnlyList<string> Folders => ["motions"];
}

/// <summary><c>door/Open</c> is one motion of a file, <c>door</c> its first.</summary>
sealed class MotionKind : AssetKind<Motion>
{
    public override bool InBackground => false;
    public override IReadOnlyList<string> Folders => ["motions"];

    protected override Motion Read(AssetFile file) => Assets.Load<MotionSet>(file.Address).On[0];

    protected override Motion? Make(string address)
    {
        int slash = address.LastIndexOf('/');
        return slash < 0 ? null : Assets.Find<MotionSet>(address[..slash])?.Find(address[(slash + 1)..]);
    }
}
