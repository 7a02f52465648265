namespace Tundrelle.Game.Board;

/// <summary>The sounds of the board by the names that the content gives them.</summary>
public static class GamePlaySounds
{
    public const string iceCreamDrag = nameof(iceCreamDrag);
    public const string WrongMatchClip = nameof(WrongMatchClip);
    public const string MatchClip = nameof(MatchClip);
    public const string candyLandSound = nameof(candyLandSound);
    public const string butterflyColorChange = nameof(butterflyColorChange);
    public const string fivePlusFive = nameof(fivePlusFive);
    public const string match5TrailSound = nameof(match5TrailSound);
    public const string positiveAreaPowerGeneration = nameof(positiveAreaPowerGeneration);
    public const string StripePowerGenerateClip = nameof(StripePowerGenerateClip);
    public const string WrapperPowerGenerateClip = nameof(WrapperPowerGenerateClip);
    public const string ChocolatePowerGenerateClip = nameof(ChocolatePowerGenerateClip);
    public const string StripeBlastClip5 = nameof(StripeBlastClip5);
    public const string WrapBlastClip = nameof(WrapBlastClip);
    public const string OneLayerStickBreakingSound = nameof(OneLayerStickBreakingSound);
    public const string TwoLayerStickBreakingSound = nameof(TwoLayerStickBreakingSound);
    public const string wallnutBreakHalf = nameof(wallnutBreakHalf);
    public const string wallnutBreakFull = nameof(wallnutBreakFull);
    public const string singleLayerJellySound = nameof(singleLayerJellySound);
    public const string doubleLayerJellySound = nameof(doubleLayerJellySound);
    public const string wireCandyBreak = nameof(wireCandyBreak);
    public const string countIncrease = nameof(countIncrease);
    public const string checkedd = nameof(checkedd);
    public const string collectPunch1 = nameof(collectPunch1);
    public const string collectPunch2 = nameof(collectPunch2);
    public const string collectPunch3 = nameof(collectPunch3);
    public const string collectPunch4 = nameof(collectPunch4);
    public const string collectPunch5 = nameof(collectPunch5);
    public const string collectPunch6 = nameof(collectPunch6);
    public const string sweetSound = nameof(sweetSound);
    public const string yummySound = nameof(yummySound);
    public const string deliciousSound = nameof(deliciousSound);
    public const string textSplashSound = nameof(textSplashSound);
    public const string match3Highlight = nameof(match3Highlight);
    public const string objectiveInst = nameof(objectiveInst);
    public const string ShuffleClip = nameof(ShuffleClip);
    public const string levelCompleteSatisfactionSound = nameof(levelCompleteSatisfactionSound);
    public const string congoPopUpOut = nameof(congoPopUpOut);
    public const string waveOnLevelCompSound = nameof(waveOnLevelCompSound);
    public const string remMovesSound = nameof(remMovesSound);
    public const string starApear = nameof(starApear);
    public const string MatchClipFiveRemain = nameof(MatchClipFiveRemain);
    public const string MovesGoingUpSound = nameof(MovesGoingUpSound);
    public const string MovesAddAnimationSound = nameof(MovesAddAnimationSound);
    public const string objPopUpGoDown = nameof(objPopUpGoDown);
    public const string scoopPower = nameof(scoopPower);
    public const string swapPower = nameof(swapPower);
    public const string plusOnePower = nameof(plusOnePower);
    public const string bombPowerFuse = nameof(bombPowerFuse);
    public const string PlusPowerBlastSound = nameof(PlusPowerBlastSound);
    public const string powerBgSound = nameof(powerBgSound);
    public const string GameplayBgSound = nameof(GameplayBgSound);
    public const string levelCompleteLoop = nameof(levelCompleteLoop);
    public const string levelCompleteEnd = nameof(levelCompleteEnd);
}
