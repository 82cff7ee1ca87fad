#include "tests/walks/know_how.h"
#include "content/inputs/letters_words_inputs.h"
#include "templates/letters_words/diacritics/taskheel_alphabet_holder.h"
#include "templates/letters_words/diacritics/taskheel_drop_container.h"
#include "templates/letters_words/diacritics/taskheel_template_behaviour.h"

using diacritics::TaskheelDropContainer;

/// Returns null if this letter misses no mark, or if a mark already lies on its circle.
static const Object* CircleOf(const TaskheelPage& page, size_t letter)
{
    const std::vector<std::string>& asked = page._placeHolderForTaskheel;
    std::vector<const TaskheelDropContainer*> circles; // in reading order
    for (const TaskheelDropContainer& circle : All<TaskheelDropContainer>())
        if ((circle.Owner().NameText() == "Bottom") == (page._positionForTaskheel[letter] != 0))
            circles.push_back(&circle);
    std::ranges::sort(circles, std::greater(), [](auto* circle) { return circle->Owner().WorldPosition()._x; });
    const auto isAsked = [](const std::string& mark) { return mark != "0"; }; // only these have a circle
    const size_t before = size_t(std::count_if(asked.begin(), asked.begin() + ptrdiff_t(letter), isAsked));
    const bool isOpen = isAsked(asked[letter]) && before < circles.size() && !circles[before]->Letter().HasMark();
    return isOpen ? &circles[before]->Owner() : nullptr;
}

/// Drags the next missing mark to its place; for a wrong answer, the last mark on offer.
static const KnowHow Marks(ContentType::TaskheelTemplate, [](const Attempt& attempt) {
    const TaskheelPage* page = attempt.PageOf(attempt.Input<TaskheelTemplateInput>()._taskheelPages, 1);
    const size_t letters = page ? page->_placeHolderForTaskheel.size() : 0;
    for (size_t turn = 0; turn < letters; ++turn) {
        const size_t letter = (attempt._number + turn) % letters;
        const Object* circle = CircleOf(*page, letter);
        const Object* mark =
            Reachable(attempt.IsWrong() ? page->_options.back() : page->_placeHolderForTaskheel[letter]);
        if (!circle || !mark)
            continue;
        Stroke(*mark, *circle);
        break;
    }
    return page != nullptr;
});
