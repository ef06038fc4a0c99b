namespace Hollowmere;

/// <summary>Colours written as text: <c>#</c> and 3, 4, 6 or 8 hexadecimal digits, where the <c>#</c> may be missing.</summary>
public static class ColorUtils
{
    public static string ToRichTextTag(Color color)
    {
        Color32 bytes = color;
        return $"<color=#{bytes.R:X2}{bytes.G:X2}{bytes.B:X2}>";
    }

    public static Color FromHexStringOrWhite(string? hexString) => FromHexString(hexString, Color.White);

    public static Color FromHexString(string? hexString, Color defaultColor)
    {
        string digits = hexString?.TrimStart('#') ?? "";
        if (digits.Length is 3 or 4) digits = string.Concat(digits.Select(digit => new string(digit, 2)));
        if (digits.Length == 6) digits += "FF";
        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return defaultColor;
        return new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }
}
