namespace Hollowmere.Models.Player;

public partial interface IPlayerModel : IReadOnlyModel
{
    int Level { get; }

    /// <summary>Announces a level-up once the experience suffices; at the highest level it takes away what is above the limit.</summary>
    void CheckAndTriggerPlayerLevelUp();
}
