#pragma once
#include "backend/records/free_play.h"
#include "engine/scene/needed.h"
#include "engine/ui/lists/recycled.h"

namespace engine {
class Image;
class Shape;
class Text;
}

namespace student::archives {

class HorizontalListView;

/// A row that shows the name and picture of one content on a coloured background. Beside them is a list for cards. The
/// list is empty at first.
class HorizontalAdapterViewsHolder final : public Component {
public:
    Needed<Text> categoryName;
    Ref<Image> categoryThumbnail;
    Needed<Shape> horizontalGridBackground;
    Needed<HorizontalListView> horizontalListView;

    DESCRIBE(HorizontalAdapterViewsHolder, Component, categoryName, categoryThumbnail, horizontalGridBackground,
             horizontalListView)
};

/// A section of the library, with a row for each content. The rows are light and dark in turn.
class VerticalScrollView final : public RecycledList {
public:
    using CategorySectionData = qirelora::content::freeplay::CategorySectionData;
    using ContentData = qirelora::content::freeplay::ContentData;

    void CustomStart(const CategorySectionData& section);
    void OnDataRetrieved(const CategorySectionData& section); // puts new items first

    // How far the list was scrolled when the child left it, from 1 (the start) to 0 (the end).
    static inline double normalizedScrollPos = 1;
    static inline int _horizontalLayoutIndex = 1; // an odd number means that the next row is dark

private:
    void RowMade(Object& row) override;
    void FillRow(Object& row, int index) override;
    void BeforeReuse(Object& row, int index) override;
    void OnDisable() override;

    std::vector<ContentData> _items;
    int _rowsMade = 0;

    DESCRIBE(VerticalScrollView, RecycledList)
};

}
