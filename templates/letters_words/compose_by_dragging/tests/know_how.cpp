#include "tests/walks/know_how.h"
#include "templates/letters_words/compose_by_dragging/cells.h"

using namespace compose_by_dragging;

static bool DragSecondTo(const CWWordFormedCell& place)
{
    for (const CWDragCell& syllable : All<CWDragCell>())
        if (syllable.Owner().NameText() != "First" && !syllable.IsComplete())
            return DragIfThere(syllable.Owner().NameText(), place.Owner().NameText());
    return false;
}

/// Fills one place after the other: drags the first syllable there, then a second syllable that hasn't been used yet.
static const KnowHow Syllables(ContentType::CWDRAG, [](const Attempt& attempt) {
    if (attempt.IsWrong())
        return DragIfThere("First", "0");
    for (const CWWordFormedCell& place : All<CWWordFormedCell>())
        if (!place.IsFormed())
            return place.IsBegun() ? DragSecondTo(place) : DragIfThere("First", place.Owner().NameText());
    return false;
});

static const UntilRight Kinds{ContentType::CWDRAG};
