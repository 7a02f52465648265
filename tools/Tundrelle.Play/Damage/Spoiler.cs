using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Tundrelle.Engine;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Play.Damage;

/// <summary>Damages texts, files and rows: other numbers, missing pieces, pieces twice, stray characters, cut ends.</summary>
internal sealed partial class Spoiler(Chance chance)
{
    private static readonly string[] s_values =
    [
        "", "0", "-1", "1", "2", "7", "100", "2147483647", "-2147483648", "99999999999999999999", "1.5", "NaN",
        "x", "1,2", "3_4", "1;-2;3", "2026-02-30 25:61:00",
    ];

    private static readonly Value[] s_rowValues =
        [.. s_values.Select(static value => (Value)value), 0, -1, 1, 1000, int.MaxValue, int.MinValue, decimal.MaxValue, 0.5m];

    /// <summary>A number, or something else where a number belongs.</summary>
    public string AnyValue => chance.Coin() ? chance.Pick(s_values) : chance.Range(-3, 40).ToString(CultureInfo.InvariantCulture);

    /// <summary>Damages a text in one to three places. Most of the time it keeps its form, so that the damage gets past the parser.</summary>
    public string Spoil(string text)
    {
        for (int places = chance.Range(1, 4); places > 0 && text.Length > 0; places--)
        {
            text = chance.Range(0, 12) switch
            {
                < 7 => ReplaceNumber(text),
                < 10 => MovePiece(text),
                10 => text.Insert(chance.Range(0, text.Length), ((char)chance.Range(0, 300)).ToString()),
                _ => text[..chance.Range(0, text.Length)],
            };
        }
        return text;
    }

    /// <summary>Damages a file as a failing disk does: cut off, partly empty, or with single wrong bytes.</summary>
    public byte[] Spoil(byte[] file)
    {
        if (file.Length == 0)
            return file;
        byte[] spoiled = [.. file];
        int at = chance.Range(0, file.Length);
        switch (chance.Range(0, 3))
        {
            case 0:
                return spoiled[..at];
            case 1:
                spoiled.AsSpan(at, chance.Range(1, file.Length - at + 1)).Clear();
                break;
            default:
                spoiled[at] ^= (byte)chance.Range(1, 256);
                break;
        }
        return spoiled;
    }

    /// <summary>A row with attributes that are missing or have another value or type. Its keys stay, or the request would not have found it.</summary>
    public Row Spoil(Row row, Table table) => new(row.Attributes
        .Where(attribute => IsKey(table, attribute.Key) || chance.Range(0, 8) > 0)
        .Select(attribute => IsKey(table, attribute.Key) || chance.Range(0, 4) > 0 ? attribute : KeyValuePair.Create(attribute.Key, chance.Pick(s_rowValues))));

    private static bool IsKey(Table table, string attribute) => attribute == table.Hash.Name || attribute == table.Range?.Name;

    [GeneratedRegex("-?[0-9]+")]
    private static partial Regex Numbers();

    private string ReplaceNumber(string text)
    {
        var numbers = Numbers().Matches(text);
        if (numbers.Count == 0)
            return text;
        var number = numbers[chance.Range(0, numbers.Count)];
        return new StringBuilder(text).Remove(number.Index, number.Length).Insert(number.Index, AnyValue).ToString();
    }

    /// <summary>Leaves out a piece between two separators, or repeats it.</summary>
    private string MovePiece(string text)
    {
        char separator = chance.Pick([' ', ',', ';', '_', '\n', '<']);
        int start = text.IndexOf(separator, chance.Range(0, text.Length));
        int end = start < 0 ? -1 : text.IndexOf(separator, start + 1);
        if (end < 0)
            return text;
        return chance.Coin() ? text.Remove(start, end - start) : text.Insert(end, text[start..end]);
    }
}
