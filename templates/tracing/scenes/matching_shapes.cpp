#include "templates/tracing/scenes/matching_shapes.h"
#include "core/audio/audio_manager.h"
#include "templates/tracing/toolkit/tracing_letters_tutorial.h"
#include <algorithm>

namespace tracing {

COMPONENT(MatchingShapes_Manager);
COMPONENT(MatchingShapes_MGR);

constexpr float AfterTheName = 1.5f; // seconds in which the shape's name is spoken

void MatchingShapes_Manager::OnStart()
{
    letterDone = _pages.empty();
    if (!letterDone)
        LoadLetter();
}

void MatchingShapes_Manager::LoadLetter()
{
    letterDone = false;
    EraseTraced();
    _passed.Clear();
    Page().Show();
    currentPartIndex = 0;
    HandsOf(Page()).TweenNextPart(0);
}

void MatchingShapes_Manager::LoadNextLetter()
{
    if (size_t(currentLetterIndex) + 1 >= _pages.size())
        return ShowWinScreen();
    Page().Hide();
    ++currentLetterIndex;
    LoadLetter();
}

void MatchingShapes_Manager::FindMistakes(std::vector<std::string>& mistakes) const
{
    FingerActivity::FindMistakes(mistakes);
    if (!canClick)
        mistakes.push_back("canClick must be true, or nobody can draw");
}

void MatchingShapes_Manager::Press(Object& area, Point screen)
{
    if (!canClick)
        return;
    HandsOf(Page()).StopTweenPart(currentPartIndex);
    if (!IsMarker(area))
        return;
    _passed.Press(area, screen);
    LineRendererAttributes& line = BeginStroke(*_strokeTemplate);
    line.SetWidth(thickLine ? 15 : 2);
    if (isFixedColor && !lineColors.empty())
        line.SetFixedColor(lineColors.at(size_t(Random::Whole(0, std::min(8, int(lineColors.size()))))));
    line.Add(screen);
    line.Add(screen); // the line's end, which Move() keeps under the finger
}

void MatchingShapes_Manager::Move(Object& area, Point screen)
{
    if (!currentLineRender)
        return;
    if (IsBackground(area)) {
        clickStarted = false;
        return Release(&area);
    }
    _passed.Pass(area, screen);
    currentLineRender->MoveEnd(screen);
}

void MatchingShapes_Manager::Release(Object* area)
{
    if (!currentLineRender) {
        if (HasDrawnInVain())
            SayMistake();
        return;
    }
    if (TracingPart* part = area && IsMarker(*area) ? Joined() : nullptr)
        Accept(*part);
    else
        Refuse();
    _passed.Clear();
    if (area)
        After(AfterTheName, [this, page = currentLetterIndex] { CheckLetterDone(page); });
}

TracingPart* MatchingShapes_Manager::Joined()
{
    if (TracingPart* part = _passed.MatchOf(Page()))
        return part;
    _passed.Turn();
    return _passed.MatchOf(Page());
}

void MatchingShapes_Manager::Accept(TracingPart& part)
{
    NoteRight();
    part.succeeded = true;
    if (size_t(currentLetterIndex) + 1 == _pages.size() && IsComplete(Page()))
        Solved();
    currentLineRender = nullptr;
    AudioManager::instance()->PlayVOSound(part.vo);
    currentPartIndex = FirstOpenPart(Page());
    HandsOf(Page()).TweenNextPart(currentPartIndex);
    After(AfterTheName, [this] { AudioManager::instance()->PlayPrimarySFXSound(positiveSound); });
}

void MatchingShapes_Manager::Refuse()
{
    SayMistake();
    DestroyStroke();
}

void MatchingShapes_Manager::CheckLetterDone(int page)
{
    if (letterDone || page != currentLetterIndex || !IsComplete(Page()))
        return;
    letterDone = true;
    AudioManager::instance()->PlaySecondarySFXSound(cheeringSound);
    _stars->Light(page);
    LoadNextLetter();
}

// ---- a page on which any line is right ----

void MatchingShapes_MGR::OnStart()
{
    letterDone = size_t(pageNum) >= _pages.size();
    if (letterDone)
        return;
    BeginStroke(*_strokeTemplate).SetWidth(thickLine ? 24 : 2);
    _pages.at(size_t(pageNum))->Show();
    HandsOf(*_pages.at(size_t(pageNum))).TweenNextPart(0);
}

void MatchingShapes_MGR::Press(Object&, Point screen)
{
    startDraw = canClick && currentLineRender->NumberOfPoints() < maxPoints;
    if (!startDraw)
        return;
    HandsOf(*_pages.at(size_t(pageNum))).StopTweenPart(0);
    currentLineRender->Add(screen);
    if (currentLineRender->NumberOfPoints() == 1)
        currentLineRender->Add(screen);
}

void MatchingShapes_MGR::Move(Object&, Point screen)
{
    if (startDraw)
        currentLineRender->MoveEnd(screen);
}

}
