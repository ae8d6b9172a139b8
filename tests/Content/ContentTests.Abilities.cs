/*
 * Checks that the ability files can be read and that what they name exists. Each file is parsed by
 * AbilityConfig.Parse and again under strict options, then its raw JSON is walked: Walk brings
 * each plain value together with the key it stands under, and IsThere chooses by that key where to
 * look it up. Problems gather in mProblems, so one bad file does not hide the next.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace OrvTests;

// What the files of abilities name: values by level, effects, sounds, other abilities.
public sealed partial class ContentTests
{
    // A file of ours has no key that nobody reads.
    static readonly JsonSerializerOptions sStrict = new()
    {
        IncludeFields = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    [Fact]
    public void Everything_that_abilities_name_is_there()
    {
        var files = Directory.GetFiles(Path.Combine(PackedContent.Folder, "text/abilities"))
            .Select(file => Path.GetFileNameWithoutExtension(file)).ToHashSet();
        // The effects whose line has the word "loop". Walk wants the values of five keys to be
        // among them, beyond merely existing.
        var lasting = WordsIn("effects").Where(words => words[0] == "effect" && words.Contains("loop"))
            .Select(words => words[1]).ToHashSet();
        // Except also drops repeats, so a missing ability that several soldiers share is reported
        // once.
        foreach (var ability in sTable.SoldiersById.Values.SelectMany(soldier => soldier.SkillId).Except(files))
            mProblems.Add($"abilities/{ability}.json is missing.");
        foreach (var ability in files)
        {
            var text = File.ReadAllText(Path.Combine(PackedContent.Folder, $"text/abilities/{ability}.json"));
            try
            {
                if (AbilityConfig.Parse(text).id.ToString() != ability) Report("its id is another one.");
                // The result is not needed. The call is here for the JsonException that an unknown
                // key causes, which the catch below reports; the remaining checks of that file are
                // then skipped, those of other files are not.
                JsonSerializer.Deserialize<AbilityConfig>(text, sStrict);
                var steps = JsonDocument.Parse(text).RootElement;
                Walk(steps, "");
                // The outermost step counts as aimed at friends, so a Heal is reported only if it,
                // or a step around it, has chosen other targets.
                if (HealsEnemies(steps, areFriends: true)) Report("it heals enemies.");
            }
            catch (JsonException problem)
            {
                Report(problem.Message);
            }

            void Report(string problem) => mProblems.Add($"abilities/{ability}.json: {problem}");

            // The items of an array keep the array's key: in "sfxNames": ["a", "b"], both a and b
            // are looked up as sfxNames. Numbers are compared as text.
            void Walk(JsonElement at, string key)
            {
                if (at.ValueKind == JsonValueKind.Object)
                    foreach (var part in at.EnumerateObject()) Walk(part.Value, part.Name);
                else if (at.ValueKind == JsonValueKind.Array)
                    foreach (var part in at.EnumerateArray()) Walk(part, key);
                else if (!IsThere(key, at.ToString())) Report($"there is no {key} {at}.");
                else if ((key is "prefabName" or "vfxSuffix" or "vfxName" or "laserVfxName" or "boomerangVfxName")
                    && !lasting.Contains(at.ToString())) Report($"{at} is gone before it has arrived.");
            }

            // A step takes its targets from the one around it, unless it chooses some; those are enemies, if it names no side.
            static bool HealsEnemies(JsonElement at, bool areFriends)
            {
                if (at.ValueKind == JsonValueKind.Array) return at.EnumerateArray().Any(part => HealsEnemies(part, areFriends));
                if (at.ValueKind != JsonValueKind.Object) return false;
                // The aim is searched as raw text, cut at each "units"; the piece before the first
                // is skipped. Each other piece must contain "Friendly", so one friendly choice
                // beside one without a side counts as enemies. An aim without "units" leaves the
                // side as it was.
                if (at.TryGetProperty("targetDefine", out var aim) && aim.GetRawText() is var chosen && chosen.Contains("\"units\""))
                    areFriends = chosen.Split("\"units\"").Skip(1).All(units => units.Contains("\"Friendly\""));
                return at.TryGetProperty("abilityDo", out var deed) && deed.ValueEquals("Heal") && !areFriends
                    || at.EnumerateObject().Any(part => HealsEnemies(part.Value, areFriends));
            }

            // A key that is not listed here refers to nothing that is checked, so its values pass.
            bool IsThere(string key, string name) => key switch
            {
                "paramKey" => Row().ParamKey1 == name || Row().ParamKey2 == name || Row().ParamKey3 == name,
                "sfxNames" or "sfxName" => sContent.Exists($"sounds/{name}.txt"),
                "effectName" or "prefabName" or "vfxSuffix" or "vfxName" or "laserVfxName" or "boomerangVfxName" or
                    "createdVfxNameList" => sEffects.Contains(name),
                "abilityId" => files.Contains(name),
                _ => true,
            };

            // The file's name is the id of its row, so it has to be a number. Without such a row
            // an empty one answers.
            OrvTable.Tab_SkillConfig Row() => sTable.SkillConfigById.GetValueOrDefault(int.Parse(ability)) ?? new();
        }
    }
}
