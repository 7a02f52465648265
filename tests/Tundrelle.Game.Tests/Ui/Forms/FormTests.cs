using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Ui.Forms;

namespace Tundrelle.Game.Tests.Ui.Forms;

public class FormTests
{
    [Theory]
    [InlineData("a@example.org", true)]
    [InlineData("first.last@mail.example.org", true)]
    [InlineData("1@example.org", false)]
    [InlineData("me+you@example.org", false)]
    [InlineData("me@127.0.0.1", false)]
    [InlineData("me@aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.aaaaaa.!", false)]
    [InlineData(null, false)]
    public void Addresses_are_checked(string? text, bool isEmail) => Assert.Equal(isEmail, Form.IsEmail(text));

    [Fact]
    public void A_request_holds_the_form_until_its_answer_or_its_time_out()
    {
        var world = new World();
        var form = new SceneObject(world, "form").Add<SlowForm>();
        form.Send();
        var late = form.Reply!;
        Assert.False(form.OnBackButton());
        world.Run(16);
        Assert.True(form.OnBackButton());

        form.Send();
        late(true);
        Assert.True(form.IsBusy);
        form.Reply!(true);
        world.Run(16);
        Assert.Equal(["failed", "sent"], form.Outcomes);
    }

    private sealed class SlowForm : Form
    {
        public Action<bool>? Reply { get; private set; }

        public List<string> Outcomes { get; } = [];

        public void Send() => Submit(reply => Reply = reply, () => Outcomes.Add("sent"));

        protected override void OnFailed() => Outcomes.Add("failed");
    }
}
