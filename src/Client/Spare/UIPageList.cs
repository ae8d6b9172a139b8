using OrvEngine;

namespace OrvGame;

/// <summary>One page of a form with several.</summary>
public abstract class Page : Component
{
    /// <summary>Before it is shown for the first time.</summary>
    public virtual void Init(object? data) { }

    /// <summary>Each time it is shown.</summary>
    public virtual void Open(object? data) { }

    /// <summary>Another page takes its place.</summary>
    public virtual void Close() { }
}

/// <summary>A form whose pages take turns.</summary>
public abstract class UIPageList : UIBase
{
    readonly Dictionary<int, Page> mPageList = [];
    readonly HashSet<int> mPageInited = [];
    Page? mCurrentPage;

    public bool IsExist(int id) => mPageList.ContainsKey(id);

    public void AddPage(int id, Page page)
    {
        if (mPageList.TryAdd(id, page)) page.Object.Active = false;
    }

    public void ShowPage(int id, object? data = null)
    {
        if (!mPageList.TryGetValue(id, out var page)) return;
        if (page != mCurrentPage)
        {
            mCurrentPage?.Close();
            if (mCurrentPage != null) mCurrentPage.Object.Active = false;
            mCurrentPage = page;
            if (mPageInited.Add(id)) page.Init(data);
            page.Object.Active = true;
        }
        page.Open(data);
    }
}
