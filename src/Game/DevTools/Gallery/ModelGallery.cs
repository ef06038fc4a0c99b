namespace Hollowmere.DevTools;

/// <summary>Shows any model by itself, from all sides, without a game around it.</summary>
public sealed class ModelGallery : Behaviour
{
    const int LongestList = 60;

    /// <summary>The length of the longest side of a model as it is shown, in metres.</summary>
    const float Length = 10;

    readonly List<Button> _buttons = [];

    [Wire] CameraControl.CameraController _cameraController = null!;
    [Wire] Model _model = null!;
    [Wire] TextField _searchInput = null!;
    [Wire] Text _facts = null!;
    [Wire] Transform _buttonsParent = null!;
    [Wire] Button _buttonPrefab = null!;

    protected override void WhenStarted()
    {
        _searchInput.Changed.Add(Search);
        Search("");
        Show("wren");
    }

    void Search(string term)
    {
        foreach (var button in _buttons) Destroy(button.Object);
        _buttons.Clear();
        foreach (string name in Host.Current.Get<Meshes>().Files.Names.Where(name => name.Contains(term.Trim())).Order().Take(LongestList))
        {
            var button = Clone(_buttonPrefab, _buttonsParent);
            button.GetInChildren<Text>()!.Value = name;
            button.Clicked.Add(() => Show(name));
            _buttons.Add(button);
        }
    }

    /// <summary>Shows a model, scaled to the same size as all others.</summary>
    void Show(string name)
    {
        var mesh = _model.Mesh = Mesh.Find(name);
        var size = mesh.Bounds.Size;
        _facts.Value = $"{name}\n{size.X:0.0} x {size.Y:0.0} x {size.Z:0.0} m, {mesh.Triangles:N0} triangles";
        _model.Transform.LocalScale = new(Length / MathF.Max(size.X, MathF.Max(size.Y, size.Z)));
        _cameraController.Focus(Vector3.Zero);
    }
}
