namespace Hollowmere.Models;

/// <param name="Reason">From 1 on, in the order in which the reasons are shown.</param>
[AsyncCommand("Game:DeleteAccount")]
public readonly record struct DeleteAccountInput(int Reason) : ICommandInputData;

/// <summary>Cancels the deletion of the account.</summary>
[AsyncCommand("Game:KeepAccount")]
public readonly record struct KeepAccountInput : ICommandInputData;
