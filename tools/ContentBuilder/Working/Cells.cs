using System.Globalization;
using System.Text.RegularExpressions;
using ContentBuilder.Reading;

namespace ContentBuilder.Working;

/// <summary>Turns a written cell into the value that the database holds, by the rule of its column.</summary>
sealed partial class Cells(Tables tables, ShortReward rewards, Report report)
{
    /// <summary>The table for each number in unlocked_content.content_type.</summary>
    static readonly string[] Content =
        ["", "train", "destination", "city_loop_building", "factory", "job_location_v2", "milestone", "contract_slot", "avatar",
            "logistics_track"];

    public object Read(Column column, LevelRow row)
    {
        var (rule, place, text) = (column.Rule, row.Written.At(column.Name), row.Written[column.Name]);
        if (rule.NamesByContentType) text = FindContent(text, row.Written, place);
        if (rule.Names is { } names) text = Resolve(text, rule, names, place);
        if (rule.Format == Format.Json) text = Json(text, rule, row, place);
        if (rule.Format == Format.Pairs) text = string.Join('|', Parts(text).Select(pair => pair.Replace(' ', ';')));
        CheckFormat(column, text, place);
        return column.Kind switch
        {
            Kind.Text => text,
            Kind.Integer => text == "" ? 0 : int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int whole)
                ? whole : Wrong(place, $"{column.Name}: \"{text}\" is no whole number of 32 bits"),
            _ => text == "" ? 0.0 : double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double real)
                ? real : Wrong(place, $"{column.Name}: \"{text}\" is no number; write it like 0.5"),
        };
    }

    string FindContent(string text, WrittenRow row, Place place)
    {
        int type = row.Int("content_type");
        if (!text.StartsWith('@')) return text;
        if (type > 0 && type < Content.Length) return tables.Find(Content[type], text, place);
        report.Error(place, $"content_type {type} names no table, so {text} cannot be found");
        return "0";
    }

    string Resolve(string text, Rule rule, (string Table, string Column) names, Place place)
    {
        string[] parts = rule.IsList ? text.Split(';') : [text];
        string owner = tables.Owner(names.Table, names.Column);
        for (int i = 0; i < parts.Length; i++)
        {
            if (parts[i].StartsWith('@')) parts[i] = tables.Find(owner, parts[i], place);
            else if (!(parts[i] is "" or "0" && rule.MayBeNone) && !tables.ValuesOf(names.Table, names.Column).Contains(parts[i]))
                report.Error(
                    place,
                    parts[i] == ""
                        ? $"this cell must name a row of {names.Table}"
                        : $"no row of {names.Table} has the {names.Column} {parts[i]}");
        }
        return string.Join(';', parts);
    }

    string Json(string text, Rule rule, LevelRow row, Place place)
    {
        if (text == "") return "";
        if (text[0] is '{' or '[')
        {
            if (JsonText.Fault(rule.Json, text) is { } fault) report.Error(place, $"this is no {rule.Json}: {fault}");
            return text;
        }
        if (JsonText.Shade(rule.Json, text) is { } shade) return shade;
        if (rule.Json == "[Requirement]") return JsonText.Write(Parts(text).Select(part => Requirement.Read(part, tables, place, report)));
        var items = rewards.Read(text, row.Level, row.Pay, place);
        if (rule.Json == "Reward") return JsonText.Write(new Reward(items));
        if (rule.Json == "[Article]") return JsonText.Write(items.Select(Amount.Of));
        if (rule.Json != "Article") report.Error(place, $"write this {rule.Json} as JSON, beginning with {{");
        else if (items.Count != 1) report.Error(place, "this cell takes exactly one article, like gold 200");
        else return JsonText.Write(Amount.Of(items[0]));
        return "";
    }

    void CheckFormat(Column column, string text, Place place)
    {
        var rule = column.Rule;
        var parts = rule.IsList ? Parts(text) : text == "" ? [] : [text];
        foreach (string part in parts)
        {
            if (!Fits(rule.Format, part)) report.Error(place, $"{column.Name}: {Wanted(rule.Format, part)}");
            else if (rule.Choices.Length > 0 && !rule.Choices.Contains(part))
                report.Error(
                    place,
                    $"{column.Name}: \"{part}\" is not one of {string.Join(", ", rule.Choices)}{Nearest.Hint(part, rule.Choices)}");
        }
    }

    static bool Fits(Format format, string text) => format switch
    {
        Format.Int => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _),
        Format.Bool => text is "0" or "1",
        Format.Colour => Colour().IsMatch(text),
        Format.Date => DateTime.TryParseExact(text, "yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture, DateTimeStyles.None, out _),
        _ => true,
    };

    static string Wanted(Format format, string text) => $"\"{text}\" " + format switch
    {
        Format.Int => "is no whole number",
        Format.Bool => "must be 0 or 1",
        Format.Colour => "is no colour; write six hex digits like F0B63A",
        _ => "is no date; write it like 2024-12-24T08:00:00Z",
    };

    object Wrong(Place place, string sentence)
    {
        report.Error(place, sentence);
        return 0;
    }

    static string[] Parts(string text) => text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    [GeneratedRegex("^#?[0-9A-Fa-f]{6}$")]
    private static partial Regex Colour();
}
