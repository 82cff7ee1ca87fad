#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/ui/lists/recycled.h"

class ImageCache;
class StaticPage;

/// The records of one tool, the newest first, each with its first page in small.
class RecordList final : public RecycledGrid {
public:
    void List(ToolType type);

    Event<std::string> _chosen; // an id as it is spelt: a duplicate's may be in small letters

private:
    void CellMade(Object& cell, Object& row) override;
    void FillCell(Object& cell, int index) override;

    std::vector<std::string> _ids, _unposted;
    Point _pageSize, _documentSize; // what is seen of them at once

    DESCRIBE(RecordList, RecycledGrid, _pageSize, _documentSize)
};
