using System.Text;

namespace Engine;

/// <summary>What is on the screen, for scripts and people who read about it.</summary>
static class Screen
{
    /// <summary>Everything that is active, in the order of the tree.</summary>
    public static List<SceneObject> Objects() =>
        [.. Scenes.FindAll<Transform>().Select(static place => place.Object).Where(static o => o.Get<PlayScript>() == null)];

    public static List<Text> Texts() => Scenes.FindAll<Text>().FindAll(static text => text.Enabled);

    /// <summary>A text as the player reads it.</summary>
    public static string Plain(Text text)
    {
        var rich = new RichText();
        rich.Read(text.Value, text.FontSize, text.Tags);
        var plain = new StringBuilder();
        foreach (char c in rich.Chars) plain.Append(c is '\n' or '\u00A0' or '\u202F' ? ' ' : c == RichText.SpriteSign ? "" : c);
        return plain.ToString().Trim();
    }

    /// <summary>Names, texts and places in window pixels of all that can be seen; of the world what can be tapped.</summary>
    public static string Describe()
    {
        var lines = new StringBuilder();
        foreach (var o in Objects())
        {
            bool flat = o.Rect != null;
            if ((!flat && o.Get<Collider>() == null) || Visibility.Of(o) is not { Width: > 0, Height: > 0 } place) continue;
            string text = o.Get<Text>() is { Value: not "" } words ? $" \"{Plain(words)}\"" : "";
            string state = o.Get<Selectable>() is { Answers: false } ? " (disabled)" : "";
            lines.Append(' ', flat ? Depth(o) * 2 : 0).Append(flat ? o.Name : o.Path).Append(text).Append(state)
                .AppendLine(CultureInfo.InvariantCulture, $"  {place.X:0},{place.Y:0} {place.Width:0}x{place.Height:0}");
        }
        return lines.ToString();
    }

    static int Depth(SceneObject o) => o.Transform.Parent == null ? 0 : Depth(o.Transform.Parent.Object) + 1;
}
