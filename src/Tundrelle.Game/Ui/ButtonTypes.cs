namespace Tundrelle.Game.Ui;

/// <summary>The kinds of buttons, for their sounds.</summary>
public enum ButtonTypes
{
    blue_button_type_1,
    blue_button_type_2,
    blue_button_type_fconnect,
    blue_button_type_message_setting,
    Green_button_type_1,
    green_button_type_2,
    next_map_button,
    purple_button,
    close_button,
    Circlebutton_blue,
    Circlebutton_green,
    Circlebutton_orange,
    Pink_button_type_1,
    Red_button_type_1,
    None,
}
