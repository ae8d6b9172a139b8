/*
 * Holds the player's one-time flags, each as a public field with a property over it. The fields
 * are the stored form, while the properties are left out of the JSON. Game code that sets a
 * property goes through Keep, which writes the field and then has UserDataManager save. Setting a
 * field directly changes the flag without that save.
 */
using System.Text.Json.Serialization;

namespace OrvGame;

/// <summary>What happened here for the first time. A change is saved at once.</summary>
public sealed class FirstTimeData
{
    public bool mIsFirstPurchasedWithinADay;
    public bool mIsFirstMerge;
    public bool mIsFirstOpenBox;
    public bool mIsFirstHeroOpenBox;
    public bool mIsLastBattleLose;
    /// <summary>
    /// Starts true, unlike the flags above. With System.Text.Json a flag that is missing from the
    /// stored data keeps its initial value, so changing an initial value also changes what older
    /// data without that flag reads as.
    /// </summary>
    public bool mIsFirstAutoBattle = true;
    public bool mIsEverOpenApp;
    public bool mIsThisDayFirstPayLoged;
    public bool mIsFirstPayLoged;
    public bool mIsFirstFinishLoadingLoged;
    public bool mIsFirstSkillCd;
    public bool mIsFirstExchangeHero;
    public bool mIsThisDayLoginLoged;
    /// <summary>
    /// From here on the flags start true, so a new object reports each of these as still to come.
    /// </summary>
    public bool mIsFirstClickFight = true;
    public bool mIsFirstClickCard = true;
    public bool mIsFirstLevelClickFight = true;
    public bool mIsFirstEnterLevel1 = true;
    public bool mIsFirstEnterLevel2 = true;
    public bool mIsFirstVictory = true;

    /// <summary>
    /// Without JsonIgnore the flag would be stored twice, and reading the data back would call the
    /// setter, which saves while the object is only partly filled.
    /// </summary>
    [JsonIgnore]
    public bool IsFirstPurchasedWithinADay
    {
        get => mIsFirstPurchasedWithinADay;
        set => Keep(out mIsFirstPurchasedWithinADay, value);
    }

    /// <summary>
    /// Setting this to true hands mIsFirstMerge itself to Keep, which fills it and saves; the
    /// getter only reads.
    /// </summary>
    [JsonIgnore]
    public bool IsFirstMerge { get => mIsFirstMerge; set => Keep(out mIsFirstMerge, value); }

    [JsonIgnore]
    public bool IsFirstOpenBox { get => mIsFirstOpenBox; set => Keep(out mIsFirstOpenBox, value); }

    [JsonIgnore]
    public bool IsFirstHeroOpenBox { get => mIsFirstHeroOpenBox; set => Keep(out mIsFirstHeroOpenBox, value); }

    [JsonIgnore]
    public bool IsLastBattleLose { get => mIsLastBattleLose; set => Keep(out mIsLastBattleLose, value); }

    /// <summary>The hint that battles can run by themselves has not been seen.</summary>
    [JsonIgnore]
    public bool IsFirstAutoBattle { get => mIsFirstAutoBattle; set => Keep(out mIsFirstAutoBattle, value); }

    [JsonIgnore]
    public bool IsEverOpenApp { get => mIsEverOpenApp; set => Keep(out mIsEverOpenApp, value); }

    [JsonIgnore]
    public bool IsThisDayFirstPayLoged { get => mIsThisDayFirstPayLoged; set => Keep(out mIsThisDayFirstPayLoged, value); }

    [JsonIgnore]
    public bool IsFirstPayLoged { get => mIsFirstPayLoged; set => Keep(out mIsFirstPayLoged, value); }

    [JsonIgnore]
    public bool IsFirstFinishLoadingLoged
    {
        get => mIsFirstFinishLoadingLoged;
        set => Keep(out mIsFirstFinishLoadingLoged, value);
    }

    [JsonIgnore]
    public bool IsFirstSkillCd { get => mIsFirstSkillCd; set => Keep(out mIsFirstSkillCd, value); }

    [JsonIgnore]
    public bool IsFirstExchangeHero { get => mIsFirstExchangeHero; set => Keep(out mIsFirstExchangeHero, value); }

    [JsonIgnore]
    public bool IsThisDayLoginLoged { get => mIsThisDayLoginLoged; set => Keep(out mIsThisDayLoginLoged, value); }

    [JsonIgnore]
    public bool IsFirstClickFight { get => mIsFirstClickFight; set => Keep(out mIsFirstClickFight, value); }

    [JsonIgnore]
    public bool IsFirstClickCard { get => mIsFirstClickCard; set => Keep(out mIsFirstClickCard, value); }

    [JsonIgnore]
    public bool IsFirstLevelClickFight { get => mIsFirstLevelClickFight; set => Keep(out mIsFirstLevelClickFight, value); }

    [JsonIgnore]
    public bool IsFirstEnterLevel1 { get => mIsFirstEnterLevel1; set => Keep(out mIsFirstEnterLevel1, value); }

    [JsonIgnore]
    public bool IsFirstEnterLevel2 { get => mIsFirstEnterLevel2; set => Keep(out mIsFirstEnterLevel2, value); }

    [JsonIgnore]
    public bool IsFirstVictory { get => mIsFirstVictory; set => Keep(out mIsFirstVictory, value); }

    /// <summary>
    /// Takes the field by reference, so one method serves all the setters. It doesn't compare old
    /// and new: setting a flag to the value it has saves again, and setting three flags saves three
    /// times.
    /// </summary>
    static void Keep(out bool flag, bool value)
    {
        // Has to come before the save, or the old value would be the one in place when the data is
        // written.
        flag = value;
        UserDataManager.Instance.SaveUserData();
    }
}
