namespace Hollowmere.Ui;

/// <summary>A player's portrait with his level.</summary>
public sealed class GuildFace : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _avatarImage = null!;
    [Wire] Text _levelText = null!;

    /// <summary>Not there while the player is not known.</summary>
    public void Init(PlayerData? player)
    {
        this.ShowWhenHere(player != null);
        _levelText.Value = $"{player?.Level}";
        if (player != null) Context.Assets.LoadSprite(_avatarImage, Context.Definitions.GetOrDefaultAvatar(player.AvatarId).SpriteId);
    }
}

public static class GuildPeople
{
    /// <summary>A profile that has grown old serves until the new one has come.</summary>
    public static PlayerData? Latest(this PlayerPresenter players, string? storageId) =>
        players.Get(storageId) ?? players.GetEntry(storageId ?? "")?.Data;
}
