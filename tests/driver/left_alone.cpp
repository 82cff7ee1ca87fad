#include "left_alone.h"
#include "backend/services/metadata_service.h"
#include "content/hints/hint_hand_controller.h"
#include "content/hints/hint_manager.h"
#include "content/hints/reminder.h"
#include "content/video/video_handler.h"
#include "core/extensions/collections.h"
#include "core/vocabulary/template_input.h"
#include "driver.h"
#include "ear.h"
#include "engine/scene/random.h"
#include "engine/scene/screen.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/control.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/slider.h"
#include "onlooker.h"
#include "sample_play.h"
#include "shell/effects/movements.h"
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fmt/format.h>
#include <ranges>
#include <stdexcept>

namespace {

constexpr double Opening = 20;  // seconds that may pass until a scene has introduced itself
constexpr double Patience = 30; // ... and then until it tells the child again what to do

/// Seconds since the last spoken word.
double Silence(const Ear& ear)
{
    double spoken = 0;
    for (const Ear::Sound& sound : ear.Heard())
        if (sound.IsSpoken())
            spoken = std::max(spoken, sound._ends);
    return ear.Now() - spoken;
}

bool IsHandShown()
{
    for (const Image& image : All<Image>())
        if (image._picture.ToText().find("backhand-index-pointing-up") != std::string_view::npos)
            return true;
    return false;
}

/// Waits until a voice says again what to do, and a hand shows it. Returns the time at which the voice began. Throws if
/// one of them doesn't come.
double WaitForHelp(Ear& ear)
{
    constexpr double Pause = 8, Together = 5;
    double pause = 0, told = 0, shown = -Together;
    while (ear.Now() < Opening + Patience) {
        ear.ListenFor(0.1);
        const double silence = Silence(ear);
        if (silence < pause && pause > Pause)
            told = ear.Now();
        pause = silence;
        if (IsHandShown())
            shown = ear.Now();
        if (told && shown > told - Together)
            return told;
        if (told && ear.Now() > told + Together)
            throw std::runtime_error(fmt::format("after {:.0f} s a voice says what to do, but no hand shows it", told));
    }
    throw std::runtime_error("no voice says again what to do");
}

bool IsToldWrong(const Ear& ear, size_t heardBefore)
{
    return std::ranges::any_of(ear.Heard() | std::views::drop(heardBefore),
                               [](const Ear::Sound& sound) { return sound.Name().find("wrong") != std::string::npos; });
}

/// Copies the gesture that the hand shows. The child must then hear something, but not that it was wrong.
void CopyHand(Ear& ear)
{
    constexpr double Answer = 4; // seconds
    do
        ear.ListenFor(0.2);
    while (Silence(ear) < 0.1);
    for (const Reminder& reminder : All<Reminder>()) {
        const HintSequence hints = reminder.Get<TaskGiver>()->GetHints();
        if (hints._hints.empty() || hints._hints[0]._isPointing)
            return; // the hand only points at something, without a gesture to copy
        std::vector<Point> way;
        for (const Point3& point : hints._hints[0]._points)
            way.push_back(HintManager::instance()->Hand()->Owner().Parent()->ToWorld(point).Flat());
        const size_t heardBefore = ear.Heard().size();
        Hand::Press(way.front());
        for (const Point place : way) {
            Hand::MoveTo(place, 0.2f);
            ear.Listen();
        }
        ear.ListenFor(0.3); // until the thing that follows the finger has caught up
        Hand::Release();
        ear.ListenFor(Answer);
        if (ear.Heard().size() == heardBefore)
            throw std::runtime_error("a child who does what the hand shows hears nothing");
        if (IsToldWrong(ear, heardBefore))
            throw std::runtime_error("what the hand shows counts as wrong");
        return;
    }
}

bool IsDragged(const Object& thing)
{
    const PointerEvents* events = thing.Get<PointerEvents>();
    return events ? events->_dragBegin.HasListener() || events->_drag.HasListener() : thing.Get<HearsDrag>();
}

/// A button that can't be used now, and doesn't say why.
bool IsOff(const Object& thing)
{
    const Control* control = thing.Get<Control>();
    return control && !control->IsUsable() && !thing.Get<ShakesHead>();
}

constexpr float Word = 1.5f; // seconds; longer speech is an instruction

bool IsWhole(const Ear::Sound& sound) { return sound._ends - sound._begins > 0.9f * sound._clip.Seconds(); }

bool IsTold(const Ear& ear, double since)
{
    return std::ranges::any_of(ear.Heard(), [since](const Ear::Sound& sound) {
        return sound.IsSpoken() && sound._ends > since && sound._clip.Seconds() > Word && IsWhole(sound);
    });
}

/// Throws if an instruction was cut off. Ignores instructions that began before `ear` listened, because `ear` hasn't
/// heard their beginning. Also ignores instructions that stopped at once, because they begin again.
void CheckThatNothingIsCutOff(const Ear& ear)
{
    constexpr double Moment = 0.1;
    for (const Ear::Sound& sound : ear.Heard())
        if (sound.IsSpoken() && sound._clip.Seconds() > Word && sound._begins > Moment &&
            sound._ends > sound._begins + Moment && sound._ends < ear.Now() - Moment && !IsWhole(sound))
            throw std::runtime_error(fmt::format("a tap cuts off \"{}\" at {:.1f} s", sound.Name(), sound._ends));
}

/// Everything that can be dragged, except lists and sliders.
std::vector<Object*> Cards()
{
    std::vector<Object*> cards = Onlooker::Touchable();
    std::erase_if(cards, [](const Object* thing) {
        return !IsDragged(*thing) || thing->Get<Slider>() || thing->Size()._x >= Screen::Width() / 2;
    });
    return cards;
}

/// Whether this is a page that a child turns by dragging. A tap on it only shows controls.
bool IsPage(const Object& thing)
{
    const KnowsItsStep* page = thing.Get<KnowsItsStep>();
    return (IsDragged(thing) && !thing.Get<Control>()) || (page && page->Step()._points.size() > 1);
}

/// A place where a tap does nothing: on a card that has to be dragged or, if there is none, on a free place or a book's
/// page.
std::optional<Point> PlaceInVain()
{
    std::vector<Point> places;
    for (const Object* card : Cards())
        if (!card->Get<Control>())
            places.push_back(Hand::Middle(*card));
    const auto isBeside = [](const Object* thing) {
        for (; thing; thing = thing->Parent())
            if (thing->Get<HearsClick>() || thing->Get<HearsDown>())
                return IsOff(*thing) || IsPage(*thing);
        return true;
    };
    for (int tries = 0; places.empty() && tries < 100; ++tries) {
        const Point place = Screen::Size() * Point{Random::Number(0.1f, 0.9f), Random::Number(0.1f, 0.7f)};
        if (isBeside(Pointers::Topmost(place)))
            places.push_back(place);
    }
    return places.empty() ? std::nullopt : std::optional(places[size_t(Random::Whole(0, int(places.size())))]);
}

bool TapInVain(Ear& ear)
{
    CheckThatNothingIsCutOff(ear);
    const std::optional<Point> place = PlaceInVain();
    if (place)
        Hand::Tap(*place);
    return bool(place);
}

/// A place with nothing near it that could take a card.
Point FreePlace()
{
    constexpr int Tries = 50;
    std::vector<Object*> things = Onlooker::Touchable();
    std::erase_if(things, [](const Object* thing) { return thing->Size()._x > Screen::Width() / 2; });
    const auto room = [&things](Point place) {
        float room = INFINITY;
        for (const Object* thing : things)
            room = std::min(room, Distance(Hand::Middle(*thing), place) - Length(thing->Size()) / 2);
        return room;
    };
    Point freest;
    for (int tries = 0; tries < Tries; ++tries) {
        const Point place = Screen::Size() * Point{Random::Number(0.1f, 0.9f), Random::Number(0.1f, 0.8f)};
        if (!tries || room(place) > room(freest))
            freest = place;
    }
    return freest;
}

/// Drops a card at a free place. Returns false if there is no card, if it doesn't come back, or if the child is told
/// that this was wrong.
bool DragInVain(Ear& ear)
{
    constexpr double UntilItIsBack = 0.5;
    constexpr int Parts = 8; // the ear listens after each part
    const std::vector<Object*> cards = Cards();
    if (cards.empty())
        return false;
    const Ref<Object> card = cards[size_t(Random::Whole(0, int(cards.size())))];
    const Point home = Hand::Middle(*card);
    const Point there = FreePlace();
    const size_t heardBefore = ear.Heard().size();
    Hand::Press(home);
    for (int part = 1; part <= Parts; ++part, ear.Listen())
        Hand::MoveTo(Lerp(home, there, float(part) / Parts), 0.05f);
    Hand::Release();
    ear.ListenFor(UntilItIsBack);
    return card && card->IsShown() && Distance(Hand::Middle(*card), home) < 1 && !IsToldWrong(ear, heardBefore);
}

/// Repeats a try that does nothing. After the third one in a row, the child must soon be told and shown what to do.
void TryOn(bool (*tryInVain)(Ear&))
{
    constexpr double Pause = 1.2, Soon = 10;
    constexpr int Patience = 3;
    Ear ear;
    double lost = 0;
    bool isShown = false;
    for (int tries = 0; !(isShown && IsTold(ear, lost));) {
        if (tryInVain(ear)) {
            if (++tries == Patience)
                lost = ear.Now();
        } else if (ear.Now() > Opening) {
            return; // everything that the child does has an effect
        } else {
            tries = 0, lost = 0, isShown = false; // this try had an effect
        }
        for (const double next = ear.Now() + Pause; ear.Now() < next; isShown |= lost && IsHandShown())
            ear.ListenFor(0.1);
        const bool isBeingTold = Silence(ear) < 0.1 || IsTold(ear, lost); // a voice may still be speaking
        if (lost && ear.Now() > lost + Soon && !(isShown && isBeingTold))
            throw std::runtime_error(fmt::format("after {} tries that do nothing, the child isn't {} what to do",
                                                 Patience, isShown ? "told" : "shown"));
    }
}

void TapOn() { TryOn(&TapInVain); }
void DragOn() { TryOn(&DragInVain); }

/// As long as this object exists, a sample assessment asks only this question.
class OneQuestion {
public:
    explicit OneQuestion(const AssessmentInputQuestion& asked) : _before(Input()._assesmentQuestions)
    {
        Input()._assesmentQuestions = {asked};
    }
    ~OneQuestion() { Input()._assesmentQuestions = _before; }

    static constexpr const char* Test = "Assessment_5"; // has questions of every kind
    static AssessmentInput& Input()
    {
        return *Metadata().GetTemplateMetadata<AssessmentInput>(*Metadata().GetContentMetadata(Test));
    }

private:
    const std::vector<AssessmentInputQuestion> _before;
};

bool HasPagesToTurn(ContentType type)
{
    using enum ContentType;
    return IsOneOf(type, InteractiveEbooks, PhonicBook, Ebook, Interactive3DBooksOCRData);
}

std::string SeriesOf(const ContentMetadata& content)
{
    using enum ContentType;
    const ContentType type = content._contentType;
    const bool gives = SamplePlay::IsExercise(type) || HasPagesToTurn(type) ||
                       IsOneOf(type, Common_Game_Template, Practise_Letter, Practise_Word, PBookQuestions, PBookWords,
                               StaticTemplate, StaticToolTemplate, InteractiveVideoTemplate);
    return gives ? content._id.substr(0, content._id.rfind('_')) : "";
}

}

static void DoNothing()
{
    Ear ear;
    WaitForHelp(ear);
    CopyHand(ear);
}

void LeftAlone::BothHere()
{
    Ear ear;
    WaitForHelp(ear);
    while (Silence(ear) < 1) // the second child begins after the voice's last word
        ear.ListenFor(0.1);
    TapOn();
}

/// If a film is playing, waits until its first task.
static void WatchFilm()
{
    constexpr double Longest = 60; // seconds
    const auto isTaskThere = [] {
        for (const Reminder& reminder : All<Reminder>())
            if (reminder.Get<TaskGiver>()->IsWaitingForChild())
                return true;
        return false;
    };
    for (const Ear ear; VideoHandler::instance() && !isTaskThere() && ear.Now() < Longest;)
        SteppedClock::Step();
}

/// Brings an open book to the page where the test begins. If the cover has a button "Alone", the child taps it and
/// reads without a voice, so the test begins on the first page. In other books, a voice says on the first page how to
/// turn pages, so the test begins on the second page.
static void ComeToPages()
{
    // In seconds. UntilItIsRead is how long the voice must be silent before the child turns the page.
    constexpr double UntilItIsThere = 2, UntilItIsRead = 3;
    SteppedClock::Wait(UntilItIsThere);
    if (const Object* alone = Onlooker::Find("Cover/Alone"))
        return Hand::Tap(Hand::Middle(*alone));
    for (Ear ear; Silence(ear) < UntilItIsRead;)
        ear.ListenFor(0.1);
    Hand::Drag(Screen::Size() * Point{0.3f, 0.5f}, Screen::Size() * Point{0.7f, 0.5f});
}

/// Lets each of the three children open the content, and returns how many were left without help. `as` names the
/// content in messages.
static int CountFaults(const std::string& content, const std::string& as)
{
    int faults = 0;
    for (const auto& [who, play] : {std::pair("left alone", &DoNothing), {"tapping", &TapOn}, {"dragging", &DragOn}})
        try {
            SamplePlay::Open(content);
            WatchFilm();
            if (HasPagesToTurn(Metadata().GetContentMetadata(content)->_contentType))
                ComeToPages();
            play();
            fmt::print(stderr, "{}, {}: good\n", as, who);
        } catch (const std::runtime_error& fault) {
            const std::string picture = fmt::format("out/alone_{}.png", as);
            Driver::SavePicture(picture);
            fmt::print(stderr, "{}, {}: WRONG, {} (see {})\n", as, who, fault.what(), picture);
            ++faults;
        }
    return faults;
}

bool LeftAlone::Run(const std::string& which)
{
    const std::vector<ContentMetadata> contents = SamplePlay::Named(which, &SeriesOf);
    int faults = contents.empty();
    for (const ContentMetadata& content : contents) {
        faults += CountFaults(content._id, content._id);
        const auto questions = OneQuestion::Input()._assesmentQuestions;
        const auto asked =
            std::ranges::find(questions, content._contentType, &AssessmentInputQuestion::_assessmentQuestionType);
        if (asked == questions.end())
            continue;
        const OneQuestion question(*asked);
        faults += CountFaults(OneQuestion::Test, "test_" + content._id);
    }
    return faults == 0;
}
