#include "tests/walks/know_how.h"
#include "templates/tracing/dots/tracing_template_behaviour.h"

using namespace tracing;

/// Draws the first line that still has untouched dots.
static const KnowHow Dots(ContentType::TracingTemplate, [](const Attempt& attempt) {
    const auto& paths = dynamic_cast<const TracingTemplateBehaviour&>(*attempt._activity).Paths();
    const auto isOpen = [](const auto& path) {
        return std::ranges::any_of(path, [](const auto& dot) { return dot && !dot->IsTouched(); });
    };
    const auto next = std::ranges::find_if(paths, isOpen);
    if (next == paths.end() || Onlooker::Find("Blocker"))
        return true;
    std::vector<Point> line;
    for (const auto& dot : *next)
        line.push_back(Hand::Middle(dot->Owner()));
    line.size() > 1 ? Hand::Stroke(line) : Hand::Tap(line[0]);
    return true;
});

static const UntilRight Kinds{ContentType::TracingTemplate};
