namespace Engine;

/// <summary>
/// Things that share a model and differ in its two paints: <c>name,model,paint1,paint2</c> on each line. An empty paint is the
/// model's own.
/// </summary>
sealed class Liveries
{
    readonly Dictionary<string, (string Model, Color? Paint1, Color? Paint2)> _all = [];

    public Liveries(string file)
    {
        if (!File.Exists(file)) return;
        foreach (string line in File.ReadLines(file).Where(static line => !line.StartsWith('#')).Skip(1))
        {
            if (line.Split(',') is not [var name, var model, var paint1, var paint2])
                throw new ModelException($"{file}: '{line}' has not four parts.");
            _all[name] = (model, Paint(paint1), Paint(paint2));
        }
    }

    public (string Model, Color? Paint1, Color? Paint2)? Find(string name) => _all.TryGetValue(name, out var livery) ? livery : null;

    static Color? Paint(string rgb) =>
        rgb == "" ? null : new Ink(int.Parse(rgb, NumberStyles.HexNumber, CultureInfo.InvariantCulture)).Color with { A = 255 };
}
