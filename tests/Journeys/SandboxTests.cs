/*
 * Opens the sandbox from a running game at home and checks it from both sides. One test presses
 * boat buttons in the panel and reads the boats' states, the other calls the sandbox camp directly
 * and then looks into the player's bag and the server's formations.
 */
using Logic;
using OrvEngine;

namespace OrvTests;

/// <summary>The sandbox, which must leave the player's game as it is.</summary>
[Collection("host")]
public class SandboxTests
{
    [Fact]
    public void Enemies_stand_apart_and_a_sunk_boat_is_never_chosen()
    {
        using var game = TestGame.AtHome(clearedLevels: 30);
        UIManager.Instance.ShowUI<SandboxWarrarePanel>();
        var boats = game.Until<SandboxWarrarePanel>().boatListCtrl.boatItemList;
        Assert.Equal(4, Scenes.FindAll<WarrareEnemyItem>().Select(enemy => enemy.Transform.Parent).Distinct().Count());
        boats[2].CurrentState = BoatState.Death;
        game.Press("boatBtn", skip: 1);
        game.Play(seconds: 1);
        // The sunk boat has index 2. Pressing it must change nothing, so boat 1 from the press
        // before stays selected.
        game.Press("boatBtn", skip: 2);
        Assert.Equal([BoatState.Unselect, BoatState.Select, BoatState.Death, BoatState.Unselect],
            boats.Select(boat => boat.CurrentState));
    }

    [Fact]
    public void Its_camp_has_the_cards_that_it_is_handed_and_touches_neither_bag_nor_saved_line_ups()
    {
        using var game = TestGame.AtHome(clearedLevels: 30, army: true);
        var (camp, card) = (SandboxCampManager.Instance, CampManager.Instance.GetSoldierList()[0]);
        Assert.Equal(0, camp.GetItemCountByTemplateId(card.TempID));
        // The second card is a copy of the first with an ID 1000 higher, which gives the camp a
        // pair to merge.
        camp.SetData([card, new Item(card) { ID = card.ID + 1000 }]);
        camp.CurFormationType = (int)SandboxFormationType.Sandbox2;
        camp.AddSoldierToAllFormationByItems([card]);
        camp.ConsumeBags([card]);
        camp.SendCombineRequest();
        // Leaves time for anything sent by mistake to reach the server before its record is read.
        game.Play(seconds: 2);
        Assert.Equal((1, 1, true), (camp.CurFormation.GetSoldierCount(), camp.GetSoldiersCount(), camp.IsCanMerge(card)));
        Assert.True(PlayerProxy.Instance.IsHaveItem(card.ID));
        game.OnServer(player => Assert.DoesNotContain(player.Formations.Keys, key => key >= (int)SandboxFormationType.Sandbox1));
    }
}
