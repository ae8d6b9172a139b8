using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace OrvEngine;

/// <summary>
/// Values kept between starts under text keys. Each change is on disk before the call returns. What a full disk does not take
/// is written with the next change, or at the end.
/// </summary>
public sealed class SaveFile
{
    static readonly JsonSerializerOptions sJson = new()
    {
        IncludeFields = true,
        WriteIndented = true,
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Replace,
    };

    static readonly JsonDocumentOptions sFormat = new() { AllowDuplicateProperties = false };

    readonly string mPath;
    readonly JsonObject mValues;
    bool mIsBehind;

    public SaveFile(string path)
    {
        mPath = path;
        mValues = Read(path);
    }

    public bool Has(string key) => mValues.ContainsKey(key);

    /// <summary>The stored value, or the given one when there is none or it cannot be read as a T.</summary>
    public T Get<T>(string key, T missing)
    {
        if (!mValues.TryGetPropertyValue(key, out var node) || node == null) return missing;
        try
        {
            return node.Deserialize<T>(sJson) ?? missing;
        }
        catch (JsonException error)
        {
            Log.Warn($"Saved value {key} is unreadable: {error.Message}");
            return missing;
        }
    }

    public void Set<T>(string key, T value)
    {
        mValues[key] = JsonSerializer.SerializeToNode(value, sJson);
        Write();
    }

    public void Delete(string key)
    {
        if (mValues.Remove(key)) Write();
    }

    public void DeleteAll()
    {
        mValues.Clear();
        Write();
    }

    /// <summary>The last try for what is not on disk yet.</summary>
    public void Finish()
    {
        if (!mIsBehind) return;
        mIsBehind = false; // worth a wait
        Write();
    }

    static JsonObject Read(string path)
    {
        if (!File.Exists(path)) return [];
        try
        {
            if (JsonNode.Parse(PatientFiles.Do(() => File.ReadAllText(path)), documentOptions: sFormat) is JsonObject values)
            {
                values.ToJsonString(); // half a character is found only in writing
                DropNulls(values);
                return values;
            }
        }
        catch (Exception damage) when (damage is JsonException or InvalidOperationException) { }
        var aside = path + ".damaged";
        PatientFiles.Move(path, aside, overwrite: true);
        Log.Warn($"The save file was damaged; it is kept as {aside}.");
        return [];
    }

    // What is missing takes its usual value. A null, also one in a list, would stop whoever reads it.
    static void DropNulls(JsonNode? node)
    {
        if (node is JsonArray list)
        {
            list.RemoveAll(value => value == null);
            foreach (var value in list) DropNulls(value);
        }
        else if (node is JsonObject members)
        {
            foreach (var (name, value) in members.ToArray())
                if (value == null) members.Remove(name);
                else DropNulls(value);
        }
    }

    void Write()
    {
        var next = mPath + ".next";
        try
        {
            Do(() => File.WriteAllText(next, mValues.ToJsonString(sJson)));
            Do(() => File.Move(next, mPath, overwrite: true));
            mIsBehind = false;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            if (!mIsBehind) Log.Warn($"The save file is not written for now: {fault.Message}");
            mIsBehind = true;
        }
    }

    // Once a change has waited in vain, the next ones don't hold the game up as well.
    void Do(Action work)
    {
        if (mIsBehind) work();
        else PatientFiles.Do(work);
    }
}
