namespace Hollowmere.Minigames;

/// <summary>The fixed values of wagon packing. Sizes and colours are in its templates.</summary>
static class TrainTrisConstants
{
    public const string LogTag = "TrainTris";

    /// <summary>The block into which any other can be changed.</summary>
    public const int MorphBlockId = 1;

    /// <summary>The tier whose crate has a special content, which is also shown in a special way.</summary>
    public const int WagonSpecialRewardId = 2;

    public const string RewardRegular = "reward_regular", RewardSpecial = "reward_special";

    /// <summary>How long a full wagon is seen before the next one comes, in seconds.</summary>
    public const double AdvanceToNextWagonDelay = 2.5;

    /// <summary>A train of somebody else crosses the picture once in a run, after a time between these, in seconds.</summary>
    public const float MinIdleTrainDelay = 10, MaxIdleTrainDelay = 30;

    /// <summary>How long a wagon's result counts up, and when and how long the cargo counts up before the next run, in seconds.</summary>
    public const float WagonResultAnimationDuration = 2, ProgressAnimationDelay = 1.2f, ProgressAnimationDuration = 1;

    /// <summary>The picture of the next goal, once there is none.</summary>
    public const string CheckMark = "ui_check_mark_icon_2";

    public const string CarveAudioClip = "tt_carve", DiscardAudioClip = "tt_discard", MorphAudioClip = "tt_morph";
    public const string TakeAudioClip = "tt_take", PlaceAudioClip = "tt_place", RotateAudioClip = "tt_rotate";

    /// <summary>The sounds of a crate that is won, and of the one for a full wagon.</summary>
    public const string RewardAudioClip = "tt_reward", RewardFullAudioClip = "tt_reward_full";

    /// <summary>The first blocks of the first run.</summary>
    public static IReadOnlyList<(int Id, int Rotation)> TutorialBlocks { get; } = [(3, 0), (4, 0), (3, 1)];
}
