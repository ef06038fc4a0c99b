namespace Hollowmere.Server;

/// <summary>
/// A player's random numbers. Each purpose has a sequence of its own, whose position is saved with the player. So a batch that is repeated
/// after a failure gets the same numbers.
/// </summary>
sealed class Chance(Save save, PlayerRow player)
{
    readonly Dictionary<string, Stream> _streams = [];

    public Random this[string purpose] => _streams.TryGetValue(purpose, out var known) ? known : _streams[purpose] = Open(purpose);

    public void Keep()
    {
        foreach (var (purpose, stream) in _streams)
            if (stream.Count != stream.Kept)
                save.Execute("INSERT OR REPLACE INTO random (player, stream, count) VALUES (?, ?, ?)",
                    player.Id, purpose, stream.Kept = stream.Count);
    }

    Stream Open(string purpose)
    {
        ulong seed = (ulong)player.Seed;
        foreach (char letter in purpose) seed = Mix(seed + letter);
        return new(seed, save.First<StreamRow>("SELECT count FROM random WHERE player = ? AND stream = ?", player.Id, purpose)?.Count ?? 0);
    }

    public static ulong Mix(ulong value)
    {
        value += 0x9E3779B97F4A7C15;
        value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9;
        value = (value ^ (value >> 27)) * 0x94D049BB133111EB;
        return value ^ (value >> 31);
    }

    sealed class StreamRow
    {
        [Column("count")] public long Count { get; set; }
    }

    sealed class Stream(ulong seed, long count) : Random
    {
        public long Count { get; private set; } = count;
        public long Kept { get; set; } = count;

        public override int Next() => Next(int.MaxValue);
        public override int Next(int maxValue) => (int)(Sample() * maxValue);
        public override int Next(int minValue, int maxValue) => minValue + (int)(Sample() * ((long)maxValue - minValue));
        public override double NextDouble() => Sample();
        protected override double Sample() => (Mix(seed + (ulong)Count++ * 0x9E3779B97F4A7C15) >> 11) * (1.0 / (1UL << 53));
    }
}
