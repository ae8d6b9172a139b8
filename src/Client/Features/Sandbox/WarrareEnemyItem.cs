using OrvEngine;

namespace OrvGame;

public enum SandboxWarrareEnemyState { Normal, Fighting, Death }

/// <summary>An enemy on the sandbox's map: a chest, and the flag of the hero who guards it.</summary>
public sealed class WarrareEnemyItem : Component
{
    public Image boxImg, qualityBoxImg, soldierImg;
    public Button flagBtn;
    public Text enemyIdText;
    public SceneObject swordObj;

    public void UpdateState(int id, int heroTempId, SandboxWarrareEnemyState state)
    {
        var isAlive = state != SandboxWarrareEnemyState.Death;
        enemyIdText.Value = $"{id + 1}";
        ViewHelper.ChangeSpriteTexture(boxImg, isAlive ? "tower_icon_box_close" : "tower_icon_box");
        (flagBtn.Object.Active, swordObj.Active) = (isAlive, state == SandboxWarrareEnemyState.Fighting);
        if (!isAlive || TableManager.GetItemByID(heroTempId) is not { } hero) return;
        ViewHelper.ChangeSpriteTexture(soldierImg, hero.Icon);
        ViewHelper.ChangeSpriteTexture(qualityBoxImg, ViewHelper.GetItemFrameBg(hero.Color));
    }

    // The flag answers with its sound alone.
    protected override void OnCreated() => flagBtn.OnClickWithSound(() => { });
}
