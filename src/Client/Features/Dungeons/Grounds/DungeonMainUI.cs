using OrvEngine;

namespace OrvGame;

/// <summary>The page of the Proving Grounds, with a tab for each species.</summary>
public sealed class DungeonMainUI : DungeonPage
{
    public List<DungeonSpeciesItem> speciesItemList;
    public ScenePicture titleBg;
    public Text titleTipsText;
}
