namespace Hollowmere.Server;

/// <summary>Why the server refuses something. The game knows what to do about each.</summary>
enum Refusal
{
    None = 0,
    UnknownToken = 2,
    NoSession = 3,
    OldGame = 4,
    Closed = 5,
    DeletionScheduled = 13,
    ExpiredCode = 10001,
    UnknownCode = 10002,
    UsedCode = 10003,
    TooManyCodes = 10004,
    BadName = 10030,
    ModelsHaveParted = 40001,
    WrongBatch = 40002,
    DamagedSave = 40003,
    FullDisk = 40004,
    LostSave = 40005,
    FaultyGame = 40006,
    Forbidden = 40403,
    NotHere = 40404,
}

/// <summary>
/// The server's answer. A refusal is sent as an answer, too, since the game repeats a request that ends with an HTTP error.
/// </summary>
sealed class Answer : ResponseData<object>
{
    public static Answer Ok(object? data = null) => new() { Success = true, Data = data };

    /// <summary>The game shows a translated text for each reason. The message is only for codes that it does not know.</summary>
    public static Answer Refuse(Refusal reason) =>
        new() { Error = new() { Code = (long)reason, Message = "This is not available here.", ErrorMessage = reason.ToString() } };
}
