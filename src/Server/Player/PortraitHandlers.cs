/*
 * Lets a player wear only what the bag holds, and gives them the faces that their soldiers bring.
 * Settle compares the bag with the item table and pushes the faces that are new; Dress checks a
 * choice against the same bag and keeps it in Looks, which Describe reports.
 */
using Logic;

namespace OrvServer;

/// <summary>The player's portrait. A soldier's first card brings its face; frames are rewards of the rings.</summary>
class PortraitHandlers : Handlers
{
    [Handles("logic-update_avatar")]
    S2C_UpdateAvatar Dress(Player player, C2S_UpdateAvatar request)
    {
        var looks = request.Info ?? new();
        // The social head needs no item in the bag, but its frame must still be owned.
        var isSocial = looks.AvatarId == TableManager.GetConfig().SocialHead && player.HasSocialPortrait();
        if (!(isSocial || Owns(looks.AvatarId, ItemHelper.ITEM_TYPE_AVATAR)) || !Owns(looks.FrameId, ItemHelper.ITEM_TYPE_FRAME))
            throw new Refusal("The player has no such portrait");
        player.Looks = looks;
        return new S2C_UpdateAvatar();

        bool Owns(int item, int type) => ItemHelper.GetItemType(item) == type && player.Bag.Count(item) > 0;
    }

    public override void Describe(Player player, UserData data) => data.Avatar = player.Looks;

    public override void Settle(Player player)
    {
        if (Game.IsLoggingIn) return; // the reply's bag would replace what is pushed before it
        var held = player.Bag.Items.Select(item => item.TempID).ToHashSet();
        // A soldier whose Mob is 12 brings the avatar with the icon soldire_avatar_12; OfType
        // drops templates without a soldier.
        var units = held.Select(template => TableManager.GetSoldiersByID(ItemHelper.GetSoilderByTemID(template))?.Mob)
            .OfType<int>().Select(unit => $"soldire_avatar_{unit}").ToHashSet();
        var faces = TableManager.GetItem().Values
            .Where(item => item.ItemType == ItemHelper.ITEM_TYPE_AVATAR && units.Contains(item.Icon)).Select(item => item.Id);
        var gained = player.Bag.Add(faces.Except(held).Select(template => (template, 1L)), Now);
        if (gained.Count > 0) PushItems(gained);
    }
}
