namespace Hollowmere.Models.Prestige;

public interface IPrestigeModel : IReadOnlyModel
{
    /// <summary>
    /// Returns the current contest of a category; null if there is none or the player's level is too low. While the contest can be played,
    /// this also makes the player take part.
    /// </summary>
    PrestigeData? Get(string category);
}

[Model("prestige")]
public sealed class PrestigeModel : ModelBase<PrestigesSessionData>, IPrestigeModel
{
    readonly List<PrestigeData> _prestigeData = [];

    protected override void Init(PrestigesSessionData? initialData)
    {
        foreach (var data in initialData?.Prestiges ?? []) Add(data);
    }

    public override PrestigesSessionData Export() => new() { Prestiges = _prestigeData.ConvertAll(prestige => prestige.Export()) };

    public void Add(PrestigeSessionData data)
    {
        if (Context.Definitions.Find<PrestigeDefinition>(data.DefinitionId) is not { } definition) return;
        _prestigeData.Add(new PrestigeData(data, definition, Context.Definitions));
        TriggerEventAsync(new PrestigeEvents.OnPrestigeAdded(data.DefinitionId));
    }

    public PrestigeData? Get(string category)
    {
        if (Find(category) is not { } prestige) return null;
        if (!prestige.HasJoined && prestige.Activity.IsPlayable(Context.ServerTime))
            Context.Environment.IssueCommand(new ActivatePrestigeInput(category, prestige.DefinitionId));
        return prestige;
    }

    /// <summary>Like <see cref="Get"/>, but does not make the player take part.</summary>
    public PrestigeData? Find(string category)
    {
        if (!CanParticipate(category)) return null;
        foreach (var prestige in _prestigeData)
            if (prestige.PrestigeType == category && prestige.Activity.IsValid(Context.ServerTime)) return prestige;
        return null;
    }

    public bool CanParticipate(string category)
    {
        foreach (var prestige in _prestigeData)
            if (prestige.PrestigeType == category) return Context.Get<PlayerModel>().Level >= prestige.Definition.LevelFrom;
        return false;
    }
}
