#include "templates/tracing/dots/tracing_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "content/activity/templates_common_data.h"
#include "content/hints/hint_manager.h"
#include "core/audio/audio_manager.h"
#include "core/extensions/strings.h"
#include "core/pictures/image_cache.h"
#include "engine/scene/screen.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "engine/ui/input.h"
#include "templates/tracing/toolkit/tracing_area.h"
#include <algorithm>
#include <ranges>
#include <utility>

namespace tracing {

COMPONENT(TracingTemplateBehaviour);

constexpr int ATTEMPTS = 4;         // misses after which a page traces itself
constexpr int DIFFICULTY_LEVEL = 6; // dots that can be traced beyond the present one
constexpr size_t Ahead = 2;         // a press may begin up to this many dots ahead of the last traced dot
constexpr float Detour = 100;       // units that a finger may go beside the line, on a phone as on a tablet

// ---- pages ----

void TracingTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    std::vector<TracingPage>& pages = ActivityInput()._tracingPages;
    for (TracingPage& page : pages)
        std::erase_if(page._groupOfPaths, [](const auto& path) { return path.empty(); });
    std::erase_if(pages, [](const TracingPage& page) { return page._groupOfPaths.empty(); });

    Progress().TotalPages = int(pages.size());
    for (const TracingPage& page : pages) {
        AddAudioFromKey(page._wordKey);
        AddImageFromKey(page._backgroundImageKey);
    }
}

void TracingTemplateBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    Start(PlayPages(1));
}

Routine TracingTemplateBehaviour::PlayPage()
{
    CreatePage();
    co_await Until([this] { return _outcome != Outcome::Open; });
    _inputBlocker->Show();
    if (_outcome == Outcome::Won)
        co_await SayAnswer(true, TemplatesCommonData()._welldonAudio); // wait, or the next sound cuts off the praise
    else
        co_await AutoComplete();
    _cursor->Hide();
    OnPressSoundButton();
    co_await Seconds(2);
}

void TracingTemplateBehaviour::CreatePage()
{
    _outcome = Outcome::Open;
    _inputBlocker->Hide();
    Progress().TotalAttempts() = Progress().CorrectAttempts() = 0;
    while (_dotsParent->ChildCount() > 0)
        _dotsParent->Child(0).Destroy();
    _dotListOfPaths.clear();
    for (const std::vector<GroupOfPath>& points : Page()._groupOfPaths) {
        Path path;
        for (const GroupOfPath& point : points) {
            path.push_back(&GetDotObject(int(path.size()), int(_dotListOfPaths.size())));
            path.back()->Owner().SetPosition(point.ConvertToVector3());
        }
        if (path.size() == 1)
            path[0]->StandAlone();
        _dotListOfPaths.push_back(std::move(path));
    }
    ++_linesBegun;
    _audioButtonObject->SetShown(!GetAudioUrl(Trimmed(Page()._wordKey), false).empty());
    _dotsParent->_name = Name("Page " + std::to_string(Progress().ActivePage));
    ShowBackground();
    EnableDots(0, 0);
}

TracingToucher& TracingTemplateBehaviour::GetDotObject(int index, int pathIndex)
{
    TracingToucher& dot = *Copy(*_dotTemplate, _dotsParent.Get()).Get<TracingToucher>();
    dot.Owner()._name = Name(std::to_string(index));
    dot.Owner().SetSize(dot.Owner().Size() * Screen::FingerSize());
    dot.Populate(index, pathIndex, {_initialColor, _enabledColor, _finalColor},
                 [this](TracingToucher& touched, const PointerEvent& finger) { OnTouched(touched, finger); });
    return dot;
}

void TracingTemplateBehaviour::ShowBackground()
{
    const std::string& key = Page()._backgroundImageKey;
    const std::string address = key.empty() ? "" : Metadata().GetAudible(key).GetImageUrl();
    if (address.empty())
        return;
    _backgroundImage->LoadImage(address, [image = Ref<Image>(_backgroundImage->Get<Image>())](const Texture& texture) {
        if (!image || !texture)
            return;
        image->SetTexture(texture);
        image->UseNativeSize();
    });
}

void TracingTemplateBehaviour::OnPressSoundButton()
{
    if (!_dotListOfPaths.empty() && !Page()._wordKey.empty())
        PlayWordAudio(Page()._wordKey, true);
}

// ---- dots ----

void TracingTemplateBehaviour::EnableDots(int index, int pathIndex)
{
    if (size_t(pathIndex) >= _dotListOfPaths.size())
        return;
    const Path& path = _dotListOfPaths[size_t(pathIndex)];
    for (int i = index; i <= index + DIFFICULTY_LEVEL && i < int(path.size()); ++i)
        path[size_t(i)]->SetEnableTouch(true);
    PlaceCursor(*path[size_t(index)]);
}

void TracingTemplateBehaviour::PlaceCursor(const TracingToucher& dot)
{
    _cursor->Show();
    _cursor->SetWorldPosition(dot.Owner().WorldPosition());
}

/// The last dot that is written, or else the first.
size_t TracingTemplateBehaviour::PlaceOfHand(const Path& path)
{
    const auto open = std::ranges::find(path, false, &TracingToucher::IsTouched);
    return size_t(std::max(open - path.begin(), ptrdiff_t(1)) - 1);
}

/// In an assessment the hand only points along the line: it doesn't draw it for the child.
HintSequence TracingTemplateBehaviour::GetHints()
{
    constexpr size_t Apart = 2; // every second dot is enough to show a curve
    const auto open = std::ranges::find_if(_dotListOfPaths, [](const Path& path) { return !path.back()->IsTouched(); });
    if (open == _dotListOfPaths.end())
        return {};
    std::vector<const Object*> way;
    for (size_t dot = PlaceOfHand(*open); dot + 1 < open->size(); dot += Apart)
        way.push_back(&(*open)[dot]->Owner());
    way.push_back(&open->back()->Owner());
    return HintSequence().Add(ConfigParams().IsFeedbackAllowed() ? Hint::FromComponents(way) : Hint::PointingAt(way));
}

bool TracingTemplateBehaviour::BeginsAt(Point screen) const
{
    const auto open = std::ranges::find_if(_dotListOfPaths, [](const Path& path) { return !path.back()->IsTouched(); });
    const auto isNear = [screen](const Ref<TracingToucher>& dot) {
        return Distance(dot->Owner().WorldPosition().Flat(), screen) < Leeway::Line();
    };
    return open != _dotListOfPaths.end() &&
           std::ranges::any_of(*open | std::views::drop(PlaceOfHand(*open)) | std::views::take(Ahead + 1), isNear);
}

/// Traces the line up to this dot if the press began near the traced part of the line, or at most `Ahead` dots further
/// on. A child who begins at the wrong end therefore traces nothing. A mere tap traces only the line's first dot, or
/// completes a line that is nearly traced.
void TracingTemplateBehaviour::OnTouched(TracingToucher& dot, const PointerEvent& finger)
{
    const Path& path = _dotListOfPaths[size_t(dot.PathIndex())];
    if (!_isTracing && !IsNear(path, PlaceOfHand(path) + Ahead + 1, finger._start, Leeway::Line()))
        return;
    const bool isTap = Distance(finger._start, finger._position) < DragBegins();
    const bool isBegun = path[0]->IsTouched();
    const bool isEnd = size_t(dot.Index()) + 1 == path.size() && (isBegun || path.size() == 1);
    if (!isTap || isEnd)
        TraceTo(dot, finger._position);
    else if (!isBegun)
        TraceTo(*path[0], finger._position);
}

void TracingTemplateBehaviour::TraceTo(TracingToucher& dot, Point finger)
{
    const Path& path = _dotListOfPaths[size_t(dot.PathIndex())];
    if (_isTracing && !path[0]->IsTouched() && (_mayStray < 0 || IsOnLine(finger, Leeway::Grip())))
        return; // the finger has only overshot the end of the previous line, or is going back along that line
    if (AudioManager& audio = *AudioManager::instance(); !audio.IsPrimarySFXSoundPlaying())
        audio.PlayPrimarySFXSound(_traceClip);
    _oncheckCalled = false;
    if (!std::exchange(_isTracing, true)) {
        _mayStray = Detour;
        _measuredTo = finger;
        _firstPath = dot.PathIndex();
    }
    _canBeMistake = false;
    _lastToucher = &dot;
    for (size_t i = 0; i <= size_t(dot.Index()); ++i)
        if (!path[i]->IsTouched())
            path[i]->Touched();
    if (size_t(dot.Index()) + 1 < path.size())
        return EnableDots(dot.Index(), dot.PathIndex());
    _mistakes.Forget();
    _mayStray = Leeway::RunOn(); // a fast finger may overshoot the line's end, and a child may draw the end thicker
    if (size_t(dot.PathIndex()) + 1 == _dotListOfPaths.size())
        return;
    ++_linesBegun;
    EnableDots(0, dot.PathIndex() + 1);
    const float next = Distance(_cursor->WorldPosition(), dot.Owner().WorldPosition());
    _mayStray = std::max(_mayStray, Detour + next); // the finger may go on to the next line without lifting
}

/// Traces the dots under the finger that became touchable only after the finger had reached them. Such a dot doesn't
/// call OnTouched(), because the finger doesn't come onto the dot again.
void TracingTemplateBehaviour::TraceUnderFinger(Point finger)
{
    for (const Ref<TracingToucher>& dot : _dotListOfPaths | std::views::join)
        if (dot->IsCursorOn() && dot->EnableTouch() && !dot->IsTouched())
            TraceTo(*dot, finger);
}

bool TracingTemplateBehaviour::isPathComplete(int PathIndex) const
{
    return std::ranges::all_of(_dotListOfPaths[size_t(PathIndex)], [](const auto& dot) { return dot->IsTouched(); });
}

bool TracingTemplateBehaviour::isTracedPathsComplete(int PathIndex) const
{
    return PathIndex < 0 || (isPathComplete(PathIndex) && isTracedPathsComplete(PathIndex - 1));
}

bool TracingTemplateBehaviour::IsUserDrawing() const
{
    return std::ranges::any_of(_dotsParent->GetAllBelow<TracingToucher>(), &TracingToucher::IsCursorOn);
}

void TracingTemplateBehaviour::ResetPath(int pathIndex)
{
    for (const Ref<TracingToucher>& dot : _dotListOfPaths[size_t(pathIndex)])
        dot->UnTouch();
}

// ---- judging ----

/// True if the finger is near the line along the first `dots` dots.
bool TracingTemplateBehaviour::IsNear(const Path& path, size_t dots, Point finger, float leeway)
{
    Point before = path[0]->Owner().WorldPosition().Flat();
    return std::ranges::any_of(path | std::views::take(dots), [&](const Ref<TracingToucher>& dot) {
        const Point from = std::exchange(before, dot->Owner().WorldPosition().Flat());
        return DistanceToPiece(finger, from, before) < leeway;
    });
}

bool TracingTemplateBehaviour::IsNearLetter(Point finger) const
{
    return std::ranges::any_of(_dotListOfPaths,
                               [=](const Path& path) { return IsNear(path, path.size(), finger, Leeway::Line()); });
}

/// True if the finger is near what is written, or on the way from there to the next dot.
bool TracingTemplateBehaviour::IsOnLine(Point finger, float leeway) const
{
    return std::ranges::any_of(_dotListOfPaths, [=](const Path& path) {
        return path[0]->IsTouched() && IsNear(path, PlaceOfHand(path) + 2, finger, leeway);
    });
}

/// Returns true if the finger has moved too far beside the line. Movements along the line don't count, so a child may
/// go back or colour the line in. Past the end of a complete line, the finger may move farther, unless it returns to
/// the line.
bool TracingTemplateBehaviour::Scribbles()
{
    if (!_isTracing || !_lastToucher)
        return false;
    const bool isWritten = isPathComplete(_lastToucher->PathIndex());
    return std::ranges::any_of(FingerWay(), [&](Point finger) {
        if (const float way = Distance(_measuredTo, finger); way > 2 * DragBegins()) { // less is only trembling
            if (!IsOnLine(finger))
                _mayStray -= way;
            _measuredTo = finger;
        }
        return _mayStray < (isWritten && !IsOnLine(finger) ? -Leeway::RunOn() : 0);
    });
}

/// Resets all paths that this press has written on. Their dots stay closed until the finger is lifted.
void TracingTemplateBehaviour::BeginPathAnew()
{
    _isTracing = false;
    KeepFinger(false); // from now on another touch can take over: this touch may be only a resting hand
    for (size_t path = size_t(_firstPath); path < _dotListOfPaths.size(); ++path)
        ResetPath(int(path)); // the next path may be open already
    _lastToucher = _dotListOfPaths[size_t(_firstPath)][0];
    PlaceCursor(*_lastToucher);
    SayMistake();
}

void TracingTemplateBehaviour::SayMistake()
{
    if (ConfigParams().IsFeedbackAllowed())
        _mistakes.Say(_beginHere);
}

/// True if the finger moved but drew nothing, as it came down beside the open dots or at the wrong end of the line.
/// False if it coloured a line in.
bool TracingTemplateBehaviour::HasDrawnInVain(const PointerState& pointer) const
{
    return _canBeMistake && !isWon() && Distance(_start, pointer._position) > Leeway::Tap() && IsNearLetter(_start) &&
           !(IsOnLine(_start) && IsOnLine(pointer._position));
}

void TracingTemplateBehaviour::OnFrame()
{
    const PointerState& pointer = Input::Pointer();
    if (pointer._wentDown) {
        _start = pointer._position;
        // Before and after a page, the object under the finger doesn't belong to this template.
        const Object* below = Input::UiBelow();
        _canBeMistake = !_isTracing && below && below->GetAbove<TracingTemplateBehaviour>();
    }
    if (_outcome == Outcome::Open)
        _cursor->SetShown(!HintManager::IsShowing()); // a hint shows a hand of its own
    if (_isTracing)
        KeepFingerOnceItMoves();
    if (_isTracing && _lastToucher && Distance(_start, pointer._position) > DragBegins())
        TraceUnderFinger(pointer._position);
    if (_outcome == Outcome::Open && Scribbles())
        BeginPathAnew();
    if (!pointer._isDown && _lastToucher && _outcome == Outcome::Open)
        if (const int path = _lastToucher->PathIndex(); !_dotListOfPaths[size_t(path)][0]->EnableTouch())
            EnableDots(0, path);
    const bool wasTakenAway = _isTracing && !pointer._isDown;
    if (!pointer._wentUp && !wasTakenAway)
        return;
    if (std::exchange(_isTracing, false) && isWon()) {
        ++Progress().TotalAttempts(); // CheckComplete() doesn't count the press that completes the page
        ClosePage(true);
    }
    if (_outcome == Outcome::Open && HasDrawnInVain(pointer))
        SayMistake();
    mousePos = pointer._position;
    After(1, [this] {
        if (_lastToucher && _outcome == Outcome::Open && !std::exchange(_oncheckCalled, true))
            CheckComplete(*_lastToucher);
    });
}

void TracingTemplateBehaviour::CheckComplete(const TracingToucher& dot)
{
    if (isWon()) {
        _outcome = Outcome::Won;
        return;
    }
    ++Progress().TotalAttempts();
    if (LearningType(ActivityInput()._learningType) != LearningType::DEPRECATED_TYPE)
        return;
    if (isTracedPathsComplete(dot.PathIndex()) || !CheckDistanceIsOut(dot))
        ++Progress().CorrectAttempts();
    else if (Progress().TotalAttempts() - Progress().CorrectAttempts() < ATTEMPTS)
        Start(SayAnswer(false, TemplatesCommonData()._tryAgainAudio));
    else {
        _outcome = Outcome::Missed;
        ClosePage(false);
    }
}

bool TracingTemplateBehaviour::CheckDistanceIsOut(const TracingToucher& dot)
{
    const Point3 place = dot.Owner().WorldPosition();
    const float distance = Distance(mousePos, Point{place._x, place._y});
    _distanceDebug->SetText(std::to_string(int(distance)));
    return distance > Leeway::Lift() && !IsOnLine(mousePos); // a child may go back along the line
}

Routine TracingTemplateBehaviour::AutoComplete()
{
    PlayAudioFromClip(TemplatesCommonData().GetDingSFX(), nullptr);
    for (int path = 0; path < int(_dotListOfPaths.size()); ++path)
        ResetPath(path);
    co_await Seconds(2);
    for (const Path& path : _dotListOfPaths)
        for (const Ref<TracingToucher>& dot : path) {
            dot->Touched();
            PlaceCursor(*dot);
            co_await Seconds(0.1f);
        }
}

}
