/*
 * Opens the map from the chapter button, then the chapter's progress.
 */
namespace OrvTour;

sealed class MapTour : Tour
{
    public void Look()
    {
        AtHome(clearedLevels: 40);
        Press("chapterBtn");
        See<MapUI>(after: 2);
        Press("progressBtn");
        See<MapChapterUI>();
    }
}
