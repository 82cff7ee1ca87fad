#include "tests/walks/know_how.h"
#include "content/inputs/letters_words_inputs.h"

/// The first syllable into each place, then the second ones.
static const KnowHow Syllables(ContentType::CWDRAG, [](const Attempt& attempt) {
    const DragPage* page = attempt.PageOf(attempt.Input<ComposeWordsDragInput>()._dragPages);
    if (!page)
        return false;
    const auto& seconds = page->_otherSyllable;
    const size_t word = attempt._number / 2 % seconds.size();
    return DragIfThere(attempt._number % 2 && !attempt.IsWrong() ? seconds[word] : "First",
                       std::to_string(attempt.IsWrong() ? 0 : word));
});

static const UntilRight Kinds{ContentType::CWDRAG};
