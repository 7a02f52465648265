using Tundrelle.Game.Services;

namespace Tundrelle.Game.Tests.Services;

/// <summary>Initialises the current world's analytics at once and keeps what is reported, as texts such as "level_end: level_name=Level_3".</summary>
internal sealed class RecordedReports : List<string>, IAnalyticsSink
{
    public RecordedReports() => FirebaseController.analytics.Sink = this;

    public void Write(Report report) => Add(report.ToString());
}
