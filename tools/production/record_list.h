#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/ui/lists/recycled.h"

class ImageCache;
class StaticPage;

/// The records of one tool, the newest first, each with a small picture of its first page.
class RecordList final : public RecycledGrid {
public:
    void List(ToolType type);

    Event<std::string> _chosen; // raised with the id of the clicked record, exactly as it is stored

private:
    void CellMade(Object& cell, Object& row) override;
    void FillCell(Object& cell, int index) override;

    std::vector<std::string> _ids, _unposted;
    /// The list needs these sizes to scale its small pictures. `_pageSize` is the size of a page on a child's screen. A
    /// document is a page that scrolls, and `_documentSize` is the size of the part that a child sees at once.
    Point _pageSize, _documentSize;

    DESCRIBE(RecordList, RecycledGrid, _pageSize, _documentSize)
};
