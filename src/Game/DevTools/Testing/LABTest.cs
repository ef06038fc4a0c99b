namespace Hollowmere.DevTools;

public sealed record LABData(string Text);

/// <summary>
/// A row of the test list. It collects the texts of all items that it has shown, so that testers see when a row is reused.
/// </summary>
public sealed class LabElementTest : Behaviour, ILayoutElementInitiator<LABData>
{
    [Wire]
    public Text MainText { get; private set; } = null!;

    public void Init(LABData jobData) => MainText.Value = $"{MainText.Value} {jobData.Text}";

    protected override void WhenCreated() => MainText.Value = "";
}

/// <summary>Changes a list whose rows glide, by keys, to test how such lists behave.</summary>
public sealed class LABTest : Behaviour
{
    const int GeneratedData = 100;

    readonly List<LABData> _labDatas = [.. Enumerable.Range(0, GeneratedData).Select(static index => new LABData($"N{index}"))];

    [Wire] UiRect _contentParent = null!;
    [Wire] LabElementTest _prefab = null!;

    int _dataIndex;

    LayoutAnimatorPooled<LabElementTest, LABData> LayoutAnimator => field ??= new(_contentParent, _prefab);

    LABData Current => _labDatas[_dataIndex];

    protected override void EveryFrame()
    {
        if (Keys.JustPressed(Key.A)) LayoutAnimator.AddInstance(Current);
        if (Keys.JustPressed(Key.S)) LayoutAnimator.RemoveInstance(Current);
        if (Keys.JustPressed(Key.D)) LayoutAnimator.RemoveAllInstances();
        if (Keys.JustPressed(Key.F)) _labDatas.ForEach(LayoutAnimator.AddInstance);
        if (Keys.JustPressed(Key.Q))
        {
            _dataIndex = Math.Min(_dataIndex + 1, GeneratedData - 1);
            LayoutAnimator.AddInstance(Current);
        }
        if (Keys.JustPressed(Key.W))
        {
            LayoutAnimator.RemoveInstance(Current);
            _dataIndex = Math.Max(_dataIndex - 1, 0);
        }
        if (Keys.JustPressed(Key.E)) LayoutAnimator.SetInstances(_labDatas);
    }
}
