namespace Engine;

/// <summary>Something wrong in a content file, in the form that editors and build logs turn into a link.</summary>
public readonly record struct Problem(string File, int Line, int Column, string Text)
{
    public override string ToString() => $"{File}({Line},{Column}): error: {Text}";
}

/// <summary>A content file that cannot be used at all; the message names every reason.</summary>
public sealed class ContentException(string message) : Exception(message);
