using Corvane.Common.AssetProvider;

namespace Hollowmere.World;

/// <summary>Shows what stands at a place because of its jobs, such as the stalls of a market.</summary>
public sealed class DynamicLocationBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const string Folder = "job_location/";

    readonly Dictionary<int, IAssetInstanceHandle> _handles = [];

    [Wire] Transform? _prefabParent;

    /// <summary>Shows the objects that belong to the jobs of the place now, and removes all others.</summary>
    public void Init(int locationId)
    {
        foreach (var definition in Context.Definitions.Get<JobLocationDefinition>() ?? [])
        {
            if (definition.LocationId != locationId || IsVisible(definition) == _handles.ContainsKey(definition.Id)) continue;
            if (_handles.Remove(definition.Id, out var gone)) gone.Release();
            else
                _handles[definition.Id] = Context.Assets.InstantiateAsset(
                    Folder + definition.AssetName, _prefabParent ?? Transform, onCompleted: null, shouldRetry: true);
        }
    }

    public void Clear()
    {
        foreach (var handle in _handles.Values) handle.Release();
        _handles.Clear();
    }

    protected override void WhenDestroyed() => Clear();

    bool IsVisible(JobLocationDefinition definition) =>
        definition.AssetName != "" && Context.GetModel<IPlayerModel>().Level >= definition.LevelFrom
        && (definition.EventId == 0 || Context.GetModel<IEventModel>().IsValid(definition.EventId));
}
