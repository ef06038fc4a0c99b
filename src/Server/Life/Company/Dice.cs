namespace Hollowmere.Server;

/// <summary>Random numbers without a state: the same words and numbers always give the same result.</summary>
readonly record struct Dice(ulong Seed)
{
    public static Dice Of(string purpose) => default(Dice).With(purpose);

    /// <summary>From 0 to below 1.</summary>
    public double Value => (Seed >> 11) * (1.0 / (1UL << 53));

    public Dice With(long number) => new(Chance.Mix(Seed + (ulong)number));
    public Dice With(string word) => word.Aggregate(this, (dice, letter) => dice.With(letter));

    public int Below(int count) => (int)(Value * count);
    public double Between(double least, double most) => least + Value * (most - least);
}
