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

/// A row of VerticalScrollView. It shows one content: its name (categoryName) and its picture (categoryThumbnail).
/// Beside them is a list for cards, which the app leaves empty.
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

    // The list's Position() when the child left it. As in every RecycledList, 1 is the start and 0 is the end.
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
