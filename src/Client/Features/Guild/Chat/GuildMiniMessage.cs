using System.Collections;
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The strip by which other screens show the newest lines of the chat, and open it.</summary>
public sealed class GuildMiniMessage : Component
{
    const float FoldSeconds = .15f, ButtonSeconds = .1f;

    public Button messageBtn, messagePanelBtn, messageDisplayBtn;
    public SceneObject messageContent;
    public LoopList messageLoopList;

    /// <summary>One line whatever it holds, so that nobody can write a second speaker into it.</summary>
    public static string Write(GuildMessageContent line)
    {
        var (colour, speaker) = line.isSystem ? ("A8FD4A", I18N.T("ui_guild_chat_system"))
            : ("FDD449", GuildTexts.NameOf(line.userInfo.Base));
        return StringHelper.ColorText(I18N.T("ui_common_colon", "num", speaker), colour)
            + StringHelper.Plain(line.content).Replace('\n', ' ');
    }

    /// <summary>The oldest line comes first. The strip is unfolded when it first shows.</summary>
    public void Show(IReadOnlyList<GuildMessageContent> lines)
    {
        if (!messageBtn.Object.Active && !messageContent.Active)
        {
            messageBtn.Transform.LocalScale = Vector3.Zero;
            Unfold();
        }
        messageLoopList.Init(lines.Count, (list, index) =>
        {
            var row = list.NewRow();
            var text = row.GetInChildren<Text>()!;
            text.Value = Write(lines[^(index + 1)]);
            // It always stands at the newest line, which is the lowest.
            Shorten(text, list.ViewSize.Y - (index > 0 ? list.EdgesOf(index - 1).End : 0));
            row.Rect.Height = text.SizeWithin(text.Rect.Width).Y;
            return row;
        });
    }

    public void Hide() => messageBtn.Object.Active = messageContent.Active = false;

    protected override void OnCreated()
    {
        messageBtn.OnClickWithSound(Unfold);
        messageDisplayBtn.OnClickWithSound(() => Fold(true));
        messagePanelBtn.OnClickWithSound(GuildForms.Show<GuildMessageUI>);
    }

    protected override void OnEnabled() => StartRoutine(Report());

    IEnumerator Report()
    {
        yield return null;
        var mediator = ApplicationFacade.Instance.RetrieveMediator(nameof(GuildMiniMessageMediator));
        (mediator as GuildMiniMessageMediator)?.OnOpened(this);
    }

    // What has no room is cut at its end, as the beginning says who speaks. The chat has all of it.
    static void Shorten(Text text, float room)
    {
        const float Rounding = 1;
        var (whole, most) = (text.Value, MathF.Max(room, text.FontSize * text.Lead) + Rounding);
        for (var end = whole.Length - 1; end > 0 && text.SizeWithin(text.Rect.Width).Y > most; end--)
            if (!char.IsLowSurrogate(whole[end])) text.Value = whole[..end].TrimEnd() + "…";
    }

    void Unfold()
    {
        messageContent.Transform.LocalScale = new(0, 1, 1);
        Fold(false);
    }

    // In real time, as a fight may be paused or sped up.
    void Fold(bool folded)
    {
        messageBtn.Object.Active = messageContent.Active = true;
        Tweens.Kill(this);
        var size = new Vector3(folded ? 0 : 1, 1, 1);
        messageContent.Transform.TweenScale(size, FoldSeconds, Ease.OutQuad, owner: this).RealTime = true;
        var button = messageBtn.Transform.TweenScale(folded ? 1 : 0, ButtonSeconds, owner: this);
        (button.Delay, button.RealTime) = (folded ? FoldSeconds : 0, true);
    }
}
