namespace Hollowmere.Ui;

[PopupData(PopupIds.Contract)]
public sealed record ContractParameters(ContractData ContractData, string HeaderLocaKey, string MessageLocaKey, bool ShowTimer = false);

[PopupData(PopupIds.ShipTrade)]
public sealed record ShipTradeParameters(ContractData? ContractData);

[PopupData(PopupIds.JobContract)]
public sealed record JobContractParameters(JobContractData JobContract);
