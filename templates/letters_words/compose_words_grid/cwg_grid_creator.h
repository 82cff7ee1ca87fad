#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include <array>

class IActivityOption;
struct GridCell;
struct GridPage;

namespace compose_words_grid {

class CWGCell;

/// Lays out the cells of a page. The right answers are on one line: a row, a column or a diagonal.
class CWGGridCreator final : public Component {
public:
    void Populate(const GridPage& page, Function<void(IActivityOption&)> action);
    void Clear();
    const std::vector<Ref<CWGCell>>& Cells() const { return _cellsCreated; } // in reading order

    static constexpr int ROW_COUNT = 3;
    static constexpr int COLUMN_COUNT = 3;
    /// Tells for each of the nine places whether it is on the line of the right answers.
    using Line = std::array<std::array<bool, COLUMN_COUNT>, ROW_COUNT>;
    static Line GetRandomPositionsInA2DArray();

private:
    Needed<Object> _parent;
    Needed<Object> _cellPrefab; // hidden; each cell is a copy of it
    std::vector<Ref<CWGCell>> _cellsCreated;

    DESCRIBE(CWGGridCreator, Component, _parent, _cellPrefab)
};

}
