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
    BadName = 10030,
    ModelsHaveParted = 40001,
    WrongBatch = 40002,
    DamagedSave = 40003,
    FullDisk = 40004,
    Forbidden = 40403,
    NotHere = 40404,
}

/// <summary>The server's answer. A refusal is an answer too: the game repeats a request whose status is an error.</summary>
sealed class Answer : ResponseData<object>
{
    public static Answer Ok(object? data = null) => new() { Success = true, Data = data };

    public static Answer Refuse(Refusal reason, string? text = null) =>
        new() { Error = new() { Code = (long)reason, Message = text ?? TextOf(reason), ErrorMessage = reason.ToString() } };

    /// <summary>Shown as it is for the codes of which the game knows no text of its own.</summary>
    static string TextOf(Refusal reason) => reason switch
    {
        Refusal.ModelsHaveParted => "Something did not add up. We are loading your last sound state.",
        Refusal.WrongBatch => "Something arrived twice. We are loading your last sound state.",
        Refusal.FullDisk => "The disk is full, so your last steps could not be saved. Please make some room and restart.",
        _ => "This is not available here.",
    };
}
