namespace Hollowmere.Models.Player;

public static partial class PlayerErrors
{
    public const int InsufficientLevel = 4000;
}
