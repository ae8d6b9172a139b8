using OrvTable;

namespace OrvTour;

sealed class GuideTour : Tour
{
    // Above the rows of the guide table.
    int mNextId = 900;

    public void StepKinds()
    {
        AtHome(clearedLevels: 20);
        Fire(new ForceGuideTrigger(), GuideType.ForceGuide, "fightBtn", TipsType.Man, TipsDirection.RightDown);
        See<SoftTipsUI>("Forced");
        Guide.End();
        Fire(new ForceGuideTrigger(), GuideType.ForceGuide, "soilderButton/chestBtn", TipsType.Man, TipsDirection.LeftUp);
        See<SoftTipsUI>("ForcedAbove");
        Guide.End();
        Fire(new SoftTipsTrigger(), GuideType.SoftTips, "boxButton", TipsType.NoMan, TipsDirection.RightUp);
        See<SoftTipsUI>("Soft");
        Guide.End();
        Fire(new DescriptionTrigger { Highlights = true }, GuideType.ForceGuide, "boxButton", TipsType.Man, TipsDirection.Up);
        See<SoftTipsUIDirection>("Highlight");
        Press("guideTriggerBtn");
    }

    void Fire(AbstractTrigger trigger, GuideType kind, string path, TipsType speaker, TipsDirection direction)
    {
        var row = new Tab_Guide
        {
            Id = mNextId++, GuideType = (int)kind, TriggerType = (int)TriggerType.Manual, RelateUiName = nameof(HomePage),
            RelateComponentPath = path, TipsMsg = "ui_onhook_rate_tips", TipsType = (int)speaker, TipsDirection = (int)direction,
            MsgPosition = speaker == TipsType.NoMan ? "0,300,0" : "",
            TipsHandPosition = direction == TipsDirection.Up ? "0,-380,0" : "",
        };
        GuideManager.Instance.Add(row, trigger);
        Guide.Fire(row.Id, Until<HomePage>());
    }
}
