using System.Globalization;
using OrvTable;

namespace OrvGame;

/// <summary>What the screens say about a skill, with its numbers at any level.</summary>
public sealed class SkillWords(int skillId)
{
    const int Share = 1, ByCoolDown = -1;
    const string NoColour = "#";

    readonly Tab_SkillBase mSkill = TableManager.GetSkillBaseByID(skillId)!;

    /// <summary>One of a skill's numbers: how it is shown, and its values from the first level on.</summary>
    public sealed record Parameter(Tab_SkillConfigShow Show, IReadOnlyList<string> Values)
    {
        public string Name => I18N.T(Show.Dec);

        /// <summary>Levels beyond the last value have the last.</summary>
        public string At(int level) => Values.Count == 0 ? "" : Values[Math.Min(level, Values.Count) - 1];

        public string Written(int level) => FormatValue(At(level), Show.Format);

        public string Coloured(string text) =>
            text == "" || Show.Color == NoColour ? text : $"<color={Show.Color}>{text}</color>";
    }

    public string Name => I18N.T(mSkill.NameId);

    public string Icon => "skill_" + mSkill.Icon;

    public bool IsPassive => mSkill.Passive == 1;

    public string Kind => I18N.T(IsPassive ? "ui_card_bank_lab_15" : "ui_card_bank_lab_14");

    /// <summary>
    /// The numbers that are listed. They are counted among those in use; a description counts the table's columns.
    /// </summary>
    public List<Parameter> Shown
    {
        get
        {
            var used = AbilityParamHandler.Instance.GetAbilityParam(skillId, red: false);
            return [.. mSkill.Showkey.Select(place => used.ElementAt(int.Parse(place) - 1))
                .Select(pair => new Parameter(TableManager.GetSkillConfigShowByID(pair.Key)!, pair.Value))];
        }
    }

    Tab_SkillConfig Config => TableManager.GetSkillConfigByID(skillId)!;

    /// <summary>The skill that a soldier is known for; some have none.</summary>
    public static SkillWords? FirstOf(Tab_Soldiers unit) => unit.Showskill is [var first, ..] ? new(int.Parse(first)) : null;

    /// <summary>Shares are written without their sign: the words around them say which way they go.</summary>
    public static string FormatValue(string value, int format) => format != Share ? ViewHelper.GetAttSuffix(value, format)
        : float.TryParse(value, CultureInfo.InvariantCulture, out _) ? ViewHelper.GetAttSuffix(value.TrimStart('-'), format)
        : "NaN%";

    public string Description(int level) => I18N.T(mSkill.DescId,
        mSkill.DescNum.Index().ToDictionary(number => $"num{number.Index + 1}", number => Column(number.Item).Written(level)));

    /// <summary>When it takes effect.</summary>
    public string Condition(int level)
    {
        if (mSkill.DescTrigger == ByCoolDown)
            return $"{I18N.T("skill_config_27")} {ViewHelper.Seconds($"{Config.CoolTime}")}";
        if (mSkill.DescTrigger == 0) return Under(I18N.T("ui_card_bank_lab_19"));
        var trigger = Column($"{mSkill.DescTrigger}");
        return trigger.Coloured(Under($"{trigger.Name} {trigger.Written(level)}"));

        static string Under(string text) => $"{I18N.T("ui_card_bank_lab_18")}\n<size=35>{text}</size>";
    }

    /// <summary>The listed numbers through all levels; those of the hero's own stand out.</summary>
    public string Preview(int ownLevel) => string.Join("\n\n", Shown.Select(number =>
    {
        var values = Enumerable.Range(1, number.Values.Count).Select(level => number.Written(level).Replace("-", "")).ToList();
        return number.Coloured(number.Name) + (values is [var only] ? " " + number.Coloured(only)
            : "\n" + string.Join('/', values.Select((value, i) => i + 1 == ownLevel ? number.Coloured(value) : value)));
    }));

    Parameter Column(string number)
    {
        return new(TableManager.GetSkillConfigShowByID((string)Cell("ParamKey"))!, (List<string>)Cell("ParamValue"));

        object Cell(string name) => typeof(Tab_SkillConfig).GetField(name + number)!.GetValue(Config)!;
    }
}
