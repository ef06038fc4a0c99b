namespace Engine;

/// <summary>Turns the lines of a model file into solids of a mesh.</summary>
sealed class ModelBuilder(ModelFiles files, MeshBuilder mesh, int stage)
{
    const int DeepestUse = 8;
    const string Shapes = "box, prism, cylinder, lathe, ball, rod, roof, windows and use";

    Ink _paint1 = new(0xFFFFFF, Paint: 1), _paint2 = new(0xFFFFFF, Paint: 2);
    int _depth;

    public void Build(ModelFile file)
    {
        BuildPart(file, "");
        mesh.RemoveHidden();
    }

    void BuildPart(ModelFile file, string part)
    {
        var whole = mesh.Frame;
        foreach (var line in file.Parts[part].Where(Applies))
        {
            foreach (var copy in ModelPlacing.Copies(line))
            {
                mesh.Frame = copy * whole;
                Shape(file, line);
            }
            line.CheckSettings();
        }
        mesh.Frame = whole;
    }

    /// <summary>Whether a line applies now. "season=winter" and "stage=2,3" limit it to those seasons and stages.</summary>
    bool Applies(ModelLine line) =>
        line.Text("season", files.Season).Split(',').Contains(files.Season) && line.Numbers("stage", stage).Contains(stage);

    void Shape(ModelFile file, ModelLine line)
    {
        switch (line.Word)
        {
            case "box": mesh.Box(default, line.Size(), Surface(line), line.Number("bevel", 0), line.Pair("top", 1)); break;
            case "prism": Prism(line); break;
            case "cylinder": Cylinder(line); break;
            case "lathe": Lathe(line); break;
            case "ball": Ball(line); break;
            case "rod": Rod(line); break;
            case "roof": Roof(line); break;
            case "windows": Windows(line); break;
            case "use": Use(file, line); break;
            default: throw line.Error($"'{line.Word}' is no shape; there are {Shapes}");
        }
    }

    void Prism(ModelLine line)
    {
        float length = line.Number("depth", 1);
        mesh.Frame = ModelPlacing.DrawOut(line, "z", length) * mesh.Frame;
        mesh.Prism(length, Surface(line), line.Points());
    }

    void Cylinder(ModelLine line)
    {
        mesh.Frame = ModelPlacing.LayDown(line) * mesh.Frame;
        float radius = line.Number("radius", 0.5f);
        mesh.Cylinder(radius, radius * line.Number("top", 1), line.Number("height", 1), line.Count("sides", 10), Surface(line));
    }

    void Lathe(ModelLine line)
    {
        mesh.Frame = ModelPlacing.LayDown(line) * mesh.Frame;
        mesh.Lathe(line.Count("sides", 10), Surface(line), IsSmooth(line), line.Points());
    }

    void Ball(ModelLine line)
    {
        mesh.Frame = Matrix4x4.CreateScale(line.Size() / 2) * mesh.Frame;
        if (IsSmooth(line)) mesh.Rod(1, 1, line.Count("sides", 24), Surface(line), Vector2.UnitY);
        else mesh.Lathe(
            line.Count("sides", 7), Surface(line), smooth: false, new(0, 0), new(0.72f, 0.3f), new(1, 1), new(0.72f, 1.7f), new(0, 2));
    }

    /// <summary>
    /// Adds a rod along "points=x,y x,y …", or along "arc=4,90": an arc of radius 4 that goes down by 90 degrees on both sides of its top.
    /// </summary>
    void Rod(ModelLine line)
    {
        var radius = line.Pair("radius", 0.5f);
        var arc = line.Pair("arc", 0);
        int parts = (int)MathF.Ceiling(arc.Y / 10);
        mesh.Rod(
            radius.X, radius.Y, line.Count("sides", 16), Surface(line),
            parts == 0 ? line.Points() : [.. Enumerable.Range(-parts, 2 * parts + 1).Select(i =>
                arc.X * new Vector2(MathF.Sin(i * arc.Y / parts * MathF.PI / 180), MathF.Cos(i * arc.Y / parts * MathF.PI / 180)))]);
    }

    void Roof(ModelLine line)
    {
        var size = line.Size();
        if (line.Text("along", "x") == "x") size = new(size.Z, size.Y, size.X);
        mesh.Frame = ModelPlacing.DrawOut(line, "x") * mesh.Frame;
        var tiles = Surface(line);
        var cover = files.Season == "winter" ? files.Colors["snow"] : tiles;
        mesh.Roof(size, tiles, cover, Color(line, "wall", "white"), line.Number("eaves", 0.45f));
    }

    void Windows(ModelLine line)
    {
        var columns = line.Pair("columns", 1);
        mesh.Windows(line.Size(), line.Count("rows", 1), (int)columns.X, (int)columns.Y, line.Number("pane", 0.5f),
            Color(line, "color", "glass"), Color(line, "frame", "white"));
    }

    /// <summary>A part of the same file, or another model; its two paints may be set to colours.</summary>
    void Use(ModelFile file, ModelLine line)
    {
        bool own = file.Parts.ContainsKey(line.Name);
        var source = own ? file : files.Find(line.Name) ?? throw line.Error($"there is no part and no model '{line.Name}'");
        if (++_depth > DeepestUse) throw line.Error($"'{line.Name}' uses itself");
        var outside = (_paint1, _paint2);
        (_paint1, _paint2) = (Color(line, "paint1", "paint1"), Color(line, "paint2", "paint2"));
        BuildPart(source, own ? line.Name : "");
        (_paint1, _paint2) = outside;
        _depth--;
    }

    static bool IsSmooth(ModelLine line) => line.Text("smooth", "no") == "yes";

    Ink Surface(ModelLine line)
    {
        var ink = Color(line, "color", "white").Shade(line.Number("shade", 1));
        return ink with
        {
            Gloss = line.Number("gloss", ink.Gloss),
            Sway = line.Number("sway", ink.Sway),
            Glow = line.Number("glow", ink.Glow),
        };
    }

    Ink Color(ModelLine line, string key, string otherwise) => line.Text(key, otherwise) switch
    {
        "paint1" => _paint1,
        "paint2" => _paint2,
        var name => files.Colors.Find(name) ?? throw line.Error($"no colour is called '{name}'"),
    };
}
