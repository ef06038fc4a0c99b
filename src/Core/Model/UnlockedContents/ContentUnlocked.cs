namespace Hollowmere.Models.UnlockedContents;

public sealed class ContentUnlockedData : ICommandData
{
    public UnlockedContentSessionData? UnlockedContent { get; set; }
}

/// <summary>Adds an unlock that the server has sent. Its definition determines when it can be claimed.</summary>
[BackendCommand("UnlockedContent:New")]
public sealed class ContentUnlocked : BackendCommandBase<GameModelContext, ContentUnlockedData>
{
    protected override void Execute(ContentUnlockedData data)
    {
        if (data.UnlockedContent is { } content)
            Context.Get<UnlockedContentModel>().Add(content.DefinitionId, content.UnlockedAt, null, true);
    }
}
