#include "tests/walks/know_how.h"
#include "templates/tracing/dots/tracing_template_behaviour.h"

using namespace tracing;

static const KnowHow Dots(ContentType::TracingTemplate, [](const Attempt& attempt) {
    std::vector<std::vector<Point>> lines;
    for (const auto& path : dynamic_cast<const TracingTemplateBehaviour&>(*attempt._activity).Paths()) {
        lines.emplace_back();
        for (const auto& dot : path)
            if (dot)
                lines.back().push_back(Hand::Middle(dot->Owner()));
    }
    for (const std::vector<Point>& line : lines)
        if (!line.empty() && !Onlooker::Find("Blocker"))
            line.size() > 1 ? Hand::Stroke(line) : Hand::Tap(line[0]);
    return true;
});

static const UntilRight Kinds{ContentType::TracingTemplate};
