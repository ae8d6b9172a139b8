/*
 * Checks the tables of stages and chapters and the settings in config, through references to other
 * tables and rules for single rows or their order. FirstChests works out one of these rules, for
 * which two rows have to be found and compared.
 */
using OrvTable;

namespace OrvTests;

// The stages and their chapters, and the settings of the whole game.
public sealed partial class ContentTests
{
    /// <summary>
    /// The two types are compared with the type of the reward's item; the last is a stage number
    /// and still allowed.
    /// </summary>
    const int SoldierChestType = 14, HeroChestType = 15, LastStageOfFirstChests = 50;

    [Fact]
    public void The_rows_of_the_road_fit_their_readers()
    {
        Refer("stage_level", "Chapter", "area");
        Refer("stage_level", "Themes", "themes_resource");
        Refer("area", "Themes", "themes_resource");
        Refer("stage_level", "ShowType", "item");
        Refer("config", "InitialThemesResource", "themes_resource");
        Refer("config", "ArenaSceneId", "themes_resource");
        Refer("config", "LegendArenaSceneId", "themes_resource");
        Refer("config", "Arena3v3Themes", "themes_resource");

        Forbid("area", Gap, Uncounted(sTable.AreaByAreaId));
        Forbid("challenge_enter", Gap, Uncounted(sTable.ChallengeEnterById));
        Forbid("improve_ways", "rows must count from 1001 without a gap.", Uncounted(sTable.ImproveWaysById, first: 1001));
        Forbid("config", "the last stage must end a block of ten.", sTable.Configs.Where(row => row.MaxLevel % 10 != 0));
        Forbid("config", "no closed connection may end the game.", sTable.Configs.Where(row => row.DisconnectedCount < 1));
        Forbid("config", "a wallet line-up has 5 or 6 rows.", sTable.Configs.Where(row => row.NftFormationRow is not (5 or 6)));
        // Chapters must join: after one that ends at stage 10, the next begins at 11.
        Forbid("area", Stages, Torn(sTable.AreaByAreaId.Values, row => (row.BeginLevel, row.EndLevel)));
        // Code can reckon an id from a stage number, or back, only while this fixed distance
        // holds.
        Forbid("stage_level", "the id belongs to another stage.",
            sTable.StageLevelById.Values.Where(row => row.Id != GameConstant.LEVEL_MAIN_ID_START + row.LevelNumb));
        Forbid("stage_level", "the first chests of soldiers and heroes must come early, and not together.", FirstChests());
    }

    /// <summary>
    /// Gives no rows if the rule holds, else both rows found. Chests first met at stages 12 and 30
    /// pass; at 12 and 51 both rows are returned, as the later one decides.
    /// </summary>
    static IEnumerable<ITableSerializable> FirstChests()
    {
        var (soldiers, heroes) = (FirstWith(SoldierChestType), FirstWith(HeroChestType));
        var last = Math.Max(soldiers.LevelNumb, heroes.LevelNumb);
        return soldiers != heroes && last <= LastStageOfFirstChests ? [] : [soldiers, heroes];

        // Goes by the order of the table, not by the stage number, and throws if no stage gives
        // such a chest.
        Tab_StageLevel FirstWith(int type) =>
            sTable.StageLevelById.Values.First(row => Items(row.BonusReward).Exists(item => TypeOf(item[0]) == type));
    }
}
