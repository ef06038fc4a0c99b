namespace Hollowmere.Ui;

/// <summary>Tells from which level on something is available, until the player has reached that level.</summary>
public sealed class LockedByLevelModule : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _levelText = null!;
    [Wire] UiRect _lockHolder = null!;

    public bool IsLocked { get; private set; }

    /// <param name="levelNeeded">The first level; 0 if there is no limit.</param>
    public void Init(int levelNeeded)
    {
        IsLocked = Context.GetModel<IPlayerModel>().Level < levelNeeded;
        _levelText.Value = "GUI011".Translate(levelNeeded);
        _lockHolder.SetActive(IsLocked);
    }
}
