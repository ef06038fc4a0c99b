namespace Hollowmere.Ui;

/// <summary>The step on which the winner of a place stands, with a medal, and with laurels for the first places.</summary>
public sealed class CompetitionTrophyHeader : Behaviour
{
    [Wire] Image _medal = null!, _step = null!, _leftWing = null!, _rightWing = null!;
    [Wire] Text _placeText = null!;

    /// <summary>The looks of the places, from the first on. The last one serves all further places.</summary>
    [Wire] List<Visual> _visuals = [];

    /// <param name="position">The place; 0 if the prize is not for one.</param>
    /// <param name="customText">What the step says instead of the place.</param>
    public void Init(int position, string? customText = null)
    {
        var visual = position == 0 ? _visuals[^1] : _visuals[Math.Clamp(position, 1, _visuals.Count) - 1];
        (_medal.Sprite, _step.Sprite) = (visual.TrophyMedalSprite, visual.TrophyMainSprite);
        _leftWing.Color = _rightWing.Color = visual.TrophyWingColor;
        _placeText.Value = customText ?? "GUI1280".Translate(position);
    }

    [Wire]
    public sealed class Visual
    {
        public Sprite TrophyMedalSprite { get; private set; } = null!;
        public Sprite TrophyMainSprite { get; private set; } = null!;

        /// <summary>The colour of the laurels; clear for places without any.</summary>
        public Color TrophyWingColor { get; private set; }
    }
}
