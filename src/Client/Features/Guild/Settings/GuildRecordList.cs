using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>What has happened in a guild, by days of universal time.</summary>
public sealed class GuildRecordList : Component
{
    const long Day = TimeSpan.MillisecondsPerDay;

    public LoopList loopList;
    public SceneObject empty;

    /// <summary>Adds an entry, after one for its day unless the last one is of that day.</summary>
    public static void Append(List<GuildMembersLogItem> entries, GuildMembersLogItem entry)
    {
        if (entries.LastOrDefault()?.LogTime / Day != entry.LogTime / Day) entries.Add(new() { LogTime = entry.LogTime });
        entries.Add(entry);
    }

    /// <summary>From the top, or from where the list stands. An entry without a message stands for its day.</summary>
    public void Show(IReadOnlyList<GuildMembersLogItem> entries, bool reset)
    {
        empty.Active = entries.Count == 0;
        loopList.Init(entries.Count, (list, index) =>
        {
            var entry = entries[index];
            var row = list.NewRow(entry.LogMessage == "" ? "record_time_item" : "record_item");
            row.GetComponent<GuildRecordTimeItem>()?.Init(entry.LogTime);
            row.GetComponent<GuildRecordItem>()?.Init(entry.LogTime, entry.LogMessage, entry.Param);
            return row;
        }, reset);
    }
}

/// <summary>The date above a day's events.</summary>
public sealed class GuildRecordTimeItem : Component
{
    public Text timeTxt;

    public void Init(long time) => timeTxt.Value = TimeUtils.Write(time, "yyyy/MM/dd");
}

/// <summary>An event, as high as its text.</summary>
public sealed class GuildRecordItem : Component
{
    public Text timeTxt, logTxt;

    public void Init(long time, string key, IEnumerable<string> param)
    {
        timeTxt.Value = TimeUtils.Write(time, "HH:mm:ss");
        logTxt.Value = GuildTexts.Fill(key, param);
        Object.Rect.Height += logTxt.SizeWithin(logTxt.Rect.Width).Y - logTxt.Rect.Height;
    }
}
