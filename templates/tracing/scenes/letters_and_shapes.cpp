#include "templates/tracing/scenes/letters_and_shapes.h"

namespace tracing {

COMPONENT(TracingLetters_Manager);
COMPONENT(TracingShapes_manager);

void TracingLetters_Manager::OnLetterDone()
{
    if (_isLearningPathContent)
        Start(ShowStars());
    After(2, [this] { LoadNextLetter(); });
}

Routine TracingLetters_Manager::ShowStars()
{
    for (int star = 1; star < int(_stars->Owner().ChildCount()); ++star) {
        _stars->Light(star);
        co_await Seconds(0.5f);
    }
}

void TracingShapes_manager::OnLetterDone()
{
    After(1.5f, [this] { LoadNextLetter(); });
}

}
