using OrvEngine;

namespace OrvGame;

/// <summary>The mean of a side's bonuses. A tap tells all of them.</summary>
public sealed class BattleAttributeBufferItem : Component
{
    public Button attributeContainerBtn;
    public Text attributePowerText;

    /// <summary>Hidden where there is none.</summary>
    public void UpdateAttributeValue((float Hp, float Attack, float Defence) rates)
    {
        var mean = (rates.Hp + rates.Attack + rates.Defence) / 3;
        Object.Active = mean != 0;
        attributePowerText.Value = $"+ {PercentOf(mean)}";
    }

    /// <summary>With one digit behind the point.</summary>
    public static string PercentOf(float rate) => (rate * 100).ToString("0.0", I18N.Numbers) + "%";
}
