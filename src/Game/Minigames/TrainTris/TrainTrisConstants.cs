namespace Hollowmere.Minigames;

/// <summary>The fixed values of wagon packing. Sizes and colours are in its templates.</summary>
static class TrainTrisConstants
{
    public const string LogTag = "TrainTris";

    /// <summary>The block into which any other can be changed.</summary>
    public const int MorphBlockId = 1;

    /// <summary>The tier of the crate that has a special content. That content is shown by a template of its own.</summary>
    public const int WagonSpecialRewardId = 2;

    public const string RewardRegular = "reward_regular", RewardSpecial = "reward_special";

    /// <summary>How long a full wagon is seen before the next one comes, in seconds.</summary>
    public const double AdvanceToNextWagonDelay = 2.5;

    /// <summary>
    /// The shortest and the longest time until a train that isn't the player's crosses the picture, once in a run, in seconds.
    /// </summary>
    public const float MinIdleTrainDelay = 10, MaxIdleTrainDelay = 30;

    /// <summary>
    /// How long the result of a wagon counts up; when the cargo begins to count up before the next run, and for how long. In seconds.
    /// </summary>
    public const float WagonResultAnimationDuration = 2, ProgressAnimationDelay = 1.2f, ProgressAnimationDuration = 1;

    /// <summary>The picture that is shown in place of the next unlock when everything is unlocked.</summary>
    public const string CheckMark = "ui_check_mark_icon_2";

    public const string CarveAudioClip = "tt_carve", DiscardAudioClip = "tt_discard", MorphAudioClip = "tt_morph";
    public const string TakeAudioClip = "tt_take", PlaceAudioClip = "tt_place", RotateAudioClip = "tt_rotate";

    /// <summary>The sounds of a crate that is won, and of the one for a full wagon.</summary>
    public const string RewardAudioClip = "tt_reward", RewardFullAudioClip = "tt_reward_full";

    /// <summary>The first blocks of the first run.</summary>
    public static IReadOnlyList<(int Id, int Rotation)> TutorialBlocks { get; } = [(3, 0), (4, 0), (3, 1)];
}
