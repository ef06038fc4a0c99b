namespace Hollowmere.Minigames;

/// <summary>What the views of wagon packing have in common.</summary>
static class TrainTrisConstants
{
    public const string CarveAudioClip = "tt_carve", DiscardAudioClip = "tt_discard", MorphAudioClip = "tt_morph";
    public const string TakeAudioClip = "tt_take", PlaceAudioClip = "tt_place", RotateAudioClip = "tt_rotate";

    /// <summary>The sounds of a crate that is won, and of the one for a full wagon.</summary>
    public const string RewardAudioClip = "tt_reward", RewardFullAudioClip = "tt_reward_full";
}
