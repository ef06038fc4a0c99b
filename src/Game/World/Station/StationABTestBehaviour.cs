namespace Hollowmere.World;

/// <summary>Decides once which of the two stations the player has. Nothing of the other one is created.</summary>
public sealed class StationABTestBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] SceneObject _stationNew = null!;

    /// <summary>The path of the older station's template, which is only loaded if that station is shown.</summary>
    [Wire] string _stationOld = "";

    protected override void WhenCreated()
    {
        if (Context.Definitions.IsStationReworked()) return;
        _stationNew.Transform.SetParent(null, keepWorld: false);
        Destroy(_stationNew);
        Host.Current.Get<PreparedScenery>().Discard();
        Clone(Assets.Load<SceneObject>(_stationOld), Transform).Transform.SiblingIndex = 0;
    }
}
