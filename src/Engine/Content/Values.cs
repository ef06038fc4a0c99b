using System.Reflection;

namespace Engine;

/// <summary>Converts texts of content to values. Numbers have a decimal point; several of them are separated by blanks.</summary>
public static class Values
{
    static readonly Dictionary<Type, Func<string, object>> Readers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = text => bool.Parse(text),
        [typeof(char)] = text => char.Parse(text),
        [typeof(byte)] = text => byte.Parse(text, CultureInfo.InvariantCulture),
        [typeof(short)] = text => short.Parse(text, CultureInfo.InvariantCulture),
        [typeof(int)] = text => int.Parse(text, CultureInfo.InvariantCulture),
        [typeof(uint)] = text => uint.Parse(text, CultureInfo.InvariantCulture),
        [typeof(long)] = text => long.Parse(text, CultureInfo.InvariantCulture),
        [typeof(ulong)] = text => ulong.Parse(text, CultureInfo.InvariantCulture),
        [typeof(float)] = text => Number(text),
        [typeof(double)] = text => double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture),
        [typeof(Vector2)] = text => Numbers(text, 2) is var n ? new Vector2(n[0], n[1]) : default,
        [typeof(Vector3)] = text => Numbers(text, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default,
        [typeof(Vector4)] = text => Numbers(text, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default,
        [typeof(Quaternion)] = text => Numbers(text, 3) is var n ? Angles.Turn(new Vector3(n[0], n[1], n[2])) : default,
        [typeof(Int2)] = text => Numbers(text, 2) is var n ? new Int2((int)n[0], (int)n[1]) : default,
        [typeof(Int3)] = text => Numbers(text, 3) is var n ? new Int3((int)n[0], (int)n[1], (int)n[2]) : default,
        [typeof(Rect)] = text => Numbers(text, 4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : default,
        [typeof(IntRect)] = text => Numbers(text, 4) is var n ? new IntRect((int)n[0], (int)n[1], (int)n[2], (int)n[3]) : default,
        [typeof(Bounds)] = text => Numbers(text, 6) is var n ? new Bounds(new(n[0], n[1], n[2]), new(n[3], n[4], n[5])) : default,
        [typeof(IntBounds)] = text => Numbers(text, 6) is var n
            ? new IntBounds(new((int)n[0], (int)n[1], (int)n[2]), new((int)n[3], (int)n[4], (int)n[5])) : default,
        [typeof(Color)] = text => Palette.Read(text),
        [typeof(Color32)] = text => (Color32)Palette.Read(text),
        [typeof(Curve)] = Curve.Parse,
        [typeof(Gradient)] = ParseGradient,
        [typeof(Ease)] = text => Ease.Find(text)
            ?? throw new FormatException($"no ease is called '{text}'.{Suggestion.For(text, Ease.Names)}"),
    };

    public static bool Reads(Type type) => type.IsEnum || Readers.ContainsKey(Bare(type)) || Bare(type).IsEnum || OwnReader(type) != null;

    /// <summary>Converts a text to a value. Throws a FormatException that says what was expected.</summary>
    public static object Read(Type type, string text)
    {
        type = Bare(type);
        try
        {
            if (type.IsEnum) return ReadEnum(type, text);
            if (Readers.TryGetValue(type, out var read)) return read(text);
            return OwnReader(type)!.Invoke(null, [text])!;
        }
        catch (Exception problem) when (problem is FormatException or OverflowException or TargetInvocationException)
        {
            string reason = (problem.InnerException ?? problem).Message;
            throw new FormatException(type.IsPrimitive ? $"'{text}' is no {Called(type)}" : reason);
        }
    }

    public static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    public static float[] Numbers(string text, int count)
    {
        string[] words = Words(text);
        if (words.Length != count) throw new FormatException($"'{text}' has {words.Length} numbers, not {count}");
        float[] numbers = new float[count];
        for (int i = 0; i < count; i++)
        {
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                throw new FormatException($"'{words[i]}' is no number");
        }
        return numbers;
    }

    public static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    static Type Bare(Type type) => Nullable.GetUnderlyingType(type) ?? type;

    static string Called(Type type) =>
        type == typeof(bool) ? "'true' or 'false'" : type == typeof(float) || type == typeof(double) ? "number" : "whole number";

    /// <summary>Returns the type's own Parse method, if it has one. So the game can add types that content may use.</summary>
    static MethodInfo? OwnReader(Type type)
    {
        var parse = type.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string)]);
        return parse?.ReturnType == type ? parse : null;
    }

    static object ReadEnum(Type type, string text)
    {
        long value = 0;
        foreach (string word in Words(text.Replace(',', ' ')))
        {
            if (!char.IsLetter(word[0]) || !Enum.TryParse(type, word, ignoreCase: true, out object? part))
                throw new FormatException($"{type.Name} has no '{word}'.{Suggestion.For(word, Enum.GetNames(type))}");
            value |= Convert.ToInt64(part, CultureInfo.InvariantCulture);
        }
        return Enum.ToObject(type, value);
    }

    static Gradient ParseGradient(string text) => new([.. text.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(key =>
    {
        string[] parts = key.Split('@', StringSplitOptions.TrimEntries);
        return new GradientKey(Palette.Read(parts[0]), parts.Length > 1 ? Number(parts[1]) : 0);
    })]);
}
