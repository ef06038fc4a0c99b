namespace Hollowmere.Ui;

/// <param name="Strategy">What the roulette sells or gives; it serves one opening.</param>
[PopupData(PopupIds.Roulette)]
public sealed record TrainRouletteParameters(TrainRouletteStrategy Strategy, Action? OnClose = null);

/// <summary>The roulette has gone from the screen.</summary>
public readonly record struct OnTrainRouletteClosed : IEvent;
