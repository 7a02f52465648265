using System.Collections;
using System.Globalization;

namespace Tundrelle.Game.Profile.Tables;

/// <summary>Comma-separated integers, as level tables write them. Any other piece reads as 0, which names no level.</summary>
public sealed class NumberList : IReadOnlyList<int>
{
    private readonly List<int> _numbers = [];

    private NumberList(string text)
    {
        foreach (string piece in text.Split(','))
        {
            IsMalformed |= !int.TryParse(piece, CultureInfo.InvariantCulture, out int number);
            _numbers.Add(number);
        }
    }

    /// <summary>The text was empty or held a piece that is not an integer.</summary>
    public bool IsMalformed { get; }

    public int Count => _numbers.Count;

    public int this[int index] => _numbers[index];

    public static implicit operator NumberList(string text) => new(text);

    public bool Contains(int number) => _numbers.Contains(number);

    public IEnumerator<int> GetEnumerator() => _numbers.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => string.Join(',', _numbers);
}
