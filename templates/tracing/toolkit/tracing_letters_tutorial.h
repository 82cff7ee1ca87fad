#pragma once
#include "activities/page/common/tweener/transform_tweener.h"

namespace tracing {

/// The hands that show how the parts of an item are drawn. A part without a hand is passed over.
class TracingLetters_Tutorial final : public Component {
public:
    void TweenNextPart(int indx);
    void StopTweenPart(int indx);
    void ComeBack(); // the one that was sent away last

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
