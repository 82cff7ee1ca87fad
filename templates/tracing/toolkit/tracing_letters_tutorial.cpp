#include "templates/tracing/toolkit/tracing_letters_tutorial.h"
#include <algorithm>

namespace tracing {

COMPONENT(TracingLetters_Tutorial);

void TracingLetters_Tutorial::TweenNextPart(int indx)
{
    if (size_t(indx) >= _HandTut.size() || !_HandTut.at(size_t(indx)))
        return;
    StopTweenPart(indx);
    _latest = indx;
    TransformTweener& hand = *_HandTut.at(size_t(indx));
    hand.Show();
    if (hand.hasMultiTarget)
        hand.TweenToAllTargets();
    else
        hand.TweenToTargetTransform();
}

void TracingLetters_Tutorial::StopTweenPart(int indx)
{
    if (size_t(indx) >= _HandTut.size() || !_HandTut.at(size_t(indx)))
        return;
    TransformTweener& hand = *_HandTut.at(size_t(indx));
    hand.Hide();
    Tween::StopAll(hand.Owner());
    hand.Reset();
}

void TracingLetters_Tutorial::ComeBack()
{
    if (std::ranges::none_of(_HandTut, [](const Ref<TransformTweener>& hand) { return hand && hand->IsShown(); }))
        TweenNextPart(_latest);
}

}
