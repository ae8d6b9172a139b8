namespace OrvTour;

/// <summary>What a player can do for his army beside drawing cards. The numbers are those of the advice after a defeat.</summary>
enum Care
{
    PlaceTroops = 1001, SendHero = 1002, MergeTroops = 1003, ChangeHero = 1005, TrainHero = 1006,
}
