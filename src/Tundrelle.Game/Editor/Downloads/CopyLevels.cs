using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Game.Editor.Downloads;

/// <summary>The older download window: the first thousand levels and their "_1" variants, from the common folder or a designer's.</summary>
public sealed class CopyLevels() : DownloadWindow("Update Levels")
{
    private const string RemoteLevels = "RemoteLevels";

    private bool _doLoadRemoteLevels = true;
    private string _folderName = RemoteLevels;

    public int TotalLevels { get; set; } = 1000;

    protected override void DrawControls(Gui gui)
    {
        if (gui.Toggle("LoadFrom RemoteLevels?", _doLoadRemoteLevels))
            (_doLoadRemoteLevels, _folderName) = (!_doLoadRemoteLevels, RemoteLevels);
        // The name goes into an address, so it follows the rule of level names.
        string? fault = LevelName.Parse(_folderName) is null ? LevelName.Rule : null;
        if (!_doLoadRemoteLevels)
            _folderName = gui.TextField("Load Level From :", _folderName, new(MaxLength: 99, Width: 220) { Fault = fault }) ?? _folderName;
        gui.Row(() =>
        {
            if (gui.Button(Downloads.IsRunning ? Downloads.Status : "REPLACE LEVELS", ButtonLook.Primary, CanStart && fault is null))
                Downloads.Start(_folderName == RemoteLevels ? RemoteLevels : $"creatorsTestingLevels/{_folderName}/Levels", LevelDownload.Of(1, TotalLevels, "_1"), Close);
        });
        if (gui.Button(Downloads.IsRunning ? "STOP" : "CANCEL"))
            Close();
    }
}
