#include "templates/tracing/scenes/stroke_activity.h"
#include "activities/page/common/shell/retrieve_for_print.h"
#include "core/audio/audio_manager.h"
#include "engine/ui/input.h"
#include "templates/tracing/toolkit/tracing_letters_tutorial.h"
#include <algorithm>

namespace tracing {

// ---- the series ----

void StrokeActivity::OnStart()
{
    if (size_t(Index()) >= _letters.size())
        Index() = 0;
    letterDone = _letters.empty();
    if (!letterDone)
        LoadLetter();
}

void StrokeActivity::LoadLetter()
{
    letterDone = false;
    for (TracingPart* part : PartsOf(Item()))
        part->succeeded = false;
    Item().Show();
    currentPartIndex = 0;
    _colour.reset();
    ShowHand();
    if (size_t(Index()) < _lettersVo.size())
        AudioManager::instance()->PlayVOSound(_lettersVo.at(size_t(Index())));
}

void StrokeActivity::LoadNextLetter()
{
    EraseTraced();
    if (size_t(Index()) + 1 >= _letters.size()) {
        Index() = 0;
        return ShowWinScreen();
    }
    Item().Hide();
    ++Index();
    LoadLetter();
}

void StrokeActivity::PrintWorksheet()
{
    if (size_t(Index()) < WorkSheetUrl.size())
        PrintFromBucket(WorkSheetUrl.at(size_t(Index())));
}

void StrokeActivity::ShowHand() const { HandsOf(Item()).TweenNextPart(currentPartIndex); }

// ---- one stroke ----

void StrokeActivity::Press(Object& area, Point screen)
{
    HandsOf(Item()).StopTweenPart(currentPartIndex);
    if (!IsMarker(area))
        return;
    _passed.Press(area, screen);
    LineRendererAttributes& stroke = BeginStroke(*_strokeTemplate);
    if (_colour)
        stroke.SetFixedColor(*_colour);
    else if (isFixedColor)
        stroke.SetFixedColor(Index());
    else
        stroke.SetRandomColor();
    _colour = stroke.Color();
    stroke.Add(area.Get<TracingPoint>()->single_touch ? Flat(area.WorldPosition()) : screen);
}

void StrokeActivity::Move(Object& area, Point screen)
{
    if (!currentLineRender)
        return;
    if (IsBackground(area)) {
        clickStarted = false;
        return EndTouchLetterHandle(true);
    }
    if (const TracingPoint* marker = area.Get<TracingPoint>(); marker && marker->single_touch)
        return;
    _passed.Pass(area, screen);
    currentLineRender->Extend(screen);
}

void StrokeActivity::EndTouchLetterHandle(bool hasLeftLetter)
{
    if (!currentLineRender) {
        if (HasDrawnInVain())
            SayMistake();
        return OnFailure();
    }
    if (!hasLeftLetter) {
        _passed.MeetEnds(Item(), Input::Pointer()._position);
        SinkCandidates();
    }
    if (TracingPart* part = hasLeftLetter ? nullptr : _passed.MatchOf(Item()))
        Accept(*part);
    else {
        SayMistake();
        DestroyStroke();
        OnFailure();
    }
    _passed.Clear();
    CheckLetterDone();
}

/// Moves markers to the back if they belong to a part that the child may have meant with this stroke. Where markers
/// overlap, the next finger then touches a marker of another part.
void StrokeActivity::SinkCandidates() const
{
    for (const TracingPart* part : _passed.CandidatesOf(Item()))
        for (TracingPoint* marker : Item().GetAllBelow<TracingPoint>())
            if (std::ranges::count(part->order, marker->index) > 0)
                marker->Owner().SetPosition(Deep(Flat(marker->Owner().Position()), 1));
}

void StrokeActivity::Accept(TracingPart& part)
{
    NoteRight();
    part.succeeded = true;
    currentPartIndex = FirstOpenPart(Item());
    ShowHand();
    if (_passed.Count() > 1)
        currentLineRender->Smooth();
    currentLineRender = nullptr;
    AudioManager::instance()->PlayPrimarySFXSound(positiveSound);
}

void StrokeActivity::CheckLetterDone()
{
    if (!IsComplete(Item()))
        return;
    letterDone = true;
    if (size_t(Index()) + 1 >= _letters.size())
        Solved();
    OnLetterDone();
    AudioManager::instance()->PlaySecondarySFXSound(cheeringSound);
}

}
