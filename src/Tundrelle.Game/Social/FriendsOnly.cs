using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Social;

/// <summary>A control that exists only while friends are offered; otherwise its object hides itself.</summary>
public class FriendsOnly : Component
{
    protected static FacebookManager Manager => FacebookManager.instance;

    protected virtual bool IsOffered => Constants.isFacebookAvaiable;

    protected override void OnCreate()
    {
        if (!IsOffered)
            Object.Active = false;
    }
}
