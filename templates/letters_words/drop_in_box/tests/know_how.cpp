#include "tests/walks/know_how.h"
#include "content/inputs/letters_words_inputs.h"

static const KnowHow Boxes(ContentType::DropInBox, [](const Attempt& attempt) {
    const auto& boxes = attempt.Input<DropInBoxInput>()._droptemplateOptions;
    for (size_t box = 0; box < boxes.size(); ++box)
        for (const std::string& word : boxes[box]._words)
            if (DragIfThere(word, boxes[(box + attempt.IsWrong()) % boxes.size()]._audioKey))
                return true;
    return false;
});

static const UntilRight Kinds{ContentType::DropInBox};
