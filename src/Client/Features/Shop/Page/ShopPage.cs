/*
 * Holds the parts of the shop's page and moves its scroll area: ScrollTop turns a section's
 * position into a depth below the top of the content, and ScrollTo glides or jumps there.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The shop: packages, currencies and recruiting, one below the other.</summary>
[MainPage(MainChromeTap.Shop)]
public sealed class ShopPage : UIBase
{
    const float ScrollSeconds = 0.2f, RoomAbove = 224;

    public ScrollView scrollRect;
    public Button packageBtn, chargeBtn, lotteryBtn;
    public List<ShopTabPage> packgeTabList, chargeTabList;
    public RectTransform lotterySection, lotteryParent;
    public Text greetingText;

    /// <summary>A glide leaves a little of what lies above in sight; a jump does not.</summary>
    public void ScrollTop(RectTransform section, bool animate)
    {
        Layout.Rebuild(scrollRect.Object);
        var content = scrollRect.Content;
        // Y grows upwards, so corner plus size gives the upper edge. With the content's upper edge
        // at 0 and the section's at -400, depth is 400, and a glide goes to 400 - 224 = 176.
        var top = content.ToLocal(section.ToWorld(new(section.Corner + section.Size, 0))).Y;
        var depth = content.Corner.Y + content.Size.Y - top;
        ScrollTo(animate ? depth - RoomAbove : depth, animate);
    }

    public void ScrollTo(float depth, bool animate)
    {
        // A glide still under way would pull against the new target. Tweens started below name
        // scrollRect as their owner, which is what is passed here.
        Tweens.Kill(scrollRect);
        scrollRect.Stop();
        var place = scrollRect.Limit(new Vector2(0, depth));
        if (animate) scrollRect.TweenScroll(place, ScrollSeconds, owner: scrollRect);
        else scrollRect.At = place;
    }

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.Fixed, UIFormLucenyType.ImPenetrable);
}
