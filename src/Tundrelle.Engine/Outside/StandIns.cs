namespace Tundrelle.Engine.Outside;

/// <summary>Opens nothing and records the addresses.</summary>
public sealed class RecordingBrowser : IBrowser
{
    public List<Uri> Opened { get; } = [];

    public bool Open(Uri address)
    {
        Opened.Add(address);
        return true;
    }
}

/// <summary>A clipboard that only its world sees.</summary>
public sealed class MemoryClipboard : IClipboard
{
    public string Text { get; set; } = "";
}

/// <summary>Sends nothing and records the requests. Each fails unless <see cref="Answer"/> says otherwise.</summary>
public sealed class RecordingHttp : IHttp
{
    public List<WebRequest> Requests { get; } = [];

    public Func<WebRequest, WebAnswer> Answer { get; set; } = static _ => WebAnswer.Failed;

    public bool IsReachable { get; set; } = true;

    public Task<WebAnswer> Send(WebRequest request)
    {
        Requests.Add(request);
        return Task.FromResult(IsReachable ? Answer(request) : WebAnswer.Failed);
    }
}
