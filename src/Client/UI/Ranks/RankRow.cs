using OrvEngine;

namespace OrvGame;

/// <summary>Place, player and score. A tap shows all names of the form in full, or cuts them again.</summary>
public class RankRow : Component
{
    static readonly Colour sTopName = Colour.Parse("A9560F");

    public Button itemBtn;
    public RankPlace place;
    public PlayerCard card;
    public SceneObject scoreObj;
    public Text scoreText;

    public void Show(RankEntry entry)
    {
        if (entry.PlaceText != null) place.Show(entry.PlaceText);
        else place.Show(entry.Place);
        if (entry.IsVacant) card.ShowNobody();
        else card.Show(entry.Player, entry.Power, entry.Note, entry.Rules);
        scoreObj.Active = entry.Score != "";
        scoreText.Value = entry.Score;
        ShowStanding(entry);
    }

    /// <summary>Marks the player's own row and the names of the best.</summary>
    protected virtual void ShowStanding(RankEntry entry)
    {
        var isOwn = PlayerCard.IsOwn(entry.Player, entry.Rules);
        ViewHelper.SetRowPaper(itemBtn.GetComponent<Image>(), isOwn);
        var name = card.playerName.GetComponent<Text>()!;
        name.Colour = entry.IsTopName ? sTopName : name.Style.Colour;
    }

    protected override void OnCreated() => itemBtn.OnClickWithSound(() => NameFold.Of(this).Toggle());
}
