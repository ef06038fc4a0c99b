using Hollowmere.Models.Boosts;

namespace Hollowmere.Ui;

/// <param name="Boosts">Those to show.</param>
[PopupData(PopupIds.ActiveBoosts)]
public sealed record ActiveBoostsParameters(IReadOnlyList<BoostData> Boosts);
