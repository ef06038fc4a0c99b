namespace Hollowmere.Models.UnlockedContents;

public sealed class ContentUnlockedData : ICommandData
{
    public UnlockedContentSessionData? UnlockedContent { get; set; }
}

/// <summary>The server unlocks; when the claim follows is up to the definition.</summary>
[BackendCommand("UnlockedContent:New")]
public sealed class ContentUnlocked : BackendCommandBase<GameModelContext, ContentUnlockedData>
{
    protected override void Execute(ContentUnlockedData data)
    {
        if (data.UnlockedContent is { } content)
            Context.Get<UnlockedContentModel>().Add(content.DefinitionId, content.UnlockedAt, null, true);
    }
}
