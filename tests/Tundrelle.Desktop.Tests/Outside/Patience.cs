using Tundrelle.Engine;
using Tundrelle.Engine.Outside;

namespace Tundrelle.Desktop.Tests.Outside;

/// <summary>Waits for real requests as long as they take, so that no test fails on a busy machine.</summary>
internal static class Patience
{
    /// <summary>Sends requests with a limit that only a hanging one reaches.</summary>
    public static IHttp With(IHttp http) => new PatientHttp(http);

    /// <summary>Runs the world until the condition holds. Steps in which an answer is on its way do not count.</summary>
    public static void RunUntil(World world, Func<bool> condition, int steps = 7200)
    {
        for (; !condition(); world.Step())
        {
            if (world.Inbox.IsEmpty)
                Assert.True(steps-- > 0, "what the test waits for never happened");
            else
                Thread.Sleep(1);
        }
    }

    private sealed class PatientHttp(IHttp http) : IHttp
    {
        public bool IsReachable => http.IsReachable;

        public Task<WebAnswer> Send(WebRequest request) => http.Send(request with { Limit = TimeSpan.FromMinutes(10) });
    }
}
