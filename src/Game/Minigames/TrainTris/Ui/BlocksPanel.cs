namespace Hollowmere.Minigames;

/// <summary>
/// The blocks of the tray. When the active block is placed, kept for later or discarded, the next one moves up, and a new one is dealt.
/// </summary>
public sealed class BlocksPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] SceneObject _storage = null!;
    [Wire] BlockButton _nextButton = null!, _activeButton = null!;
    [Wire] SavedBlockButton _freeSavedBlockButton = null!, _passSavedBlockButton = null!;
    [Wire] UITileGrid _ghost = null!;

    TrainTrisGameManager _gameManager = null!;

    public IReadOnlyList<BlockButton> BlockButtons => field ??= [_nextButton, _activeButton, _freeSavedBlockButton, _passSavedBlockButton];

    /// <summary>The saved blocks.</summary>
    public SceneObject Storage => _storage;

    public void Init(TrainTrisGameManager game, TrainTrisYard yard)
    {
        _gameManager = game;
        foreach (var button in BlockButtons) button.Init(game, yard, Object.Rect!, _ghost);
        Deal();
    }

    /// <summary>
    /// Registers the events only once, not whenever the panel is enabled, so that they also arrive while a popup hides the tray.
    /// </summary>
    protected override void WhenCreated()
    {
        RegisterEvent<TrainTrisEvents.OnBlockPlaced>(e => OnBlockLeft(e.FromButtonType));
        RegisterEvent<TrainTrisEvents.OnBlockDiscarded>(e => OnBlockLeft(e.ButtonType));
        RegisterEvent<TrainTrisEvents.OnBlockSaved>(_ => HandleNextAndActiveSlots());
        RegisterEvent<TrainTrisEvents.OnActiveWagonChanged>(_ => Deal());
        RegisterEvent<TrainTrisEvents.OnBlockDragEnded>(_ => ForEach(static button => button.ResetTemporalVisuals()));
        RegisterEvent<TrainTrisEvents.OnConsumableActivated>(e => ForEach(button => button.ActivateConsumable(e.ConsumableId)));
        RegisterEvent<TrainTrisEvents.OnConsumableDeactivated>(_ => ForEach(static button => button.DeactivateConsumable()));
    }

    void ForEach(Action<BlockButton> change)
    {
        foreach (var button in BlockButtons) change(button);
    }

    /// <summary>Deals the first blocks of a wagon. Saved blocks are lost.</summary>
    void Deal()
    {
        ForEach(static button => button.Clear());
        _nextButton.SetBlock(_gameManager.GenerateBlock());
        _activeButton.SetBlock(_gameManager.GenerateBlock());
    }

    void OnBlockLeft(BlockButtonType from)
    {
        if (from == BlockButtonType.Active) HandleNextAndActiveSlots();
    }

    /// <summary>Lets the next block move up.</summary>
    void HandleNextAndActiveSlots()
    {
        _activeButton.TakeFrom(_nextButton);
        _nextButton.Deal(_gameManager.GenerateBlock());
    }
}
