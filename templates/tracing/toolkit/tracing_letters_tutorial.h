#pragma once
#include "activities/page/common/tweener/transform_tweener.h"

namespace tracing {

/// Shows how the child has to draw each part of an item, such as a letter: a hand moves along the part. A part for
/// which there is no hand isn't shown.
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
