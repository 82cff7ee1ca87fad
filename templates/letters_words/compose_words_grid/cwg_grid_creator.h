#pragma once
#include "engine/core.h"
#include <array>

class IActivityOption;
struct GridCell;
struct GridPage;

namespace compose_words_grid {

class CWGCell;

/// Deals the cells of a page: the answers lie on one line, in any direction.
class CWGGridCreator final : public Component {
public:
    void Populate(const GridPage& page, Function<void(IActivityOption&)> action);
    void Clear();
    const std::vector<Ref<CWGCell>>& Cells() const { return _cellsCreated; } // in reading order

    static constexpr int ROW_COUNT = 3;
    static constexpr int COLUMN_COUNT = 3;
    /// Which of the nine places lie on the line.
    using Line = std::array<std::array<bool, COLUMN_COUNT>, ROW_COUNT>;
    static Line GetRandomPositionsInA2DArray();

private:
    Ref<Object> _parent;
    Ref<Object> _cellPrefab; // hidden
    std::vector<Ref<CWGCell>> _cellsCreated;

    DESCRIBE(CWGGridCreator, Component, _parent, _cellPrefab)
};

}
