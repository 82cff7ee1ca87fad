#include "tests/walks/know_how.h"
#include "engine/ui/button.h"
#include "templates/questions/sorting/sorting_option_behavior.h"

using sorting::SortingOptionBehavior;

/// Moves the first word that is misplaced. Once all are in place, hands in the answer.
static const KnowHow Order(ContentType::Sorting, [](const Attempt& attempt) {
    std::vector<const SortingOptionBehavior*> words;
    for (const SortingOptionBehavior& word : All<SortingOptionBehavior>())
        words.push_back(&word);
    std::ranges::sort(words, {}, [](const auto* word) { return -word->Owner().WorldPosition()._y; });
    const auto wanted = [&](size_t place) {
        return int(attempt._manner == Attempt::Manner::AllWrong ? words.size() - 1 - place : place);
    };
    for (size_t place = 0; place < words.size(); ++place)
        if (words[place]->CorrectIndex != wanted(place)) {
            const auto own = std::ranges::find(words, wanted(place), &SortingOptionBehavior::CorrectIndex);
            const Point to = Hand::Middle(words[place]->Owner());
            if (own != words.end()) // the word that belongs here may not be shown yet
                Hand::Drag(Hand::Middle((*own)->Owner()), {to._x + 100, to._y}, 0.9f);
            return true;
        }
    const Object* submit = Reachable("Submit");
    if (submit && submit->Get<Button>()->IsUsable())
        TapIfThere("Submit");
    else if (submit && words.size() > 1) // the words are already in the wanted order, but Submit needs a drag first
        Hand::Drag(Hand::Middle(words[0]->Owner()), Hand::Middle(words[1]->Owner()), 0.9f);
    return !words.empty();
});
