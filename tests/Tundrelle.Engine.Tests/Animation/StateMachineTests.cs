using Tundrelle.Engine.Animation;

namespace Tundrelle.Engine.Tests.Animation;

public class StateMachineTests : IDisposable
{
    private const string Sheet = """
        <clips>
          <clip name="sit" loops="true" seconds="0.5" />
          <clip name="jump" seconds="0.5"><call method="Ring(jumps)" at="0.2" /></clip>
          <clip name="land" seconds="0.1" />
          <state name="sit" />
          <state name="jump" on="jump" tag="air" then="land" />
          <state name="land">
            <go to="sit" if="!tired" atEnd="true" />
            <go to="sleep" if="tired, nights > 1" />
          </state>
          <state name="sleep" />
        </clips>
        """;

    private readonly ClipFixture _files = new();
    private readonly World _world = new();
    private readonly StateMachine _machine;
    private readonly ClipListener _listener;

    public StateMachineTests()
    {
        var frog = new SceneObject(_world, "frog");
        _listener = frog.Add<ClipListener>();
        _machine = frog.Add<StateMachine>();
        _machine.Controller = _files.Read(Sheet);
    }

    public void Dispose() => _files.Dispose();

    [Fact]
    public void A_trigger_runs_through_the_states_and_is_used_up()
    {
        _machine.SetTrigger("jump");
        _world.Run(0.1);
        Assert.Equal("air", _machine.Current!.Tag);
        _world.Run(1);
        Assert.Equal("sit", _machine.Current!.Name);
        Assert.Equal(["+sit", "-sit", "+jump", "jumps 13", "-jump", "+land", "-land", "+sit"], _listener.Notes);
    }

    [Fact]
    public void A_trigger_that_is_taken_back_in_time_does_nothing()
    {
        _machine.SetTrigger("jump");
        _machine.ResetTrigger("jump");
        _world.Run(0.1);
        Assert.Equal("sit", _machine.Current!.Name);
    }

    [Fact]
    public void Flags_and_numbers_choose_the_way()
    {
        _machine.SetFlag("tired", true);
        _machine.SetNumber("nights", 1);
        _machine.SetTrigger("jump");
        _world.Run(2);
        Assert.Equal("land", _machine.Current!.Name);
        _machine.SetNumber("nights", 2);
        _world.Step();
        Assert.Equal("sleep", _machine.Current!.Name);
    }

    [Fact]
    public void Speed_holds_and_hastens_and_a_state_restarts_anywhere()
    {
        _machine.Play("jump", 0.5f);
        Assert.Equal(0.5f, _machine.Progress);
        _machine.Speed = 0;
        _world.Run(5);
        Assert.Equal("jump", _machine.Current!.Name);
        _machine.Speed = 3;
        _world.Run(0.1);
        Assert.Equal("land", _machine.Current!.Name);
        Assert.DoesNotContain(_listener.Notes, note => note.StartsWith("jumps"));
    }

    [Fact]
    public void It_begins_anew_each_time_it_is_enabled_and_with_each_controller()
    {
        _machine.SetTrigger("jump");
        _world.Run(0.1);
        _machine.Enabled = false;
        Assert.Null(_machine.Current);
        _machine.Enabled = true;
        Assert.Equal("sit", _machine.Current!.Name);
        _machine.Controller = _files.Read("""<clips><state name="other" /></clips>""");
        Assert.Equal("other", _machine.Current!.Name);
    }
}
