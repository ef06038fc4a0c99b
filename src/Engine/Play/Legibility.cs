namespace Engine;

/// <summary>Finds texts that are hard to read, because they lie across the edge of what is behind them.</summary>
static class Legibility
{
    /// <summary>Returns which text that is, and what it crosses; null if there is none.</summary>
    public static string? Problem()
    {
        var shown = Scenes.FindAll<Graphic>()
            .FindAll(static graphic => graphic.Enabled && Visibility.Of(graphic.Object) is { Width: > 0, Height: > 0 });
        for (int i = 0; i < shown.Count; i++)
        {
            if (shown[i] is not Text { ShownOutline.A: 0 } text) continue;       // an outline makes a text legible on any picture
            if (text.Rect.Canvas is { Root.FollowsWorld: true }) continue;       // these lie over each other, depending on the camera
            if (Crossed(text, shown[..i]) is { } picture)
                return $"\"{Screen.Plain(text)}\" ({text.Object.Path}) lies across the edge of {picture.Object.Path}.";
        }
        return null;
    }

    /// <summary>
    /// Returns the uppermost picture behind a text if only a part of the text lies on it. Confetti, sparks and the filled part of a progress
    /// bar don't count.
    /// </summary>
    static Graphic? Crossed(Text text, List<Graphic> behind)
    {
        var atlas = Host.Current.Get<Atlas>();
        var letters = text.Placed.Points();
        for (int i = behind.Count - 1; i >= 0; i--)
        {
            var graphic = behind[i];
            if (graphic is not Image { Kind: not ImageKind.Filled } || graphic.Rect.Canvas != text.Rect.Canvas) continue;
            int covered = letters.Count(point => graphic.Placed.Covers(point, atlas));
            if (covered > 0) return covered < letters.Count ? graphic : null;
        }
        return null;
    }
}
