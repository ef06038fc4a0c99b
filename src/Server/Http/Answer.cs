using Hollowmere.Backend;

namespace Hollowmere.Server;

/// <summary>Why the server refuses something; the game knows what to do about each.</summary>
enum Refusal
{
    UnknownToken = 2,
    NoSession = 3,
    ModelsHaveParted = 40001,
    WrongBatch = 40002,
    NotHere = 40404,
}

/// <summary>
/// The server's answer. A refusal is an answer too: the game repeats a request whose status is an error.
/// </summary>
sealed class Answer : ResponseData<object>
{
    public static Answer Ok(object? data = null) => new() { Success = true, Data = data };

    public static Answer Refuse(Refusal reason, string message) => new() { Error = new() { Code = (long)reason, Message = message } };
}
