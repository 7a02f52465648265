namespace Tundrelle.Engine.Tests.Routines;

public class RoutineTests
{
    private readonly World _world = new();
    private readonly Host _host;
    private readonly List<string> _log = [];

    public RoutineTests() => _host = new SceneObject(_world, "host").Add<Host>();

    [Fact]
    public void Runs_at_once_up_to_its_first_wait_and_resumes_on_time()
    {
        _host.Start(Steps());
        Assert.Equal(["begun"], _log);
        _world.Run(0.2 - World.StepSeconds);
        Assert.Equal(["begun"], _log);
        _world.Step();
        Assert.Equal(["begun", "later"], _log);

        IEnumerator<Wait> Steps()
        {
            _log.Add("begun");
            yield return Wait.Seconds(0.2f);
            _log.Add("later");
        }
    }

    [Fact]
    public void Nested_routines_resume_their_waiters_in_the_same_step()
    {
        _host.Start(Nest(40));
        _world.Step();
        Assert.Equal(["bottom", "top"], _log);

        IEnumerator<Wait> Nest(int depth)
        {
            if (depth == 0)
            {
                yield return Wait.NextFrame;
                _log.Add("bottom");
                yield break;
            }
            yield return _host.Start(Nest(depth - 1));
            if (depth == 40)
                _log.Add("top");
        }
    }

    [Fact]
    public void Stopping_by_name_cleans_up_but_spares_what_the_stopped_one_waits_for()
    {
        _host.Start("outer", Outer());
        _host.Stop("outer");
        Assert.Equal(["cleaned"], _log);
        _world.Run(0.1);
        Assert.Equal(["cleaned", "inner ended"], _log);

        IEnumerator<Wait> Outer()
        {
            try
            {
                yield return _host.Start("inner", Inner());
                _log.Add("never");
            }
            finally
            {
                _log.Add("cleaned");
            }
        }

        IEnumerator<Wait> Inner()
        {
            yield return Wait.NextFrame;
            _log.Add("inner ended");
        }
    }

    [Fact]
    public void A_failure_ends_the_routine_and_frees_its_waiter()
    {
        _world.Log.Sink = _ => { };
        _host.Start(Outer());
        _world.Step();
        Assert.Equal(["went on"], _log);
        Assert.Equal(1, _world.Log.ErrorCount);

        IEnumerator<Wait> Outer()
        {
            yield return _host.Start(Bad());
            _log.Add("went on");
        }

        static IEnumerator<Wait> Bad()
        {
            yield return Wait.NextFrame;
            throw new InvalidOperationException("planted");
        }
    }

    [Fact]
    public void Hiding_the_host_ends_its_routines_but_not_its_delayed_calls()
    {
        _host.Start(Steps());
        _host.Later(0.1f, Call);
        _host.Object.Active = false;
        Assert.True(_host.HasCall(nameof(Call)));
        Assert.False(_host.Start(Steps()).IsAlive);
        _world.Run(0.2);
        Assert.Equal(["call"], _log);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Seconds(0.05f);
            _log.Add("routine");
        }

        void Call() => _log.Add("call");
    }

    [Fact]
    public void A_time_scale_bends_game_time_only()
    {
        _world.TimeScale = 2;
        _host.Start(Steps(Wait.Seconds(1), "game"));
        _host.Start(Steps(Wait.RealSeconds(1), "real"));
        _world.Run(0.5);
        Assert.Equal(["game"], _log);
        _world.Run(0.5);
        Assert.Equal(["game", "real"], _log);

        IEnumerator<Wait> Steps(Wait wait, string name)
        {
            yield return wait;
            _log.Add(name);
        }
    }
}
