#include "tests/walks/know_how.h"
#include "engine/storage/json.h"
#include "templates/letters_words/practice/letter_practice_info.h"
#include <fmt/format.h>

using namespace practice;

/// Drags the letter onto its shadow, if the exercise has a letter to drag, and then the mark to its place.
static const KnowHow Pieces([] {
    for (const LetterPracticeInfo& exercise : All<LetterPracticeInfo>())
        return (exercise._letterDrag && !exercise._letterDrag->IsPlaced() && DragIfThere("Piece", "Written")) ||
               DragIfThere(fmt::format("Marks/{}", EnumName(exercise._correctTashkeel)), "Place");
    return false;
});
