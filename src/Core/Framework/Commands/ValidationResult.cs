namespace Hollowmere;

/// <param name="Code">0: the command may run; else the reason, one of the feature's error codes.</param>
public readonly record struct ValidationResult(int Code)
{
    public static readonly ValidationResult Pass = new(0);

    public bool IsFail => Code != 0;

    public override int GetHashCode() => Code;
}
