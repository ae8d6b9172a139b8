/*
 * Holds the two entry conditions being chosen and draws them. Each arrow calls Show with one value
 * changed and the other kept, so values, texts and grey arrows change together. OnCreated only
 * wires the arrows; the first state is drawn when the owner calls Show.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Chooses who may join a guild: whether by request, and from which level on.</summary>
public sealed class GuildTerms : Component
{
    public Text verificationTxt, requirementTxt;
    public Button verificationLeftBtn, verificationRightBtn, requirementLeftBtn, requirementRightBtn;

    public bool IsVerify { get; private set; }

    /// <summary>
    /// An index into GuildRules.LevelLimits, not a level.
    /// </summary>
    public int RequireId { get; private set; }

    public void Show(bool isVerify, int requireId)
    {
        // Clamping absorbs a step past either end: at 0 the left arrow passes -1 and stays at 0.
        // An empty table would make Math.Clamp throw.
        var limits = GuildRules.LevelLimits;
        (IsVerify, RequireId) = (isVerify, Math.Clamp(requireId, 0, limits.Length - 1));
        verificationTxt.Value =
            I18N.T(isVerify ? "ui_guild_list_build_conditions_text2" : "ui_guild_list_build_conditions_text1");
        requirementTxt.Value = I18N.T("ui_guild_list_build_conditions_text3", "num1", limits[RequireId]);
        verificationLeftBtn.Object.SetGrey(!isVerify);
        verificationRightBtn.Object.SetGrey(isVerify);
        requirementLeftBtn.Object.SetGrey(RequireId == 0);
        requirementRightBtn.Object.SetGrey(RequireId > 0 && RequireId == limits.Length - 1);
    }

    protected override void OnCreated()
    {
        verificationLeftBtn.OnClickWithSound(() => Show(isVerify: false, RequireId));
        verificationRightBtn.OnClickWithSound(() => Show(isVerify: true, RequireId));
        requirementLeftBtn.OnClickWithSound(() => Show(IsVerify, RequireId - 1));
        requirementRightBtn.OnClickWithSound(() => Show(IsVerify, RequireId + 1));
    }
}
