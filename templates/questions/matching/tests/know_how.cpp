#include "tests/walks/know_how.h"
#include "content/inputs/questions_inputs.h"
#include "templates/questions/matching/tests/joining.h"

using namespace matching;

/// Joins the pairs by lines, or through a maze. A wrong attempt gives each item the next one's partner.
static const KnowHow Pairs(ContentType::MatchingOptions, [](const Attempt& attempt) {
    Partners partners(attempt.Input<MatchingOptionsInput>()._matchingInputs.size());
    for (size_t pair = 0; pair < partners.size(); ++pair)
        partners[pair] = int((pair + attempt.IsWrong()) % partners.size());
    if (Onlooker::Find("Blocker"))
        return false;
    const auto shows = [](auto things) { return things.begin() != things.end(); };
    if (shows(All<DrawGrid>()))
        WalkMaze(partners);
    else if (shows(All<MatchingOptionsCellDot>()))
        JoinDots(partners);
    return true;
});
