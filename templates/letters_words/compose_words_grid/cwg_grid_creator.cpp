#include "templates/letters_words/compose_words_grid/cwg_grid_creator.h"
#include "content/inputs/letters_words_inputs.h"
#include "templates/letters_words/compose_words_grid/cwg_cell.h"
#include <algorithm>

namespace compose_words_grid {

COMPONENT(CWGGridCreator);

CWGGridCreator::Line CWGGridCreator::GetRandomPositionsInA2DArray()
{
    const int row = Random::Whole(0, ROW_COUNT), column = Random::Whole(0, COLUMN_COUNT);
    const int direction = Random::Whole(0, 3);
    const bool rises = Random::Whole(0, 2);
    Line line{};
    for (int i = 0; i < ROW_COUNT; ++i)
        switch (direction) {
        case 0: line[row][i] = true; break;
        case 1: line[i][column] = true; break;
        default: line[i][rises ? COLUMN_COUNT - 1 - i : i] = true;
        }
    return line;
}

void CWGGridCreator::Populate(const GridPage& page, Function<void(IActivityOption&)> action)
{
    Clear();
    // The answers fill a random row, column or diagonal. They keep their order, so that the child can read them as a
    // word. The other cells fill the rest of the grid.
    std::vector<GridCell> others = page._gridCells, answers;
    for (const std::string& key : page._gridCellsAnswers) {
        answers.push_back(*std::ranges::find(page._gridCells, key, &GridCell::_gridValue));
        // If the page lists an answer twice, its cell was already erased from `others` the first time.
        if (const auto answer = std::ranges::find(others, key, &GridCell::_gridValue); answer != others.end())
            others.erase(answer);
    }
    auto nextAnswer = answers.begin(), nextOther = others.begin();
    for (const auto& row : GetRandomPositionsInA2DArray())
        for (const bool isOnLine : row) {
            Object& made = Copy(*_cellPrefab, _parent.Get());
            auto cell = made.Get<CWGCell>();
            cell->IsCorrect = isOnLine;
            cell->OnClick = action;
            made.Show();
            cell->Populate(isOnLine ? *nextAnswer++ : *nextOther++);
            _cellsCreated.push_back(cell);
        }
}

void CWGGridCreator::Clear()
{
    for (const Ref<CWGCell>& cell : _cellsCreated)
        if (cell)
            cell->Destroy();
    _cellsCreated.clear();
}

}
