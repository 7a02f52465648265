using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Engine.Ui.Scrolling;

namespace Tundrelle.Game.Samples;

/// <summary>Fills the developers' sample screen of controls and shows what each of them reports.</summary>
public sealed class ControlsSample : Component
{
    private const int Colors = 7;

    public Label? Status { get => field.Live(); set; }

    public LongList? List { get => field.Live(); set; }

    public LongList? Strip { get => field.Live(); set; }

    public ScrollView? Map { get => field.Live(); set; }

    public DownloadedImage? Portrait { get => field.Live(); set; }

    /// <summary>A PNG file in Base64, which stands in for a download.</summary>
    public string PortraitFile { get; set; } = "";

    protected override void OnFirstFrame()
    {
        List!.Show(10_000, static (row, index) =>
        {
            ShowCandy(row, index);
            row.Find<Label>("text")!.Text = $"Row {index + 1}";
        });
        Strip!.Show(30, ShowCandy);
        Portrait!.Show(Convert.FromBase64String(PortraitFile));
    }

    private static void ShowCandy(SceneObject row, int index) => row.Find<Image>("icon")!.PictureName = $"candies/Candy_{index % Colors + 1}";

    [Bound]
    private void OnText(string text) => Status!.Text = $"{text.Length} letters";

    [Bound]
    private void OnSubmit(string text) => Status!.Text = $"Hello, {Label.Literal(text)}";

    [Bound]
    private void OnOption(int index) => Status!.Text = $"Option {index}";

    [Bound]
    private void OnToggle(Toggle toggle) => Status!.Text = $"{toggle.Object.Name}: {(toggle.IsOn ? "on" : "off")}";

    [Bound]
    private void OnValue(float value) => Status!.Text = $"Value {value.ToString("0.00", CultureInfo.InvariantCulture)}";

    [Bound]
    private void OnRow(SceneObject row) => Status!.Text = $"Row {List!.IndexOf(row) + 1}";

    /// <summary>Each tile scrolls the map to one of the stops on its path.</summary>
    [Bound]
    private void OnTile(SceneObject tile)
    {
        int index = Strip!.IndexOf(tile);
        var stops = Map!.Object.FindBelow("path")!.Children;
        Map.CentreOn(stops[index % stops.Count], seconds: 0.5f);
        Status!.Text = $"Tile {index + 1}";
    }
}
