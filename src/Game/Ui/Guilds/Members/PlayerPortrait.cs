namespace Hollowmere.Ui;

/// <summary>A player's portrait with their level.</summary>
public sealed class PlayerPortrait : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _avatarImage = null!;
    [Wire] Text _levelText = null!;

    /// <summary>Shows a player; hidden as long as they aren't known.</summary>
    public void Init(PlayerData? player)
    {
        this.ShowWhenHere(player != null);
        _levelText.Value = $"{player?.Level}";
        if (player != null) Context.Assets.LoadSprite(_avatarImage, Context.Definitions.GetOrDefaultAvatar(player.AvatarId).SpriteId);
    }
}

public static class GuildPeople
{
    /// <summary>Returns a player's profile. An outdated one is used until the new one has arrived.</summary>
    public static PlayerData? Latest(this PlayerPresenter players, string? storageId) =>
        players.Get(storageId) ?? players.GetEntry(storageId ?? "")?.Data;
}
