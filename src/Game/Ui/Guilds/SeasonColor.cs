namespace Hollowmere.Ui;

/// <summary>Gives a graphic the colour of the season, and hides it while there is none.</summary>
public sealed class SeasonColor : RefreshingView
{
    [Wire] Corvane.Common.Utils.VerticalGradient _gradient = null!;

    /// <summary>How strong the colour is at the top and at the foot, from 0 to 1.</summary>
    [Wire] float _strength = 0.5f, _footStrength;

    protected override void WhenCreated() => RefreshOn<SeasonEvents.OnSeasonChanged>();

    protected override void Refresh()
    {
        var color = Context.GetModel<ISeasonModel>().Current?.Definition.Presentation.BackgroundColor ?? Color.Clear;
        _gradient.SetColors(color with { A = color.A * _strength }, color with { A = color.A * _footStrength });
    }
}
