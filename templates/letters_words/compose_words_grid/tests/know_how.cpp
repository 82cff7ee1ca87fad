#include "tests/walks/know_how.h"
#include "content/inputs/letters_words_inputs.h"

static const KnowHow Cells(ContentType::CWG, [](const Attempt& attempt) {
    const GridPage* page = attempt.PageOf(attempt.Input<ComposeWordsGridInput>()._gridPages);
    if (!page)
        return false;
    const auto& answers = page->_gridCellsAnswers;
    if (attempt.IsWrong())
        for (const GridCell& cell : page->_gridCells)
            if (std::ranges::find(answers, cell._gridValue) == answers.end())
                return TapIfThere(cell._gridValue);
    return TapIfThere(answers[attempt._number % answers.size()]);
});
