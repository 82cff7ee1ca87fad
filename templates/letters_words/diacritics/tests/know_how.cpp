#include "tests/walks/know_how.h"
#include "content/inputs/letters_words_inputs.h"
#include "templates/letters_words/diacritics/taskheel_drop_container.h"

/// One of the missing marks, or the last of those on offer.
static const KnowHow Marks(ContentType::TaskheelTemplate, [](const Attempt& attempt) {
    const TaskheelPage* page = attempt.PageOf(attempt.Input<TaskheelTemplateInput>()._taskheelPages, 1);
    if (!page)
        return false;
    const std::vector<std::string>& asked = page->_placeHolderForTaskheel;
    const size_t letter = attempt._number % asked.size();
    std::vector<const Object*> circles; // as one reads
    for (const auto& circle : All<diacritics::TaskheelDropContainer>())
        if ((circle.Owner().NameText() == "Bottom") == (page->_positionForTaskheel[letter] != 0))
            circles.push_back(&circle.Owner());
    std::ranges::sort(circles, std::greater(), [](const Object* one) { return one->WorldPosition()._x; });
    const auto isAsked = [](const std::string& mark) { return mark != "0"; }; // only these have a circle
    const size_t circle = size_t(std::count_if(asked.begin(), asked.begin() + ptrdiff_t(letter), isAsked));
    const Object* mark = Reachable(attempt.IsWrong() ? page->_options.back() : asked[letter]);
    if (mark && circle < circles.size())
        Stroke(*mark, *circles[circle]);
    return true;
});
