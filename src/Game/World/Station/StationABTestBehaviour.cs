namespace Hollowmere.World;

/// <summary>Decides once which of the two stations the player has. Of the other one nothing is made.</summary>
public sealed class StationABTestBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] SceneObject _stationNew = null!;

    /// <summary>The address of its template, which is read only when it is shown.</summary>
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
