using Logic;

namespace OrvServer;

partial class Player
{
    public HashSet<int> Courses { get; set; } = [];
}

/// <summary>The steps of the tutorial that the player has seen.</summary>
class CourseHandlers : Handlers
{
    const int MaxCourses = 1000;

    [Handles("logic-save_course")]
    S2C_SaveCourse Save(Player player, C2S_SaveCourse request)
    {
        if (request.CourseID <= 0 || player.Courses.Count >= MaxCourses) throw new Refusal($"No step {request.CourseID}");
        player.Courses.Add(request.CourseID);
        return new S2C_SaveCourse();
    }

    public override void Describe(Player player, UserData data)
    {
        // The tutorial begins with the first battle: whoever has won it without that step has played before there was one.
        if (player.CurrentLevel > 1 && !player.Courses.Contains(GuideStep.FirstBattle))
            player.Courses.UnionWith(OutgrownSteps.At(player.CurrentLevel));
        data.CourseIDs.Add(player.Courses);
    }
}
