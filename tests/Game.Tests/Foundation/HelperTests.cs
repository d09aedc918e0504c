/*
 * Checks small helpers with fixed inputs and results: the forms of numbers, names, versions and
 * durations, the reading of loosely typed values, cloning, a bounded queue and guarded callbacks.
 * Each test gets its own Runtime, started with a fixed seed when xUnit makes the instance and
 * disposed after the test. The tests hand nothing on to each other.
 */
namespace Orvel.Game.Tests.Foundation;

public sealed class HelperTests : IDisposable
{
    private readonly Runtime _runtime = Runtime.Start(new RuntimeSettings { Seed = 1 });

    public void Dispose() => _runtime.Dispose();

    /// <summary>
    /// Numbers stay written out at 99.999 and are shortened at 123.456, with a comma before at most
    /// two decimals. 999.999 rounds to 1000K and doesn't move on to millions. Version parts compare
    /// as numbers, so 1.10 is newer than 1.9. A countdown rounds to whole seconds: 3.599.999,7 ms
    /// already show as one hour.
    /// </summary>
    [Fact]
    public void TextsTakeTheirForms()
    {
        (object Expected, object Actual)[] cases =
        [
            ("-1.234", StringUtils.ToDotNumber(-1234)),
            ("99.999", NumberUtils.ToAbbreviatedValue(99_999)),
            ("123,46K", NumberUtils.ToAbbreviatedValue(123_456)),
            ("-250K", NumberUtils.ToAbbreviatedValue(-250_000)),
            ("1000K", NumberUtils.ToAbbreviatedValue(999_999)),
            ("rewarded_video html_parser level_2up", string.Join(' ', new[] { "RewardedVideo", "HTMLParser", "Level2Up" }.Select(StringUtils.ToSnakeCase))),
            (true, StringUtils.NeedsUpdate("1.9", "1.10")),
            ("100:00:00", DateUtils.ToStringHHDDMM(TimeSpan.FromHours(100))),
            ("59:59 01:00:00", string.Join(' ', new[] { 3_599_000, 3_599_999.7 }.Select(DateUtils.ToCountdown))),
        ];
        Assert.All(cases, static text => Assert.Equal(text.Expected, text.Actual));
        // Refused are an empty text, an empty part, a part one above the 16-bit limit of 65535,
        // and a fifth part.
        Assert.All(["", "1..2", "65536", "1.2.3.4.5"], version => Assert.ThrowsAny<Exception>(() => StringUtils.ToVersionCode(version)));
    }

    [Fact]
    public void LooseValuesAreReadAsTheWantedType()
    {
        var map = new Dictionary<string, object?>
        {
            ["long"] = 12L,
            ["text"] = "12",
            ["word"] = "twelve",
            ["half"] = 2.5,
            ["json"] = """{"value":3}""",
        };
        Assert.Equal((12, 12), (map.TryGetVariable("long", 7), map.TryGetVariable("text", 7)));
        // A value that can't be read and a key that's missing both give the default.
        Assert.Equal((7, 7), (map.TryGetVariable("word", 7), map.TryGetVariable("none", 7)));
        Assert.Equal(3, map.TryGetVariable("json", new ProductItem()).Value);
        // 2.5 becomes 2, which cutting off and rounding to the even neighbour would both give.
        Assert.Equal((2, 9), (map.TryToGetOrDefault("half", 9), map.TryToGetOrDefault("word", 9)));
        ProductItem gems = new(ProductType.Gem, 4), copy = SerializationUtils.DeepClone(gems);
        Assert.Equal((ProductType.Gem, 4L, false), (copy.ProductType, copy.Value, ReferenceEquals(gems, copy)));
        // Holds three items at most: the 4 and the 5 push out the 1 and the 2.
        var newest = new FixedSizedQueue<int>(3);
        foreach (int item in Enumerable.Range(1, 5))
            newest.Enqueue(item);
        Assert.Equal([3, 4, 5], newest);
    }

    [Fact]
    public void AFailingListenerKeepsNoOtherFromHearing()
    {
        int heard = 0;
        Action? callback = null;
        // The failing listener comes first, so the count shows that the next one is still called.
        // The call on null below must do nothing.
        callback += () => throw new InvalidOperationException();
        callback += () => heard++;
        callback.FireEventInTryCatch();
        ((Action?)null).FireEventInTryCatch();
        Assert.Equal(1, heard);
    }
}
