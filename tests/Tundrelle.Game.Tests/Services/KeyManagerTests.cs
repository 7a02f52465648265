using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Tests.Services;

public class KeyManagerTests
{
    private readonly List<string> _warnings = [];

    [Fact]
    public void Values_are_found_by_their_exact_name_and_the_first_counts()
    {
        var keys = new KeyManager("""
            { "On": "TRUE", "Off": false, "N": 5, "N": 6, "F": "1.5", "Empty": "", // a comment
              "Plug": { "Key": "k", "Empty": "" } }
            """, _warnings.Add);
        Assert.True(keys.GetFieldValue_bool("On", false));
        Assert.False(keys.GetFieldValue_bool("Off", true));
        Assert.False(keys.GetFieldValue_bool("on", false));
        Assert.Equal(5, keys.GetFieldValue_int("N", 0));
        Assert.Equal(1.5f, keys.GetFieldValue_float("F", 0));
        Assert.Equal("default", keys.GetFieldValue_string("Empty", "default"));
        Assert.Equal(["k", "", "default"], new[] { "Key", "Empty", "key" }.Select(key => keys.GetPlugInKey("Plug", key, "default")));
        Assert.Empty(_warnings);
    }

    [Theory]
    [InlineData("""{ "Count": "secret" }""", "'Count'")]
    [InlineData("""{ "Count": 1.5 }""", "'Count'")]
    [InlineData("""{ "Count": ["secret"] }""", "'Count'")]
    [InlineData("""{ "\ud83d": 1, "Count": "secret\ud83d" }""", "'Count'")]
    [InlineData("{\n \"Count\": secret }", "line 2")]
    [InlineData("[]", "no JSON object")]
    public void A_bad_value_gives_the_default_and_one_warning_that_does_not_quote_it(string json, string hint)
    {
        var keys = new KeyManager(json, _warnings.Add);
        Assert.Equal(7, keys.GetFieldValue_int("Count", 7));
        Assert.Equal(8, keys.GetFieldValue_int("Count", 8));
        Assert.Contains(hint, Assert.Single(_warnings));
        Assert.DoesNotContain("secret", _warnings[0]);
    }

    [Fact]
    public void A_world_reads_the_file_in_its_data_folder_unless_it_is_given_another()
    {
        new World().Store.Write("settings.json", """{ "Version": "2" }"""u8.ToArray());
        Assert.Equal("2", KeyManager.Instance.GetFieldValue_string("Version", "1"));
        KeyManager.Initialize("{}");
        Assert.Equal("1", KeyManager.Instance.GetFieldValue_string("Version", "1"));
    }
}
