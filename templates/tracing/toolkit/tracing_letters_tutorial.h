#pragma once
#include "activities/page/common/tweener/transform_tweener.h"

namespace tracing {

/// Shows the child how to draw an item, such as a letter, part by part: a hand moves along each part. `_HandTut` lists
/// these hands in the order of the parts. The list is empty if the child has to draw the item without help.
class TracingLetters_Tutorial final : public Component {
public:
    void TweenNextPart(int indx);
    void StopTweenPart(int indx);
    void ComeBack(); // shows the latest hand again, if none is shown

    std::vector<Ref<TransformTweener>> _HandTut;

private:
    int _latest = 0;

    DESCRIBE(TracingLetters_Tutorial, Component, _HandTut)
};

inline TracingLetters_Tutorial& HandsOf(const Object& item)
{
    return *item.GetBelow<TracingLetters_Tutorial>(Hidden::Too);
}

}
