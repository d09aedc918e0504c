// Helpers that no game uses yet.
using Orvel.Play.Chance;

namespace Orvel.Game.Tests.Spare;

/// <summary>
/// Compares helpers for texts, dates, lists, numbers, scene objects and encryption with results
/// written out by hand. Each test runs in a runtime of its own, started with a fixed seed and a
/// fixed clock, and disposed of afterwards. Most of the checks are plain calls, but the counting
/// test has to step the runtime between the moves of its enumerator, or no time would pass for it.
/// </summary>
public sealed class HelperTests : IDisposable
{
    /// <summary>
    /// The text test expects the current time to be exactly this start, which holds because it
    /// never steps the runtime.
    /// </summary>
    private readonly Runtime _runtime = Runtime.Start(new RuntimeSettings { Seed = 1, UtcStart = new DateTime(2030, 5, 6, 7, 8, 9, DateTimeKind.Utc) });

    public void Dispose() => _runtime.Dispose();

    /// <summary>
    /// Some rows pin down edge cases. 1234.5 rounds up to 1235 before the dot is set. 3,725,000 ms
    /// are 3,725 seconds, so minutes run on to 62 in one format and turn into 01:02 in the other.
    /// 9.999 carries over into 10.00. Matches of "aa" in "aaaa" don't overlap, so they are at 0 and
    /// 2. The emoji takes two UTF-16 units, so a cut at 3 would split it, and it is dropped whole.
    /// </summary>
    [Fact]
    public void TextsTakeTheirForms()
    {
        (object Expected, object Actual)[] cases =
        [
            ("1.235", StringUtils.ToDotNumber(1234.5)),
            ("aaa bbb|ccc", string.Join('|', StringUtils.WrapText("aaa bbb ccc", 7))),
            ("abcd|efgh|ij", string.Join('|', StringUtils.WrapText("abcdefghij", 4))),
            ("a\n\nb", StringUtils.WrapTextStr("a\n\nb", 5)),
            (false, StringUtils.IsBiggerVersion("1.0", "1")),
            (true, StringUtils.IsBiggerVersion("1.2", "1.10")),
            ("MCMXCIV", StringUtils.ToRomanNumeral(1994)),
            ("-007 12345", StringUtils.WithLeadingZeros(-7) + " " + StringUtils.WithLeadingZeros(12345)),
            ("Hello World", StringUtils.UppercaseWords("hELLO wORLD")),
            ("a b ", StringUtils.RemoveWhiteSpaces(" \t a \n\n b  ")),
            ("9.75 10.00", StringUtils.RichTimeText(9.75f, "{0}.{1}") + " " + StringUtils.RichTimeText(9.999f, "{0}.{1}")),
            ("0 2", string.Join(' ', StringUtils.AllIndexOf("aaaa", "aa", StringComparison.Ordinal))),
            (0, StringUtils.AllIndexOf("aa", "", StringComparison.Ordinal).Count),
            ("grün", StringUtils.FromHexString(StringUtils.ToHexString("grün"))),
            ("é!", StringUtils.DecodeEncodedNonAsciiCharacters("\\u00e9!")),
            ("{a=1,b=}", StringUtils.DictionaryToString(new Dictionary<string, int?> { ["a"] = 1, ["b"] = null })),
            ("62:05 01:02", $"{DateUtils.MilisToMMSS(3_725_000)} {DateUtils.ToStringHHMM(3_725_000)}"),
            (new DateTime(2030, 5, 6, 7, 8, 9), DateUtils.MillisecondToUtcTime(DateUtils.CurrentUTCTimeToMillisecond())),
            ("Éclair", StringUtils.UppercaseFirst("éCLAIR")),
            ("aBc abc", StringUtils.UppercaseIndexed("abc", 1) + " " + StringUtils.UppercaseIndexed("abc", 3)),
            ("ab", StringUtils.TruncateLongString("ab😀", 3)),
            ("€ XYZ", StringUtils.ToCurrencySymbol("eur") + " " + StringUtils.ToCurrencySymbol("XYZ")),
            ((true, false, false), (StringUtils.IsBracketsBalanced("[a[b]]"), StringUtils.IsBracketsBalanced("]["), StringUtils.IsBracketsBalanced("["))),
            ("0A0B0CFF", SkyraUtils.ColorToHex(SkyraUtils.HexToColor("0a0b0c"))),
        ];
        // Assert.All goes through the whole table and reports each row that failed, so one wrong
        // helper doesn't hide the others.
        Assert.All(cases, static text => Assert.Equal(text.Expected, text.Actual));
    }

    [Fact]
    public void CreatedObjectsAreKeptAndTheSurplusIsHidden()
    {
        List<Label> all = [], shown = [];
        // Both calls share the two lists. The first creates five objects; the second reuses the
        // first two and hides the other three without destroying them, and the list of shown
        // labels must then hold just those two.
        foreach (int count in (int[])[5, 2])
            SkyraUtils.CreateObjects(count, () => new SceneObject("Item") { Components = { new Label() } }, Scene.Root, all, shown);
        Assert.Equal([true, true, false, false, false], all.Select(label => label.Object.Active));
        Assert.Equal(all[..2], shown);
    }

    [Fact]
    public void ValuesAreComparedAndWrittenByTheirData()
    {
        var map = new DictionaryWithDefault<string, object?>(5L);
        // Looking up an unknown key returns the default but must not add an entry, so the count
        // stays 0.
        Assert.Equal((5L, 0), (map["none"], map.Count));
        // The comma, quote, colon and brace inside the string must come through as text, without
        // starting a new line or indent.
        Assert.Equal("{\n    \"a\": [\n        1,\n        2\n    ],\n    \"b\": \"x,\\\"{:\"\n}", JsonDictUtils.ToBeautyJSON("""{"a":[1,2],"b":"x,\"{:"}"""));
        Assert.True(new ProductItem(ProductType.Gem, 4).IsEqualWith(new ProductItem(ProductType.Gem, 4)));
        Assert.False(new ProductItem(ProductType.Gem, 4).IsEqualWith(new ProductItem(ProductType.Gem, 5)));
    }

    [Fact]
    public void ListsAreCutComparedAndWritten()
    {
        Assert.Equal(["12", "34", "5"], EnumerableUtils.Chunk([1, 2, 3, 4, 5], 2).Select(static part => string.Concat(part)));
        // ToArray walks the result, so the exception is seen even if it is thrown only on
        // enumeration.
        Assert.Throws<ArgumentOutOfRangeException>(() => EnumerableUtils.Chunk([1], 0).ToArray());
        // A plain join would give "a,b,,,", so the last two elements must leave no trace.
        Assert.Equal("a,b", EnumerableUtils.ToString(["a", "b", ",", ""]));
        Assert.Equal((3, 0), (new List<int> { 3 }.ElementAtOrNew(0), new List<int> { 3 }.ElementAtOrNew(1)));
        // A value asked for twice needs to be there only once: [2, 2] is contained in [1, 2].
        Assert.Equal((true, false), (new[] { 1, 2 }.ContainsAll([2, 2]), new[] { 1, 2 }.ContainsAll([3])));
        Assert.True(EnumerableUtils.ListsAreEqual<int>([], []));
        Assert.False(EnumerableUtils.ListsAreEqual([1, 2], [2, 1]));
        // Two empty lists count as equal, but two nulls don't.
        Assert.False(EnumerableUtils.ListsAreEqual<int>(null, null));
    }

    [Fact]
    public void ACountEndsOnItsLastValueAndLosesNothingOnTheWay()
    {
        var seen = new List<(long Value, long Left)>();
        // Counts from 100 by -30, so value and rest add up to 70 at each call, from (100, -30) to
        // (70, 0). The steps of 0.03 don't divide the 0.1 seconds evenly, yet the last call must
        // land exactly on the end.
        System.Collections.IEnumerator count = EnumerableUtils.CountTo(100, -30, (value, left) => seen.Add((value, left)), 0.1f);
        while (count.MoveNext())
            _runtime.Step(0.03);
        Assert.All(seen, static step => Assert.Equal(70, step.Value + step.Left));
        Assert.Equal([(100, -30), (70, 0)], [seen[0], seen[^1]]);
    }

    [Fact]
    public void TextsAreBrokenWhereTheLettersOfALabelEnd()
    {
        var label = new Label { Size = 40 };
        // One unit wider than the first two words, so they fit on a line but the next word
        // doesn't.
        float width = StringUtils.HorizontalAdvance("wide words", label) + 1;
        Assert.Equal(["wide words", "in a row"], StringUtils.WrapText("wide words in a row", width, label));
        // Even a width that holds no letter gets one letter per line.
        Assert.Equal(["W", "W"], StringUtils.WrapText("WW", 1f, label));
    }

    [Fact]
    public void CardsAreCentredOnTheTopOfTheirCircle()
    {
        Assert.Equal(["ab", "ac", "bc"], "abc".Combinations(2).Select(static pair => string.Concat(pair)));
        Assert.Empty("abc".Combinations(4));
        // Straight down is 270 degrees, not -90.
        Assert.Equal(270, MathUtils.Vector2ToDegree(Vector2.Zero, new Vector2(0, -1)), 0.001f);
        MathUtils.CalculateDegree(out float interval, out float start, 2, 120, 60, 99);
        // Starting at 105 with an interval of 30, two cards stand at 105 and 75, evenly on both
        // sides of 90, the top.
        Assert.Equal((30, 105), (interval, start));
        // 4 is as far from 3 as from 5, and the earlier index wins the tie.
        Assert.Equal(1, MathUtils.GetClosestValueIndex([1, 3, 5], 4));

        MathUtils.CalculateEllipse(7, 100, 1, 4, 50, 2, Vector3.Zero, new Vector2(1000, 200), out Vector3[] positions, out Vector3[] rotations);
        // The seven cards fall into rows of three and four. In each row the X values cancel out,
        // so the row is centred; card 1, the middle of the first row, is therefore not turned and
        // stands at height 50.
        Assert.All([positions[..3], positions[3..]], row => Assert.Equal(0, row.Sum(static card => card.X), 0.01f));
        Assert.Equal((0f, -1f, 0f), (positions[0].Z, positions[3].Z, MathF.Round(rotations[1].Z, 3)));
        Assert.Equal(50, positions[1].Y, 0.1f);

        // Three points from two colours put one halfway: 127.5 is rounded up to 128.
        Assert.Equal([SKColors.Black, new Color(128, 128, 128), SKColors.White], SkyraUtils.GenerateGradientPoints([SKColors.Black, SKColors.White], 3));
    }

    [Fact]
    public void WhatIsEncryptedComesBackWithTheSamePassphraseOnly()
    {
        var serializer = new Aes256Serializer("pass");
        string blob = serializer.EncryptToBase64(new ProductItem(ProductType.Gem, 77));
        // Encrypting the same value twice gives different texts, so encrypted values can't be
        // compared to see whether their data is equal.
        Assert.NotEqual(blob, serializer.EncryptToBase64(new ProductItem(ProductType.Gem, 77)));
        Assert.Equal(77, serializer.DecryptFromBase64<ProductItem>(blob).Value);
        // The 13 letters come to 48 bytes, three whole AES blocks of 16.
        Assert.Equal(48, serializer.Encrypt("thirteen char").Length);
        Assert.ThrowsAny<Exception>(() => new Aes256Serializer("other").DecryptFromBase64<ProductItem>(blob));
        // 31 bytes are no whole number of blocks. With a default given, that yields the default
        // instead of an exception.
        Assert.Equal(5, serializer.Decrypt(new byte[31], defaultVal: 5));
        Assert.Empty(new Aes256Serializer("").Encrypt(1));
        Assert.Equal(3, new Aes256Serializer().Decrypt<int>(new Aes256Serializer().Encrypt(3)));
    }
}
