#include "content/hints/choices.h"
#include "content/hints/hint_hand_controller.h"
#include "content/hints/hint_helper.h"
#include "content/hints/hint_manager.h"
#include "content/hints/reminder.h"
#include "engine/draw/shape.h"
#include "engine/motion/animator.h"
#include "engine/scene/app.h"
#include "engine/sound/speaker.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/touching.h"

namespace {

class Lesson final : public Component, public HintProvider {
public:
    HintSequence GetHints() override { return _hints; }
    HintSequence _hints;
    DESCRIBE(Lesson, Component)
};
COMPONENT(Lesson);

class Task final : public Component, public TaskGiver {
public:
    void SayTask() override { ++_said; }
    bool IsWaitingForChild() const override { return _waits; }
    HintSequence GetHints() override
    {
        return _glidesHome ? HintSequence() : HintSequence().Add(Hint::FromPoint({100, 0, 0}));
    }
    int CurrentStep() const override { return _step; }
    bool IsReadAlone() const override { return _isReadAlone; }
    bool _waits = true, _glidesHome = false, _isReadAlone = false;
    int _said = 0, _step = 0;
    DESCRIBE(Task, Component)
};
COMPONENT(Task);

class Movable final : public Component, public HearsDrag, public HearsClick {
public:
    bool _glidesHome = false;

private:
    void HearClick(const PointerEvent&) override {} // says its word
    void HearDragBegin(const PointerEvent&) override {}
    void HearDrag(const PointerEvent&) override {}
    void HearDragEnd(const PointerEvent&) override
    {
        if (_glidesHome)
            TapsInVain::NoteInVain();
        Pointers::CancelAll(); // once dropped, it hears nothing more
    }
    DESCRIBE(Movable, Component)
};
COMPONENT(Movable);

class Balloon final : public Component, public HearsDown {
    void HearDown(const PointerEvent&) override { Hide(); }
    DESCRIBE(Balloon, Component)
};
COMPONENT(Balloon);

class Part final : public Component, public HearsDown, public KnowsItsStep {
public:
    bool _isDragged = false;

private:
    void HearDown(const PointerEvent&) override {}
    Hint Step() const override
    {
        return _isDragged ? Hint::FromPoints({{0, 0, 0}, {9, 9, 0}}) : Hint::FromPoint({0, 0, 0});
    }
    DESCRIBE(Part, Component)
};
COMPONENT(Part);

class LineBegins final : public Component, public HearsDown, public BeginsHere {
public:
    bool _canInterrupt = true;

private:
    void HearDown(const PointerEvent&) override { _canInterrupt = CanInterrupt(); }
    bool BeginsAt(Point) const override { return true; }
    DESCRIBE(LineBegins, Component)
};
COMPONENT(LineBegins);

class Hints : public Touching {
protected:
    Hints() : _manager(Copy(*Packed("Prefabs/HintManager"), nullptr).Get<HintManager>()) {}
    ~Hints() override { _manager->Owner().DestroyNow(); }

    Lesson& Show(Name name, const Hint& hint)
    {
        Object& screen = Make(name, &_canvas);
        auto& lesson = screen.Add<Lesson>();
        lesson._hints.Add(hint);
        screen.Add<HintHelper>();
        return lesson;
    }
    Task& GiveTask()
    {
        Object& screen = Make("Screen", &_canvas);
        auto& task = screen.Add<Task>();
        screen.Add<Reminder>();
        return task;
    }
    Object& Hand() const { return _manager->Hand()->Owner(); }
    Point At() const { return {Hand().Position()._x, Hand().Position()._y}; }
    std::vector<float> WayAcross() const // x of each point that the hand of PointAtChoices() visits
    {
        const HintSequence hints = PointAtChoices(_canvas);
        std::vector<float> way;
        for (const Point3& point : hints._hints.at(0)._points)
            way.push_back(point._x + 1024);
        return way;
    }
    static void Seconds(float seconds) { Frames(int(seconds * 60)); }

    Ref<HintManager> _manager;
};

constexpr Point Rest{0, -950};
bool Near(Point a, Point b) { return Length(a - b) < 0.01f; }

}

TEST_F(Hints, TheLatestScreenShowsItsOwn)
{
    _manager->Play();
    EXPECT_FALSE(Hand().IsShown());
    Lesson& first = Show("First", Hint::FromPoint({100, 0, 0}));
    Lesson& second = Show("Second", Hint::FromPoint({200, 0, 0}));
    _manager->Play();
    Seconds(0.4f);
    EXPECT_TRUE(Near(At(), {200, 0}));
    second.Hide();
    EXPECT_FALSE(Hand().IsShown());
    _manager->Play();
    Seconds(0.4f);
    EXPECT_TRUE(Near(At(), {100, 0}));
    first.Destroy();
    _manager->Play();
    EXPECT_FALSE(Hand().IsShown());
}

TEST_F(Hints, ATapIsShownThreeTimes)
{
    Hint::FromPoint({100, 50, 0}).Play();
    int taps = 0;
    for (Name last = "Waiting"; Hand().IsShown(); Frames()) {
        const Name state = Hand().Get<Animator>()->State();
        taps += state != last && state == Name("Pressing");
        last = state;
    }
    EXPECT_EQ(taps, 3);
    EXPECT_TRUE(Near(At(), Rest));
}

TEST_F(Hints, ADragEndsAtTheLastPointUntilTheChildTouches)
{
    const Object &card = Element("Card", {0, 0, 200, 200}), &slot = Element("Slot", {1000, 1000, 200, 200});
    Hint::FromComponents({&card, &slot}).Play();
    Seconds(0.9f);
    EXPECT_TRUE(Near(At(), {100 - 1024, 100 - 768}));
    Seconds(0.9f);
    EXPECT_TRUE(Near(At(), {1100 - 1024, 1100 - 768}));
    Seconds(1.2f);
    EXPECT_TRUE(Near(At(), {100 - 1024, 100 - 768})) << "and once more";
    Down({500, 500});
    EXPECT_FALSE(Hand().IsShown());
    EXPECT_TRUE(Near(At(), Rest));
    Up();
}

TEST_F(Hints, TheHandPointsAtThePartOfAnObjectThatIsOnTheScreen)
{
    Hint::FromComponent(Element("Pencil", {0, -200, 100, 400})).Play();
    Seconds(0.4f);
    EXPECT_TRUE(Near(At(), {50 - 1024, 100 - 768}));
}

TEST_F(Hints, ADragPassesAllItsPointsInOrder)
{
    const std::vector<Point3> points{{0, 0, 0}, {300, 300, 0}, {600, 0, 0}};
    Hint::FromPoints(points).Play();
    size_t reached = 0;
    for (int frame = 0; frame < 150 && reached < points.size(); ++frame, Frames())
        reached += Length(At() - points[reached].Flat()) < 5;
    EXPECT_EQ(reached, points.size());
}

TEST_F(Hints, AChildWhoDoesNothingIsRemindedLessAndLessOftenUntilItTouchesSomething)
{
    Task& task = GiveTask();
    const auto expectAfter = [&](float pause) {
        const int said = task._said;
        Seconds(pause - 1);
        EXPECT_EQ(task._said, said) << "within " << pause;
        Seconds(2);
        EXPECT_EQ(task._said, said + 1) << "after " << pause;
        EXPECT_TRUE(Hand().IsShown());
        while (Hand().IsShown())
            Frames();
    };
    expectAfter(10);
    expectAfter(20);
    expectAfter(40);
    Seconds(300);
    EXPECT_EQ(task._said, 3) << "nobody is there";
    App::SetFocus(false);
    App::SetFocus(true);
    expectAfter(10); // it may be the next morning

    Tap({500, 500});
    expectAfter(20);
    task._waits = false;
    Seconds(100);
    EXPECT_EQ(task._said, 5) << "it isn't the child's turn";
    task._waits = true;
    expectAfter(40);

    task._step = 1;
    task._waits = false; // the task is being spoken
    Seconds(1);
    Tap({500, 500});
    task._waits = true;
    expectAfter(10);

    Element("Next", {1000, 500, 200, 200}).Add<Button>()._click.Add(&task, [&] { ++task._step; });
    Tap({1100, 600});
    expectAfter(10); // the child hasn't begun on the new page yet
}

TEST_F(Hints, AChildWhoMayGoOnDrawingIsLedToTheButtonLessAndLessOften)
{
    GiveTask();
    Object& tick = Element("Tick", {1000, 500, 200, 200});
    tick.Add<Button>();
    tick.Add<WayOn>()._patience = 10;
    const auto isLedWithin = [this](int seconds) {
        bool wasShown = false;
        for (; seconds > 0; --seconds, wasShown |= Hand().IsShown())
            Seconds(1);
        Down({100, 100});
        Move({300, 300});
        Up();
        return wasShown;
    };
    for (const bool isLed : {true, true, false})
        EXPECT_EQ(isLedWithin(25), isLed);
    for (int drawings = 0; drawings < 3; ++drawings)
        EXPECT_TRUE(isLedWithin(45)) << "however long it draws";
}

TEST_F(Hints, AChildWhoReadsAPageAloneIsLeftInPeaceAsLongAsThatTakes)
{
    Task& task = GiveTask();
    task._isReadAlone = true;
    const auto isToldWithin = [&](int seconds, bool followsWords) {
        const int said = task._said;
        for (; seconds > 0; seconds -= 2, Seconds(2))
            if (followsWords)
                Tap({500, 500});
        return task._said > said;
    };
    const auto expectPeaceFor = [&](int seconds) {
        for (const bool followsWords : {false, true}) {
            EXPECT_FALSE(isToldWithin(seconds - 2, followsWords)) << seconds << ", " << followsWords;
            EXPECT_TRUE(isToldWithin(8, followsWords)) << seconds << ", " << followsWords;
            App::SetFocus(false);
            App::SetFocus(true); // the next morning it reads the page again
        }
    };
    expectPeaceFor(30);
    ++task._step;
    expectPeaceFor(60);

    EXPECT_FALSE(isToldWithin(30, true));
    task._waits = false; // an activity lies over it
    Seconds(100);
    task._waits = true;
    EXPECT_FALSE(isToldWithin(28, true));
}

TEST_F(Hints, AHiddenTaskRemindsNobody)
{
    Task& task = GiveTask();
    Seconds(1);
    task.Hide();
    Seconds(15);
    EXPECT_EQ(task._said, 0);
    task.Show();
    Seconds(9);
    EXPECT_EQ(task._said, 0) << "it has only just come";
    Seconds(2);
    EXPECT_EQ(task._said, 1);
}

TEST_F(Hints, AThumbThatRestsOnTheGlassKeepsNobodyFromBeingReminded)
{
    Task& task = GiveTask();
    Down({20, 700}, 2);
    for (int seconds = 0; seconds < 25; ++seconds) {
        Move({20, 700 + float(seconds % 2)}, 2); // the thumb trembles
        Seconds(1);
    }
    EXPECT_EQ(task._said, 1);
    EXPECT_TRUE(Hand().IsShown());
    Down({500, 500}, 1);
    Frames();
    EXPECT_FALSE(Hand().IsShown());
    Up(1);
    Up(2);
}

TEST_F(Hints, ThingsToChooseFromArePointedAtAsTheyAreReadAndNonePressed)
{
    Element("Backdrop", {0, 0, 2048, 1536}).Add<Button>();
    Element("Picture", {800, 900, 200, 200});
    Element("Left", {300, 600, 200, 200}).Add<Button>();
    Element("Right", {1500, 600, 200, 200}).Add<Button>();
    Element("Slot", {900, 100, 200, 200}).SetTag("DropTarget");
    Frames();
    const HintSequence hints = PointAtChoices(_canvas);
    ASSERT_EQ(hints._hints.size(), 1u);
    const std::vector<Point3>& points = hints._hints[0]._points;
    const Point expected[] = {{1600, 700}, {400, 700}, {1000, 200}};
    ASSERT_EQ(points.size(), std::size(expected));
    for (size_t i = 0; i < points.size(); ++i)
        EXPECT_TRUE(Near(points[i].Flat(), expected[i] - Point{1024, 768})) << i;

    hints._hints[0].Play();
    for (; Hand().IsShown(); Frames())
        ASSERT_EQ(Hand().Get<Animator>()->State(), Name("Waiting"));
}

TEST_F(Hints, EachCardIsLedToItsPlace)
{
    Element("Right", {1500, 600, 200, 200}).Add<Movable>();
    Element("Left", {300, 600, 200, 200}).Add<Movable>();
    Element("Slot", {900, 100, 200, 200}).SetTag("DropTarget");
    Frames();
    EXPECT_EQ(WayAcross(), (std::vector<float>{1600, 1000, 400, 1000}));
}

TEST_F(Hints, OneCardIsLedToEachPlace)
{
    Object& card = Element("Card", {900, 100, 200, 200});
    card.Add<Movable>();
    Make("Part", &card).Add<Shape>();
    Element("Other", {500, 100, 200, 200}).Add<Movable>();
    for (const float x : {300.f, 1500.f})
        Element("House", {x, 600, 200, 200}).SetTag("DropTarget");
    Frames();
    EXPECT_EQ(WayAcross(), (std::vector<float>{1000, 400, 1000, 1600}));
}

TEST_F(Hints, AChildWhoOnlyTapsIsToldWhatToDoAtTheThirdTapInVain)
{
    Task& task = GiveTask();
    Element("Card", {500, 500, 200, 200}).Add<Movable>();
    Element("Button", {1000, 500, 200, 200}).Add<Button>();
    const auto tap = [&](Point place) {
        Tap(place);
        Seconds(2);
    };
    const Point card{600, 600}, button{1100, 600}, nothing{100, 100};
    for (const Point place : {card, nothing, button, card, nothing})
        tap(place);
    EXPECT_EQ(task._said, 0);
    EXPECT_FALSE(Hand().IsShown());
    tap(card);
    EXPECT_EQ(task._said, 1);
    EXPECT_TRUE(Hand().IsShown());
    tap(card);
    EXPECT_EQ(task._said, 1) << "it has just been said";
    EXPECT_TRUE(Hand().IsShown()) << "and it comes back at once";
    ++task._step;
    tap(card);
    EXPECT_FALSE(Hand().IsShown()) << "another page";
    Tap(card);
    Tap(card);
    ++task._step;
    Seconds(5);
    EXPECT_EQ(task._said, 1) << "the next one tells by itself";
}

TEST_F(Hints, ATapIsInVainOnAnObjectThatCanOnlyBeDragged)
{
    Task& task = GiveTask();
    auto& events = Element("Bound", {100, 500, 200, 200}).Add<PointerEvents>();
    auto& part = Element("Part", {500, 500, 200, 200}).Add<Part>();
    const auto isInVain = [&](Point place) {
        ++task._step;
        Seconds(1);
        for (int taps = 0; taps < 3; ++taps)
            Tap(place);
        Seconds(2);
        return Hand().IsShown();
    };
    EXPECT_FALSE(isInVain({200, 600}));
    events._dragBegin.Add(nullptr, [] {});
    EXPECT_TRUE(isInVain({200, 600}));
    EXPECT_FALSE(isInVain({600, 600}));
    part._isDragged = true;
    EXPECT_TRUE(isInVain({600, 600}));
    auto& button = Element("Button", {900, 500, 200, 200}).Add<Button>();
    EXPECT_FALSE(isInVain({1000, 600}));
    button.SetUsable(false);
    EXPECT_TRUE(isInVain({1000, 600}));
}

TEST_F(Hints, WhileAnythingIsHeardNobodyIsReminded)
{
    Task& task = GiveTask();
    Seconds(9);
    Make("Story", &_canvas).Add<Speaker>().PlayClip(Sound{"sounds/voice_green_button"});
    Seconds(9);
    EXPECT_EQ(task._said, 0);
    task._waits = true;
    for (int taps = 0; taps < 3; ++taps)
        Tap({100, 100});
    task._waits = false;
    Seconds(3);
    EXPECT_EQ(task._said, 0) << "it has answered";
}

TEST_F(Hints, AChildWhoTapsBeforeItsTurnIsToldAndShownWhatToDoWhenItsTurnComes)
{
    Task& task = GiveTask();
    task._waits = false; // a film runs, or a page is read
    for (int taps = 0; taps < 3; ++taps)
        Tap({100, 100});
    Seconds(5);
    EXPECT_EQ(task._said, 0);
    task._waits = true;
    Seconds(0.5f);
    EXPECT_EQ(task._said, 1);
    EXPECT_TRUE(Hand().IsShown());
}

TEST_F(Hints, AChildWhoOnlyTapsWhereALineBeginsIsToldWhatToDo)
{
    Task& task = GiveTask();
    Element("Dot", {500, 500, 200, 200}).Add<LineBegins>();
    for (const int said : {0, 0, 1}) {
        Tap({600, 600});
        Seconds(2);
        EXPECT_EQ(task._said, said);
    }
}

TEST_F(Hints, AChildWhoKeepsTappingIsToldWhatToDoOnceAndInterruptsNobody)
{
    Task& task = GiveTask();
    Element("Card", {500, 500, 200, 200}).Add<Movable>();
    Element("Button", {1000, 500, 200, 200}).Add<Button>();
    for (int taps = 1; taps <= 12; ++taps, Seconds(0.3f)) {
        Tap({600, 600});
        EXPECT_EQ(CanInterrupt(), taps < 3) << taps;
    }
    EXPECT_EQ(task._said, 1);
    Tap({1100, 600});
    EXPECT_TRUE(CanInterrupt()) << "that one counts";
    Seconds(3);
    EXPECT_EQ(task._said, 1) << "it knows what to do";
}

TEST_F(Hints, AChildWhoTapsInVainDuringAnInstructionHearsItWholeAndOnce)
{
    const Task& task = GiveTask();
    auto& dot = Element("Dot", {500, 500, 200, 200}).Add<LineBegins>();
    Element("Button", {1000, 500, 200, 200}).Add<Button>();
    auto& guide = Make("Guide", &_canvas).Add<Speaker>();
    for (int line = 0; line < 2; ++line) {
        guide.PlayClip(Sound{"sounds/voice_green_button"});
        Tap({1100, 600});
        EXPECT_TRUE(CanInterrupt());
        for (int taps = 0; taps < 3; ++taps) {
            Tap({600, 600});
            EXPECT_FALSE(dot._canInterrupt) << "from the first one on";
        }
        Seconds(1);
        EXPECT_FALSE(CanInterrupt()) << "also what only follows";
        while (guide.IsPlaying())
            Frames();
    }
    Seconds(4);
    EXPECT_EQ(task._said, 0) << "it may have listened";
    for (int taps = 0; taps < 3; ++taps)
        Tap({600, 600});
    Seconds(2);
    EXPECT_EQ(task._said, 1) << "it has not";
}

TEST_F(Hints, AChildWhoTapsWordAfterWordHearsThemWhole)
{
    const Task& task = GiveTask();
    auto& card = Make("Word", &_canvas).Add<Speaker>();
    for (int taps = 0; taps < 3; ++taps)
        Tap({100, 100});
    for (const float until : {0.9f, 0.45f}) {
        card.PlayClip(Sound{"Activities/letters/made/middle_honey"});
        Seconds(until);
        EXPECT_EQ(task._said, 0);
    }
    Seconds(0.3f);
    EXPECT_EQ(task._said, 1);
}

TEST_F(Hints, TheHandComesOnceTheCardHasGlidedHomeAndShowsTheWholeWay)
{
    Task& task = GiveTask();
    task._glidesHome = true;
    for (int taps = 0; taps < 3; ++taps)
        Tap({100, 100});
    Seconds(0.4f);
    EXPECT_FALSE(Hand().IsShown());
    task._glidesHome = false;
    Seconds(0.4f);
    EXPECT_TRUE(Near(At(), {100, 0}));
    Down({100, 100});
    Seconds(0.5f);
    EXPECT_FALSE(Hand().IsShown()) << "it has begun";
    Up();
    Seconds(0.5f);
    EXPECT_TRUE(Hand().IsShown());
    while (Hand().IsShown())
        Frames();
    Seconds(5);
    EXPECT_FALSE(Hand().IsShown()) << "it may think now";
}

TEST_F(Hints, AChildWhoHasDoneEverythingIsSoonLedToTheButtonThatIsLeft)
{
    const Task& task = GiveTask();
    Object& tick = Element("Tick", {1000, 500, 200, 200});
    tick.Add<Button>();
    tick.Add<Speaker>();
    tick.Add<WayOn>()._says = Sound{"sounds/voice_green_button"};
    const auto isLedThere = [&] { return Hand().IsShown() && Near(At(), {1100 - 1024, 600 - 768}); };
    Seconds(3);
    EXPECT_FALSE(Hand().IsShown());
    Seconds(2);
    EXPECT_TRUE(isLedThere());
    EXPECT_TRUE(tick.Get<Speaker>()->IsPlaying());
    Seconds(3);
    for (int taps = 0; taps < 3; ++taps) {
        Tap({100, 100});
        Seconds(0.3f);
    }
    Seconds(2);
    EXPECT_TRUE(isLedThere());
    EXPECT_TRUE(tick.Get<Speaker>()->IsPlaying());
    EXPECT_EQ(task._said, 0);
    tick.Get<Button>()->SetUsable(false);
    Seconds(16);
    EXPECT_EQ(task._said, 1);
}

TEST_F(Hints, PoppingBalloonsAndDrawingAreNotInVain)
{
    const Task& task = GiveTask();
    Object& balloon = Element("Balloon", {500, 500, 200, 200});
    balloon.Add<Balloon>();
    for (int n = 0; n < 4; ++n) {
        balloon.Show();
        Frames();
        Tap({600, 600});
        Seconds(0.5f);
    }
    Seconds(2);
    EXPECT_EQ(task._said, 0);
    for (int n = 0; n < 4; ++n) { // circles
        Down({100, 100});
        Move({300, 300});
        Move({100, 100});
        Up();
        Seconds(0.5f);
    }
    EXPECT_EQ(task._said, 0);
    EXPECT_FALSE(Hand().IsShown());
}

TEST_F(Hints, AChildWhoseCardsOnlyGlideBackIsToldWhatToDo)
{
    const Task& task = GiveTask();
    auto& card = Element("Card", {500, 500, 200, 200}).Add<Movable>();
    const auto drag = [&](bool glidesHome) {
        card._glidesHome = glidesHome;
        Down({600, 600});
        Move({800, 900});
        Up();
        Seconds(2);
    };
    for (const bool glidesHome : {true, true, false, true, true}) // the third drag was accepted
        drag(glidesHome);
    EXPECT_EQ(task._said, 0);
    EXPECT_FALSE(Hand().IsShown());
    drag(true);
    EXPECT_EQ(task._said, 1);
    EXPECT_TRUE(Hand().IsShown());
}

TEST_F(Hints, AChildWhoDragsAButtonIsToldWhatToDo)
{
    const Task& task = GiveTask();
    Element("Button", {1000, 500, 400, 400}).Add<Button>();
    Element("Card", {500, 500, 200, 200}).Add<Movable>();
    const auto dragThreeTimes = [](Point from, Point to) {
        for (int n = 0; n < 3; ++n) {
            Down(from);
            Move(to);
            Up();
            Seconds(2);
        }
    };
    dragThreeTimes({600, 600}, {800, 900});
    dragThreeTimes({1050, 600}, {1300, 600}); // the finger stays on the button: still a tap
    EXPECT_EQ(task._said, 0);
    dragThreeTimes({1100, 600}, {800, 900});
    EXPECT_EQ(task._said, 1);
    EXPECT_TRUE(Hand().IsShown());
}
