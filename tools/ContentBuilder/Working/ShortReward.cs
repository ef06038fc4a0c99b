using System.Globalization;
using System.Text.RegularExpressions;
using ContentBuilder.Reading;

namespace ContentBuilder.Working;

/// <summary>Reads "gold 200; box @free_box; unlock @sawmill after 3600; keys 2 *5; timber x2; pay 2".</summary>
sealed partial class ShortReward(Tables tables, Economy economy, Report report)
{
    /// <summary>Returns the items of a cell for a player level. The word "pay" in the cell stands for the given pay.</summary>
    public List<Item> Read(string text, int level, Pay? pay, Place place)
    {
        var items = new List<Item>();
        foreach (string part in text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            string[] words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            int weight = 0;
            if (words[^1].StartsWith('*') && int.TryParse(words[^1][1..], out weight)) words = words[..^1];
            double times = 1;
            if (pay != null
                && (words is ["pay"] || (words is ["pay", var factor] && double.TryParse(factor, CultureInfo.InvariantCulture, out times))))
                items.AddRange(economy.PayOut(pay, times));
            else if (ReadItem(words, level, place) is { } item)
                items.Add(item with { Weight = weight });
            else
                report.Error(place, $"\"{part}\" is no reward: write it like gold 200 or box @free_box");
        }
        return items;
    }

    Item? ReadItem(string[] words, int level, Place place)
    {
        if (words.Length == 0) return null;
        var kind = Array.Find(Item.Kinds, kind => kind.Word == words[0]);
        if (words.Length > 1 && kind.Word != null)
        {
            int amount = words[0] == "unlock" ? 0 : 1;
            if (words.Length > 2 && !int.TryParse(words[^1], out amount)) return null;
            return new(kind.Kind, tables.Id(kind.Table, words[1], place), amount);
        }
        if (words.Length != 2 || !AmountText().IsMatch(words[1])) return null;
        int article = tables.Id("article", words[0], place);
        return Item.Of(article, words[1][0] == 'x'
            ? economy.Amount(article, double.Parse(words[1][1..], CultureInfo.InvariantCulture), economy.Home(level), level)
            : int.Parse(words[1], CultureInfo.InvariantCulture));
    }

    [GeneratedRegex(@"^(-?\d{1,9}|x\d+(\.\d+)?)$")]
    private static partial Regex AmountText();
}
