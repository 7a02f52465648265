using Tundrelle.Engine.Outside;

namespace Tundrelle.Engine.Tests.Outside;

public class InboxTests
{
    private readonly World _world = new();
    private readonly List<string> _answers = [];

    [Fact]
    public void An_answer_comes_once_after_the_fixed_number_of_steps()
    {
        _world.Inbox.OpenLine().Ask(() => "a", Failure, answer => _answers.Add($"{answer} in step {_world.Frame}"));
        _world.Run(1);
        Assert.Equal([$"a in step {Inbox.AnswerSteps}"], _answers);
    }

    [Fact]
    public void A_slow_answer_holds_up_its_own_line_only()
    {
        var slow = new TaskCompletionSource<string>();
        var line = _world.Inbox.OpenLine();
        line.Ask(_ => slow.Task, Failure, _answers.Add);
        line.Post(() => _answers.Add("second"));
        _world.Inbox.OpenLine().Ask(() => "other", Failure, _answers.Add);
        _world.Run(1);
        slow.SetResult("first");
        _world.Step();
        Assert.Equal(["other", "first", "second"], _answers);
    }

    [Fact]
    public void Failing_work_is_answered_and_a_failing_callback_stops_no_other()
    {
        _world.Log.Sink = static _ => { };
        var line = _world.Inbox.OpenLine();
        line.Post(() => throw new InvalidOperationException());
        line.Ask(string () => throw new IOException(), Failure, _answers.Add);
        _world.Run(1);
        Assert.Equal([nameof(IOException)], _answers);
        Assert.Equal(1, _world.Log.ErrorCount);
    }

    [Fact]
    public void A_worker_gives_up_on_work_that_never_ends_and_goes_on()
    {
        int thread = Environment.CurrentManagedThreadId;
        var line = _world.Inbox.OpenWorkerLine(TimeSpan.FromSeconds(1));
        line.Ask(_ => new TaskCompletionSource<string>().Task, Failure, _answers.Add);
        line.Ask(() => Environment.CurrentManagedThreadId == thread ? "world" : "background", Failure, _answers.Add);
        for (int tries = 0; tries < 3000 && !_world.Inbox.IsEmpty; tries++)
        {
            Thread.Sleep(10);
            _world.Step();
        }
        Assert.Equal([nameof(TimeoutException), "background"], _answers);
    }

    [Fact]
    public void A_world_that_waits_for_workers_gets_each_answer_in_the_step_in_which_it_is_due()
    {
        var world = new World(new WorldOptions { WaitsForWorkers = true });
        var line = world.Inbox.OpenWorkerLine(TimeSpan.FromSeconds(30));
        line.Ask(Slow, Failure, answer => _answers.Add($"{answer} in step {world.Frame}"));
        world.Run(1);
        Assert.Equal([$"a in step {Inbox.AnswerSteps}"], _answers);

        static string Slow()
        {
            Thread.Sleep(50);
            return "a";
        }
    }

    private static string Failure(Exception error) => error.GetType().Name;
}
