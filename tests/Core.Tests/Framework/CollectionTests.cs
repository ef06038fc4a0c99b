/*
 * Pins down what callers of the collection helpers could easily assume wrongly: how much is read,
 * which of several equals wins, when an empty key disappears and who owns a stored collection. The
 * aliases select the dictionary types under test and let the sequence helpers be called as plain
 * static methods. Each test builds its own data, but the last one uses the static pool.
 */
using Utils.Collections;
using Utils.Extensions.Collections;
using CommonLists = Corvane.Common.Utils.ListDictionary<string, int>;
using OwnedSets = Utils.Collections.HashSetDictionary<string, int>;
using Sequences = Utils.Extensions.Collections.EnumerableExtensions;

namespace Hollowmere.CoreTests;

public sealed class CollectionTests
{
    [Fact]
    public void Emptiness_reads_one_element_at_most()
    {
        int seen = 0;
        // ForEach acts only as elements are pulled, and one element is enough to prove that a
        // sequence is not empty. So the action runs once, not three times.
        Assert.False(Sequences.IsNullOrEmpty(Sequences.ForEach<int>([1, 2, 3], _ => { seen++; })));
        Assert.Equal(1, seen);
        Assert.True(Sequences.IsNullOrEmpty(""));
        Assert.False(Sequences.IsNullOrEmpty(" "));
        Assert.True(Sequences.IsNullOrEmpty<int>(null));
    }

    [Fact]
    public void Positions_are_picked()
    {
        // Even and Odd count positions from 0, Every counts from 1: a step of 3 picks the third
        // and the sixth. A step of 0 picks nothing instead of failing.
        Assert.Equal(['a', 'c', 'e'], Sequences.Even("abcdef"));
        Assert.Equal(['b', 'd', 'f'], Sequences.Odd("abcdef"));
        Assert.Equal(['c', 'f'], Sequences.Every("abcdef", 3));
        Assert.Empty(Sequences.Every("abcdef", 0));
    }

    [Fact]
    public void The_first_of_equals_is_best_and_sorting_keeps_their_order()
    {
        (char Name, int Key)[] items = [('a', 2), ('b', 1), ('c', 2), ('d', 1)];
        Assert.Equal('b', items.MinObject(item => item.Key).Name);
        Assert.Equal('a', items.MaxObject(item => item.Key).Name);
        // Keys 2, 2, 1, 1 keep a before c and b before d. Reversing an ascending sort would give
        // c, a, d, b.
        Assert.Equal(['a', 'c', 'b', 'd'], items.OrderBy(item => item.Key, ascending: false).Select(item => item.Name));
        Assert.Equal("Sequence is empty.", Assert.Throws<InvalidOperationException>(() => Array.Empty<int>().MinObject(x => x)).Message);
    }

    [Fact]
    public void Shuffling_loses_nothing()
    {
        var numbers = Enumerable.Range(0, 50).ToList();
        Assert.Equal(numbers, Sequences.Shuffle(numbers).Order());
        // The extension shuffles in place, so it gets a copy and the original remains for
        // comparison.
        var shuffled = numbers.ToList();
        shuffled.Shuffle();
        // Chance would leave 50 numbers in order once in 50! shuffles.
        Assert.NotEqual(numbers, shuffled);
        Assert.Equal(numbers, shuffled.Order());
    }

    [Fact]
    public void Weights_are_the_shares_of_all_draws()
    {
        int number = 0;
        // A counter takes the place of chance and is read digit by digit: each call returns the
        // remainder by its bound and leaves the quotient for the next. With number 10, a bound of
        // 4 gives 2, and a following bound of 9 gives 2 again.
        var generator = new WeightedGenerator<char>([new('a', 0), new('b', 1), new('c', 2), new('d', 5)], end =>
        {
            int drawn = number % end;
            number /= end;
            return drawn;
        });
        var draws = new List<char>();
        for (int i = 0; i < generator.Count * generator.TotalWeight; i++)
        {
            number = i;
            draws.Add(generator.Generate());
        }
        // The counts add up to 36 draws, 4 items times a total weight of 9. The total is 9 and not
        // 8 because a weight of 0 counts as 1, which is why a comes as often as b.
        Assert.Equal([4, 4, 8, 20], generator.Select(item => draws.Count(drawn => drawn == item)));
        // More distinct items than there are give null, not a shorter list.
        Assert.Null(generator.GenerateDistinct(5));
        Assert.Equal(['a', 'b', 'c', 'd'], generator.GenerateDistinct(4)!.Order());
    }

    [Fact]
    public void Groups_are_counted()
    {
        (int Category, int Amount)[] items = [(1, 10), (1, 20), (2, 1)];
        // This overload represents a group by its last element, (1, 20), the one below by its
        // first, (1, 10).
        Assert.Equal([((1, 20), 2), ((2, 1), 1)], ArrayUtils.GenerateUniqueWithCounts(items, (a, b) => a.Category == b.Category));
        Assert.Equal([(1, 10), (2, 1)], ArrayUtils.GenerateUniqueWithCounts(items, (a, b) => a.Category == b.Category, out var counts));
        Assert.Equal([2, 1], counts);
    }

    [Fact]
    public void Plain_collection_dictionaries_keep_their_keys()
    {
        var map = new CommonLists();
        // Reading a missing key stores an empty list under it.
        Assert.Empty(map.Get("depot"));
        Assert.True(map.ContainsKey("depot"));
        map.Add("depot", 1);
        Assert.True(map.Remove("depot", 1));
        Assert.False(map.Remove("yard", 1));
        // The keys are "depot", now empty, and "yard", which the failed removal created.
        Assert.Equal(2, map.Count);
    }

    [Fact]
    public void Owning_collection_dictionaries_drop_an_emptied_key_and_use_its_collection_again()
    {
        var map = new OwnedSets { { "depot", 1 } };
        var set = map["depot"];
        Assert.False(map.Remove("yard", 1));
        Assert.True(map.Remove("depot", 1));
        Assert.False(map.ContainsKey("depot"));
        map.Add("yard", 5, 6);
        // The set that "depot" gave up now serves "yard", so a reference kept beyond the removal
        // of its key shows another key's values.
        Assert.Same(set, map["yard"]);
        var mine = new HashSet<int> { 7 };
        map["yard"] = mine;                                              // an existing key keeps its own collection
        // A new key does not take over the given set either. The dictionary holds one of its own,
        // so removing the pair with mine finds no match.
        map["port"] = mine;
        Assert.Equal([5, 6], map["yard"].Order());
        Assert.NotSame(mine, map["port"]);
        Assert.False(map.Remove(KeyValuePair.Create("port", mine)));
    }

    [Fact]
    public void A_value_is_found_by_two_keys()
    {
        var map = new MultiDictionary<int, string, int> { [1, "a"] = 10 };
        // A missing first key reads as the default value, but a missing second key below a known
        // first one throws.
        Assert.Equal(0, map[2, "a"]);
        Assert.Throws<KeyNotFoundException>(() => map[1, "b"]);
        // The duplicate "a" throws after "b" was added, and "b" stays, as its removal on the next
        // line shows.
        Assert.Throws<ArgumentException>(() => map.Add(1, ("b", 1), ("a", 2)));
        Assert.True(map.Remove(1, "a") && map.Remove(1, "b"));
        // Removing by keys leaves the first key with nothing below it, while removing by pair
        // further down drops it as well.
        Assert.Single(map);
        map[1, "c"] = 3;
        Assert.True(map.Remove(1, KeyValuePair.Create("c", 3)));
        Assert.Empty(map);
    }

    [Fact]
    public void Fast_removal_fills_the_gap_with_the_last()
    {
        List<string> list = ["a", "b", "c", "b"];
        // The first "b" goes and the last element, also "b", moves into its place. An ordinary
        // removal would leave a, c, b.
        Assert.True(list.FastRemove("b"));
        Assert.False(list.FastRemove("x"));
        Assert.Equal(["a", "b", "c"], list);
        Assert.Throws<ArgumentOutOfRangeException>(() => list.FastRemoveAt(7));
        Assert.Equal(["c", "b", "a"], list.Swap("a", "c"));
    }

    [Fact]
    public void An_object_given_back_twice_is_refused()
    {
        var list = ListPool<int>.Get();
        list.Add(1);
        ListPool<int>.Release(list);
        // If this were accepted, two later callers could be given the same list.
        Assert.Throws<InvalidOperationException>(() => ListPool<int>.Release(list));
        Assert.Empty(ListPool<int>.Get());
    }
}
