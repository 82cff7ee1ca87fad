#include "templates/tracing/toolkit/finger_activity.h"
#include "engine/draw/line.h"
#include "engine/ui/button.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/leeway.h"
#include "engine/ui/pointer.h"
#include "templates/tracing/toolkit/tracing_letters_tutorial.h"
#include <utility>

namespace tracing {

void FingerActivity::FindMistakes(std::vector<std::string>& mistakes) const
{
    PageActivity::FindMistakes(mistakes);
    if (!HasStrokes())
        return;
    if (!_strokeTemplate || !_strokeTemplate->Get<LineRendererAttributes>() || !_strokeTemplate->Get<Line>())
        mistakes.push_back("strokeTemplate needs LineRendererAttributes and Line");
    if (!LineRenderers_Parent || LineRenderers_Parent.Get() == &Owner())
        mistakes.push_back("LineRenderers_Parent must be another object, which holds only the strokes");
}

void FingerActivity::OnFrame()
{
    const PointerState& pointer = Input::Pointer();
    if (letterDone) {
        clickStarted = false;
        return;
    }
    if (pointer._wentDown) {
        _finger = _start = FingerWay().front();
        _isAnswered = false;
        _straying.Begin(_start, TracingArea::LinesToTrace());
        Object* area = IsOnControl() ? nullptr : TracingArea::At(_finger, TracingArea::Finger::BeginsOrEnds);
        clickStarted = area != nullptr;
        _drawnBefore = currentLineRender ? std::optional(currentLineRender->NumberOfPoints()) : std::nullopt;
        if (area)
            Press(*area, _finger);
    }
    const bool drew = IsDrawing();
    for (size_t i = pointer._wentDown; i < FingerWay().size() && clickStarted; ++i)
        MoveTo(FingerWay()[i]);
    if (IsDrawing())
        KeepFingerOnceItMoves();
    else if (drew)
        KeepFinger(false); // from now on another touch can take over: this touch may be only a resting hand
    if (!pointer._isDown && std::exchange(clickStarted, false))
        pointer._wentUp ? Release(TracingArea::At(_finger)) : TakeBack();
}

/// If the page has its own hands that show how to trace the item, brings back the latest hand after a touch has hidden
/// it. Otherwise, returns the usual hints.
HintSequence FingerActivity::GetHints()
{
    const auto hands = Owner().GetBelow<TracingLetters_Tutorial>();
    if (!hands)
        return PageActivity::GetHints();
    hands->ComeBack();
    return {};
}

bool FingerActivity::BeginsAt(Point screen) const
{
    const Object* area = TracingArea::At(screen, TracingArea::Finger::BeginsOrEnds);
    return area && !IsBackground(*area);
}

/// Returns true if the finger is on a button, or on something outside this activity, such as the Back button or a
/// popup.
bool FingerActivity::IsOnControl() const
{
    const Object* below = Input::UiBelow();
    return below && (below->GetAbove<Button>() || below->GetAbove<FingerActivity>() != this);
}

void FingerActivity::MoveTo(Point screen)
{
    constexpr float Step = 16;
    do {
        _finger = Towards(_finger, screen, Step);
        _straying.Follow(_finger);
        if (Object* area = TracingArea::At(_finger))
            Move(*area, _finger);
    } while (clickStarted && Distance(_finger, screen) > 0.01f);
}

bool FingerActivity::HasDrawn() const { return Distance(_start, _finger) > Leeway::Tap(); }

bool FingerActivity::HasDrawnInVain() const
{
    const Object* began = TracingArea::At(_start);
    return !_isAnswered && began && (Scribbles() || !IsBackground(*began)) && HasDrawn();
}

void FingerActivity::SayMistake()
{
    _isAnswered = true;
    _mistakes.Say(_beginHere);
}

LineRendererAttributes& FingerActivity::BeginStroke(const Object& look)
{
    _drawnBefore.reset();
    currentLineRender = Copy(look, LineRenderers_Parent.Get()).Get<LineRendererAttributes>();
    return *currentLineRender;
}

void FingerActivity::TakeBack()
{
    if (currentLineRender && _drawnBefore)
        currentLineRender->Shorten(*_drawnBefore);
    else
        DestroyStroke();
}

void FingerActivity::DestroyStroke()
{
    if (currentLineRender)
        currentLineRender->Destroy();
}

void FingerActivity::EraseTraced()
{
    while (LineRenderers_Parent->ChildCount() > 0)
        LineRenderers_Parent->Child(0).Destroy();
}

}
