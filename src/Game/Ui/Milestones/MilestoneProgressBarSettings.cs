namespace Hollowmere.Ui;

/// <summary>The look of a track's progress bar, by the article that the track collects.</summary>
[Wire]
public sealed class MilestoneProgressBarSettings : DataAsset
{
    public ProgressVisual DefaultVisual { get; private set; } = new();
    public List<ProgressVisual> Visuals { get; private set; } = [];

    public ProgressVisual GetVisual(int articleId) => Visuals.Find(visual => visual.ArticleId == articleId) ?? DefaultVisual;

    [Wire]
    public sealed class ProgressVisual
    {
        public int ArticleId { get; private set; }
        public Sprite Sprite { get; private set; } = null!;
        public Color Color { get; private set; }

        /// <summary>Gives the filling of a progress bar this look.</summary>
        public void Show(Slider bar)
        {
            var fill = bar.Fill!.Get<Image>()!;
            (fill.Sprite, fill.Color) = (Sprite, Color);
        }
    }
}
