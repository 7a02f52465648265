using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Results;
using Tundrelle.Game.Tests.Cloud;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Shop;

public class SupportFormTests
{
    [Fact]
    public void A_purchase_problem_is_sent_in_one_line_once_the_address_is_valid()
    {
        var (server, game, form) = Open();
        game.World.Input.ReportText("ada@example");
        game.World.Step();
        Assert.False(form.SendButton.IsInteractable);

        game.World.Input.ReportText(".org");
        game.Click("btn-send");
        Device.Settle(game.World);
        var row = Assert.Single(server.Tables.Scan(Schema.Support).Value);
        Assert.Equal(("IAP Support", "OrderId:  Sku: org.tundrelle.coin11", "GamePlay"), (row.Text("QueryType"), row.Text("Message"), LevelScreen.Top));
    }

    [Fact]
    public void A_second_press_while_the_message_is_on_its_way_sends_no_second_one()
    {
        var (server, game, form) = Open();
        game.World.Input.ReportText("ada@example.org");
        server.Gate.Reset();
        game.Click("btn-send");
        Assert.True(form.IsBusy);

        game.World.Input.ReportClick(game.World.View.ToPixel(form.SendButton.Object.Position));
        game.World.Run(0.3);
        server.Gate.Set();
        Device.Settle(game.World);
        Assert.Single(server.Tables.Scan(Schema.Support).Value);
    }

    private static (TestServer Server, LevelScreen Game, IAPSupportScreen Form) Open()
    {
        var server = new TestServer();
        var game = new LevelScreen(level: 1, addFeature: () => CloudLink.Use(server.BackEnd(true)));
        Device.Settle(game.World);
        var form = StackManager.instance.SpawnUIScreen("IAPSupportScreen")!.Get<IAPSupportScreen>()!;
        form.Show(InAppDataManager.instance.InAppData[0]);
        game.World.Run(1);
        return (server, game, form);
    }
}
