#include "engine/scene/random.h"
#include "engine/ui/devices/joystick.h"
#include "engine/ui/devices/steps.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/fingers.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/touching.h"
#include <algorithm>
#include <fmt/format.h>
#include <map>

// Touch 1 is a child's finger, touch 2 the side of the hand or a thumb at the edge.

namespace engine {

namespace {

/// Follows the finger that drags it, and counts the beginnings and ends of drags.
class Dragged final : public Component, public HearsDrag {
public:
    int _begins = 0, _ends = 0;
    void HearDragBegin(const PointerEvent&) override { ++_begins; }
    void HearDrag(const PointerEvent& event) override { Owner().SetWorldPosition(Point3(event._position)); }
    void HearDragEnd(const PointerEvent&) override { ++_ends; }
    DESCRIBE(Dragged, Component)
};
COMPONENT(Dragged);

/// Follows the finger that presses it, and counts presses. It also hears of a finger that lies still.
class Held final : public Component, public HearsDown, public HearsHeld, public HearsUp {
public:
    int _downs = 0, _ups = 0;
    void HearDown(const PointerEvent&) override { ++_downs; }
    void HearHeld(const PointerEvent& event) override { Owner().SetWorldPosition(Point3(event._position)); }
    void HearUp(const PointerEvent&) override { ++_ups; }
    DESCRIBE(Held, Component)
};
COMPONENT(Held);

/// Lets a line begin around one point.
class Paper final : public Component, public BeginsHere {
public:
    Point _beginning;
    bool BeginsAt(Point screen) const override { return Distance(screen, _beginning) < 80; }
    DESCRIBE(Paper, Component)
};
COMPONENT(Paper);

struct WholeHand : Touching {
    static constexpr Point Finger{600, 900}, Hand{1050, 550};
    int _taps = 0, _handsTaps = 0;
    Button& _card = NewButton("Card", Finger, _taps);
    Button& _below = NewButton("Below", Hand, _handsTaps);

    Button& NewButton(Name name, Point middle, int& taps)
    {
        Button& button = Element(name, {middle._x - 100, middle._y - 100, 200, 200}).Add<Button>();
        button._click.Add(&button, [&taps] { ++taps; });
        return button;
    }
    Dragged& NewPiece(Point middle)
    {
        return Element("Piece", {middle._x - 100, middle._y - 100, 200, 200}).Add<Dragged>();
    }
    static void Tap(Point at, int frames = 6)
    {
        Down(at, 1);
        Frames(frames);
        Up(1);
        Frames(3);
    }
    static void Drag(Point from, Point to, Point handsWay = {})
    {
        Down(from, 1);
        for (int i = 1; i <= 20; ++i) {
            Input::InjectMove(Lerp(from, to, float(i) / 20), 1);
            if (handsWay != Point{})
                Input::InjectMove(Hand + handsWay * (float(i) / 20), 2);
            Frames();
        }
        Up(1);
        Frames(3);
    }
};

}

TEST_F(WholeHand, AHandThatLiesThereFirstHindersNothingAndClicksNothing)
{
    for (const bool liesOnButton : {false, true})
        for (const int framesBefore : {7, 12, 24, 90})
            for (const float slip : {0.0f, 20.0f, 60.0f}) {
                const std::string what = fmt::format("{} {} {}", liesOnButton, framesBefore, slip);
                _taps = _handsTaps = 0;
                _below.Owner().SetShown(liesOnButton);
                Down(Hand, 2);
                Frames(framesBefore / 2);
                Move(Hand + Point{slip, 0}, 2);
                Frames(framesBefore / 2);
                Tap(Finger);
                EXPECT_EQ(_taps, 1) << what;
                EXPECT_FALSE(_below.IsPressed()) << what;
                Dragged& piece = NewPiece({600, 1200});
                Drag({600, 1200}, {200, 1200}, {-300, 0});
                EXPECT_EQ(piece._begins, 1) << what;
                EXPECT_EQ(piece._ends, 1) << what;
                EXPECT_LT(piece.Owner().WorldPosition()._x, 210) << what;
                Up(2);
                Frames(60);
                EXPECT_EQ(_handsTaps, 0) << what;
                piece.Owner().DestroyNow();
            }
}

TEST_F(WholeHand, AHeelAndALittleFingerThatSlideAlongHinderNothing)
{
    for (const Point little : {Point{150, -50}, Point{150, 0}, Point{-100, 60}})
        for (const int framesBefore : {3, 12, 60}) {
            const std::string what = fmt::format("{} {}", little._y, framesBefore);
            Dragged& piece = NewPiece({600, 1200});
            Input::InjectDown(Hand, 2);
            Frames(2);
            Input::InjectDown(Hand + little, 3);
            Frames(framesBefore);
            Down({600, 1200}, 1);
            for (float way = 0; way <= 400; way += 20) {
                Input::InjectMove(Hand + Point{-way, 0}, 2);
                Input::InjectMove(Hand + little + Point{-way, 0}, 3);
                Move({600 - way, 1200}, 1);
            }
            for (const int touch : {1, 2, 3})
                Up(touch);
            EXPECT_EQ(piece._ends, 1) << what;
            EXPECT_LT(piece.Owner().WorldPosition()._x, 210) << what;
            piece.Owner().DestroyNow();
            Frames(60);
        }
}

TEST_F(WholeHand, AHandThatSlipsOnACardAsItComesDownLeavesItToTheFinger)
{
    Dragged& below = NewPiece(Hand);
    Dragged& piece = NewPiece({600, 1200});
    const auto layHand = [] {
        Down(Hand, 2);
        for (const float slip : {30.0f, 60.0f, 90.0f})
            Move(Hand + Point{slip, 0}, 2);
        Frames(30);
    };
    layHand();
    Tap(Finger);
    EXPECT_EQ(_taps, 1);
    Up(2);
    Frames(60);
    below.Owner().SetWorldPosition(Point3(Hand));
    below._begins = below._ends = 0;
    layHand();
    EXPECT_EQ(below._begins, 1);
    Drag({600, 1200}, {200, 1200}, {-300, 0});
    EXPECT_LT(piece.Owner().WorldPosition()._x, 210);
    EXPECT_EQ(below._ends, 1);
}

TEST_F(WholeHand, AHandThatSlidesAlongOnAButtonAboveItsFingerLeavesItTheDrag)
{
    const Point start = Finger + Point{500, -50};
    for (const int framesBefore : {3, 12, 60}) {
        Dragged& piece = NewPiece(start);
        Down(Finger, 2);
        Frames(framesBefore);
        Down(start, 1);
        for (float way = 0; way <= 400; way += 20) {
            Input::InjectMove(Finger + Point{way, 0}, 2);
            Move(start + Point{way, 0}, 1);
        }
        Up(1);
        Up(2);
        EXPECT_EQ(piece._ends, 1) << framesBefore;
        EXPECT_GT(piece.Owner().WorldPosition()._x, start._x + 390) << framesBefore;
        piece.Owner().DestroyNow();
        Frames(60);
    }
    EXPECT_EQ(_taps, 0);

    Down(Finger, 1); // a finger that slips a little on a button still taps it
    Frames(3);
    Down(Hand, 2);
    for (float way = 0; way <= 80; way += 10) {
        Input::InjectMove(Finger + Point{way, 0}, 1);
        Move(Hand + Point{way, 0}, 2);
    }
    Up(1);
    Up(2);
    EXPECT_EQ(_taps, 1);
}

TEST_F(WholeHand, AFingerThatRestsWhereItBeganKeepsWhatItHasDraggedAround)
{
    Dragged& piece = NewPiece(Hand);
    Down(Hand, 1);
    for (const Point way : {Point{200, 0}, {200, 200}, {0, 200}, {0, 40}})
        Move(Hand + way, 1);
    Frames(30);
    Down({60, 1400}, 2); // a thumb at the edge
    Frames(30);
    EXPECT_EQ(piece._ends, 0);
    Move(Hand - Point{0, 300}, 1);
    Up(1);
    EXPECT_LT(piece.Owner().WorldPosition()._y, Hand._y - 290);
    Up(2);
}

TEST_F(WholeHand, AHandThatFollowsTheFingerHindersNothing)
{
    for (const int framesLater : {2, 6, 12, 18}) {
        _taps = _handsTaps = 0;
        Down(Finger, 1);
        Frames(framesLater);
        Down(Hand, 2);
        Frames(3);
        Up(2); // the hand is lifted before the finger
        Up(1);
        Frames(60);
        EXPECT_EQ(_taps, 1) << framesLater;
        EXPECT_EQ(_handsTaps, 0) << framesLater;

        Dragged& piece = NewPiece({600, 1200});
        Down({600, 1200}, 1);
        Frames(framesLater);
        Down(Hand, 2);
        Frames(10);
        for (float x = 600; x >= 200; x -= 20) {
            Input::InjectMove({x, 1200}, 1);
            Move(Hand + Point{x - 600, 0}, 2);
        }
        Up(2);
        Up(1);
        Frames(60);
        EXPECT_EQ(piece._ends, 1) << framesLater;
        EXPECT_LT(piece.Owner().WorldPosition()._x, 210) << framesLater;
        piece.Owner().DestroyNow();
    }
}

TEST_F(WholeHand, TwoFingersThatTapTogetherAreOneTap)
{
    for (const bool lowerFirst : {false, true})
        for (const int framesLater : {0, 1, 2, 4, 7, 12, 20, 24, 40})
            for (const int firstLifts : {1, 2}) {
                const std::string what = fmt::format("{} {} {}", lowerFirst, framesLater, firstLifts);
                _taps = _handsTaps = 0;
                Input::InjectDown(lowerFirst ? Hand : Finger, 1);
                Frames(framesLater);
                Input::InjectDown(lowerFirst ? Finger : Hand, 2);
                Frames(5);
                Up(firstLifts);
                Frames(2);
                Up(3 - firstLifts);
                Frames(60);
                EXPECT_EQ(_taps + _handsTaps, 1) << what;
                if (framesLater < 6)
                    EXPECT_EQ(lowerFirst ? _handsTaps : _taps, 1) << what;
            }
}

TEST_F(WholeHand, ASingleFingerTapsHoweverLongItStays)
{
    for (const int frames : {110, 130, 600}) {
        _taps = 0;
        Tap(Finger, frames);
        EXPECT_EQ(_taps, 1) << frames;
        Down(Hand, 2); // the side of the hand lies there first
        Frames(20);
        Tap(Finger, frames);
        EXPECT_EQ(_taps, 2) << frames;
        Up(2);
        Frames(60);
        // Now the hand comes down after the finger. A large touch is known to be a hand at once. A small touch could
        // also be a finger, so the test lifts it first.
        for (const bool isLarge : {false, true}) {
            _taps = 0;
            Down(Finger, 1);
            Frames(30);
            Inject({._kind = Step::Down, ._touch = 2, ._at = Hand, ._isHand = isLarge});
            Frames(130);
            Up(isLarge ? 1 : 2);
            Up(isLarge ? 2 : 1);
            Frames(60);
            EXPECT_EQ(_taps, 1) << isLarge;
        }
    }
    EXPECT_EQ(_handsTaps, 0);

    _taps = 0;
    Down(Finger, 1);
    Frames(3);
    Down(Hand, 2);
    World::Frame(3); // the next page loads
    Up(1);
    EXPECT_EQ(_taps, 1) << "nobody taps longer because a frame takes long";
    Up(2);
}

TEST_F(WholeHand, AThumbThatRestsOnAButtonBesideOneThatSteersTapsNothing)
{
    Input::AllowSeveralTouches(true);
    Down(Finger, 2);
    Frames(150);
    Tap(Hand); // the other thumb steers with this button
    Up(2);
    EXPECT_EQ(_taps, 0);
    Frames(60);
    Down(Hand, 2);
    Tap(Finger, 150); // a long press is a tap if no other touch has come down since it began
    Up(2);
    EXPECT_EQ(_taps, 1);
    EXPECT_EQ(_handsTaps, 1);
}

TEST_F(WholeHand, ATapMayWobbleByAsManyMillimetresOnAPhone)
{
    for (const bool isPhone : {false, true}) {
        Screen::SetMillimetres(isPhone ? 68 : 136);
        Dragged& piece = NewPiece({600, 1200});
        Drag({600, 1200}, {635, 1200});
        EXPECT_EQ(piece._begins, isPhone ? 0 : 1);
        piece.Owner().DestroyNow();
        Frames(60);
    }
    Screen::SetMillimetres(0);
}

TEST_F(WholeHand, AThumbOnACardLetsTheOtherHandTapAndScroll)
{
    ScrollView& list = Element("List", {0, 0, 2048, 500}).Add<ScrollView>();
    Object& content = Element("Content", {0, 0, 5000, 500}, &list.Owner());
    list._content = &content;
    list._across = true;
    list._upright = false;
    _card.Owner().SetParent(&content, Keep::World);
    _card.Owner().SetWorldPosition({50, 250, 0});
    _below.Owner().MoveLast();
    const float start = content.WorldPosition()._x;
    for (const Point other : {Point{1050, 550}, Point{1050, 150}}) { // above and below the thumb
        _below.Owner().SetWorldPosition(Point3(other));
        _taps = _handsTaps = 0;
        Down({50, 250}, 2);
        Frames(40);
        Move({50, 220}, 2); // it slips
        Frames(60);
        Down(other, 1);
        Frames(6);
        Up(1);
        Frames(5);
        EXPECT_EQ(_handsTaps, 1) << other._y;
        const float before = content.WorldPosition()._x;
        Drag({1800, 100}, {1200, 100});
        EXPECT_LT(content.WorldPosition()._x, before - 300) << other._y;
        Up(2);
        Frames(120);
        EXPECT_EQ(_taps, 0) << other._y;
        content.SetWorldPosition({start, content.WorldPosition()._y, 0});
    }
}

TEST_F(WholeHand, ATapBesideTwoThumbsThatSlippedIsHeard)
{
    const Point other = Finger + Point{800, -30};
    NewPiece(other);
    Down(Finger, 2);
    Frames(3);
    Down(other, 3);
    Frames(10);
    Move(Finger + Point{30, 0}, 2);
    Move(other + Point{0, 60}, 3);
    Frames(60);
    Tap(Finger - Point{50, 50});
    EXPECT_EQ(_taps, 1);
    Up(2);
    Up(3);
}

TEST_F(WholeHand, APedalOrALineKeepsTheFingerItDependsOn)
{
    int pressed = 0, released = 0;
    // A thumb holds the tablet at the edge, where there is nothing to touch. A pedal is still pressed at once. (A pedal
    // is a button that acts for as long as it is held.)
    Down({1800, 900}, 3);
    Frames(6);
    _below._pressed.Add(&_below, [&] { ++pressed; });
    _below._released.Add(&_below, [&] { ++released; });
    Down(Hand, 2);
    Frames(2);
    EXPECT_TRUE(_below.IsPressed());
    Frames(60);
    Tap(Finger);
    EXPECT_TRUE(_below.IsPressed());
    EXPECT_EQ(_taps + released, 0);
    Up(2);
    Frames();
    EXPECT_EQ(pressed, 1);
    EXPECT_EQ(released, 1);

    Frames(60);
    Down({300, 300}, 2); // no object is there, but an exercise may draw a line by reading Input::Pointer()
    Move({400, 300}, 2);
    KeepFinger();
    Tap(Finger);
    EXPECT_EQ(_taps, 0);
    EXPECT_TRUE(Input::Pointer()._isDown);
    Up(2);
    EXPECT_TRUE(Input::Pointer()._wentUp);

    _handsTaps = 0;
    Frames(60);
    Down({300, 900}, 2); // a finger begins a line, and then the side of the hand comes down on a button
    KeepFingerOnceItMoves();
    Frames(2);
    Down(Hand, 1);
    for (float way = 0; way < 200; way += 20) {
        Input::InjectMove(Hand + Point{way, 0}, 1);
        Move({300 + way, 900}, 2);
    }
    EXPECT_EQ(Input::Pointer()._position, (Point{480, 900}));
    Up(1);
    Up(2);
    EXPECT_EQ(_handsTaps, 0);
}

TEST_F(WholeHand, AHeldPieceKeepsItsFingerOnceItMovesAndAStickAtOnce)
{
    const auto newPiece = [this](Name name, Point middle) -> Held& {
        return Element(name, {middle._x - 100, middle._y - 100, 200, 200}).Add<Held>();
    };
    Held &below = newPiece("Under the hand", Hand), &piece = newPiece("Piece", {600, 1200});
    Down(Hand, 2);
    Frames(60);
    Drag({600, 1200}, {200, 1200}, {-300, 0});
    EXPECT_LT(piece.Owner().WorldPosition()._x, 210);
    EXPECT_EQ(below._ups, 1);
    Up(2);
    Frames(60);

    Down({200, 1200}, 1);
    for (float x = 200; x <= 600; x += 20)
        Move({x, 1200}, 1);
    Frames(60); // the child looks where to put it
    Down({60, 1400}, 2);
    Frames(60);
    EXPECT_EQ(piece._downs, piece._ups + 1);
    Up(1);
    Up(2);
    Frames(60);

    Down({600, 1200}, 1); // the child aims a little, and thinks
    Move({680, 1200}, 1);
    Frames(180);
    Down(Finger, 2);
    Frames(6);
    Up(2);
    Frames(6);
    EXPECT_EQ(piece._downs, piece._ups + 1);
    Up(1);
    Frames(60);

    Down({600, 1200}, 2); // a thumb only lies there
    Frames(60);
    Tap(Finger);
    EXPECT_EQ(_taps, 1);
    Up(2);
    Frames(60);
    _taps = 0;

    const Joystick& stick = Element("Stick", {1600, 100, 300, 300}).Add<Joystick>();
    Down({1880, 250}, 2);
    Frames(60);
    Tap(Finger);
    EXPECT_EQ(_taps, 0);
    EXPECT_GT(stick.Across(), 0.5f);
    Up(2);
}

TEST_F(WholeHand, TheTouchWhereALineBeginsIsTheFinger)
{
    Object& sheet = Element("Paper", {0, 0, 2048, 1536});
    sheet.Add<Paper>()._beginning = Finger;
    for (const Point hand : {Point{150, 900}, Point{300, 1200}, Point{1000, 500}})
        for (const bool fingerFirst : {false, true})
            for (const int framesBetween : {0, 3, 12, 60}) {
                const std::string what = fmt::format("{} {} {}", hand._y, fingerFirst, framesBetween);
                Down(fingerFirst ? Finger : hand, fingerFirst ? 1 : 2);
                Frames(framesBetween);
                Down(fingerFirst ? hand : Finger, fingerFirst ? 2 : 1);
                Frames(3);
                EXPECT_TRUE(Input::Pointer()._isDown && Input::Pointer()._position == Finger) << what;
                Up(2); // lifting the hand doesn't count as a tap
                Frames(3);
                EXPECT_TRUE(Input::Pointer()._isDown && Input::Pointer()._position == Finger) << what;
                Up(1);
                Frames(60);
            }

    for (const float slip : {0, 60}) { // while the hand rests where a line begins, a finger draws elsewhere
        Down(Finger, 2);
        KeepFingerOnceItMoves();
        Move(Finger + Point{slip, 0}, 2);
        Frames(130);
        for (int i = 0; i < 3; ++i) {
            Down({1200, 500}, 1);
            for (float way = 0; way <= 300; way += 20)
                Move({1200 + way, 500}, 1);
            EXPECT_TRUE(Input::Pointer()._isDown && Input::Pointer()._position == (Point{1500, 500})) << slip << i;
            Up(1);
            Frames(60);
        }
        Up(2);
        Frames(60);
    }

    // A finger that rests where a line begins isn't replaced by a hand that slips while it is laid down.
    for (const Point hand : {Hand, Point{1050, 1400}}) {
        Down(Finger, 1);
        Frames(150);
        Down(hand, 2);
        for (const float slip : {30.0f, 60.0f, 90.0f})
            Move(hand + Point{slip, 0}, 2);
        Up(2);
        Frames(3);
        EXPECT_TRUE(Input::Pointer()._isDown && Input::Pointer()._position == Finger) << hand._y;
        Up(1);
        Frames(60);
    }

    _below.Owner().MoveLast(); // in front of the paper
    Down(Finger, 2);
    Frames(60);
    Down(Hand, 1);
    Frames(6);
    Up(1);
    Frames(6);
    EXPECT_EQ(_handsTaps, 1) << "but a button hears its tap";
    Up(2);
}

TEST_F(WholeHand, TheTouchOnACardIsTheFingerAndNotAHandBesideAllCards)
{
    constexpr Point Start{900, 1000};
    for (const Point aside : {Point{-450, 150}, Point{-300, 250}, Point{300, 250}, Point{0, 350}, Point{450, -350}})
        for (const int framesLater : {3, 7, 12, 30, 100})
            for (const bool slides : {false, true}) {
                const std::string what = fmt::format("{} {} {} {}", aside._x, aside._y, framesLater, slides);
                Dragged& piece = NewPiece(Start);
                Down(Start, 1);
                Frames(framesLater);
                Down(Start + aside, 2);
                for (float way = 0; way <= 400; way += 20) {
                    if (slides)
                        Input::InjectMove(Start + aside + Point{way, 0}, 2);
                    Move(Start + Point{way, 0}, 1);
                }
                Up(1);
                Up(2);
                EXPECT_GT(piece.Owner().WorldPosition()._x, Start._x + 390) << what;
                piece.Owner().DestroyNow();
                Frames(60);
            }
}

TEST_F(WholeHand, OfTwoCardsUnderAHandAndItsFingerTheFingersIsDragged)
{
    const struct {
        Point _hand; // from the finger
        bool _comesFirst;
    } cases[] = {{{-500, 0}, true}, {{-500, 150}, true}, {{500, 100}, true}, {{450, -350}, true}, {{450, -350}, false}};
    for (const auto& each : cases)
        for (const int framesBetween : {8, 24, 40}) {
            const std::string what = fmt::format("{} {} {}", each._hand._x, each._hand._y, each._comesFirst);
            const Point start{900, 1000}, first = each._comesFirst ? start + each._hand : start;
            Dragged &piece = NewPiece(start), &other = NewPiece(start + each._hand);
            Down(first, each._comesFirst ? 2 : 1);
            Frames(framesBetween);
            Down(each._comesFirst ? start : start + each._hand, each._comesFirst ? 1 : 2);
            for (float way = 0; way <= 400; way += 20) {
                Input::InjectMove(start + each._hand - Point{0, way}, 2);
                Move(start - Point{0, way}, 1);
            }
            Up(1);
            Up(2);
            EXPECT_EQ(piece._ends, 1) << what;
            EXPECT_LT(piece.Owner().WorldPosition()._y, 610) << what;
            piece.Owner().DestroyNow();
            other.Owner().DestroyNow();
            Frames(60);
        }
}

TEST_F(WholeHand, ALargeTouchGivesWayWhateverItHoldsAndNeverTakesOver)
{
    Dragged& piece = NewPiece(Hand);
    Down(Hand, 2);
    for (float x = 0; x < 200; x += 20)
        Move(Hand + Point{x, 0}, 2);
    EXPECT_EQ(piece._begins, 1);
    // More of the hand lies on the glass now, so the touch is larger than a fingertip.
    Inject({._kind = Step::Move, ._touch = 2, ._at = Hand, ._isHand = true});
    Frames();
    Tap(Finger);
    EXPECT_EQ(piece._ends, 1);
    EXPECT_EQ(_taps, 1);
    Up(2);
    Frames(60);

    Down(Hand + Point{0, -300}, 1);
    Frames(30);
    Inject({._kind = Step::Down, ._touch = 2, ._at = Finger, ._isHand = true});
    Frames(30);
    EXPECT_TRUE(Input::Pointer()._isDown && Input::Pointer()._position == (Hand + Point{0, -300}));
    Up(2);
    Up(1);
    EXPECT_EQ(_taps, 1);
    Frames(60);

    Down(Finger, 1);
    Frames(30);
    Down(Hand, 2); // with its edge, and then wholly
    for (float way = 0; way <= 200; way += 20) {
        Inject({._kind = Step::Move, ._touch = 2, ._at = Hand + Point{way, 0}, ._isHand = true});
        Frames();
    }
    EXPECT_EQ(Input::Pointer()._position, Finger);
    Up(2);
    Up(1);
    EXPECT_EQ(_taps, 2);
}

TEST_F(WholeHand, TwoTapsWithTheWholeHandOpenOneThing)
{
    for (const int framesBefore : {0, 3, 10}) { // the hand comes down with each tap
        Button& next = NewButton("Next", Finger, _taps);
        Button& door = NewButton("Door", Finger, _handsTaps);
        next.Owner().Hide();
        door._click.Add(&door, [&] {
            door.Owner().Hide();
            next.Owner().Show();
        });
        for (int taps = 0; taps < 2; ++taps) {
            Input::InjectDown({1500, 500}, 2);
            Frames(framesBefore);
            Tap(Finger);
            Up(2);
            Frames(6);
        }
        EXPECT_FALSE(door.Owner().IsShown()) << framesBefore;
        EXPECT_EQ(_taps, 0) << framesBefore;
        next.Owner().DestroyNow();
        door.Owner().DestroyNow();
        Frames(60);
    }
}

TEST_F(WholeHand, BothTapsAreHeardIfOneFingerLiftsAsTheNextComesDown)
{
    for (const int next : {1, 2}) {
        _taps = _handsTaps = 0;
        Down(Finger, 1);
        Frames(4);
        Input::InjectUp(1); // in a single frame of a slow tablet
        Input::InjectDown(Hand, next);
        Frames(6);
        Up(next);
        Frames(60);
        EXPECT_EQ(_taps, 1) << next;
        EXPECT_EQ(_handsTaps, 1) << next;
    }
}

TEST_F(WholeHand, AHandThatTheGlassLosesForAMomentIsStillAHand)
{
    for (const bool fingerIsLifted : {false, true}) {
        _taps = _handsTaps = 0;
        Down(Hand, 2);
        Frames(12);
        Down(Finger, 1);
        Frames(6);
        Input::InjectUp(2);
        if (fingerIsLifted)
            Input::InjectUp(1);
        Frames(3);
        Down(Hand + Point{10, 10}, 3);
        Frames(12);
        Input::InjectUp(1);
        Frames(12);
        Up(3);
        Down(Finger, 3); // a tap elsewhere at that moment is heard
        Frames(6);
        Up(3);
        Frames(3);
        EXPECT_EQ(_taps, 2) << fingerIsLifted;
        EXPECT_EQ(_handsTaps, 0) << fingerIsLifted;
        Frames(60);
    }
    Tap(Hand);
    EXPECT_EQ(_handsTaps, 1);
}

TEST_F(WholeHand, ATouchThatTheScreenCancelsWasNoFinger)
{
    Down(Finger, 1);
    Frames(60);
    Down(Hand, 2);
    Frames(6);
    Input::InjectCancel(2);
    Frames(3);
    EXPECT_TRUE(Input::Pointer()._isDown && Input::Pointer()._position == Finger)
        << "a finger that rests on a card keeps it";
    Down(Hand, 2);
    Input::InjectCancel(1);
    Frames(20);
    Up(2);
    Frames(3);
    EXPECT_EQ(_taps, 0);
    EXPECT_EQ(_handsTaps, 1) << "the one beside it was the finger";
}

TEST_F(WholeHand, ATapOnTheFieldBesideAThumbOnAButtonIsHeard)
{
    constexpr Point Field{1500, 500};
    Down(Finger, 2);
    Frames(60);
    Down(Field, 1);
    Frames(6);
    Input::InjectUp(1);
    bool isHeard = false;
    for (int frame = 0; frame < 6; ++frame) {
        Frames();
        isHeard |= Input::Pointer()._wentDown && Input::Pointer()._position == Field;
    }
    EXPECT_TRUE(isHeard);
    Up(2);
    EXPECT_EQ(_taps, 0);
}

TEST_F(WholeHand, InAGameAFingerThatSteersKeepsTheFieldAndOneThatOnlyRestsDoesnt)
{
    const struct {
        Point _from;
        float _way;
        int _rest; // frames
        int _taps;
    } cases[] = {
        {{1500, 700}, 0, 60, 1},
        {{1500, 700}, 300, 60, 0},
        {{1500, 700}, 300, 150, 1}, // a thumb that took a new grip
        {Hand, 300, 60, 1},         // slides off a button
    };
    for (const auto& [from, way, rest, taps] : cases) {
        _taps = 0;
        Down(from, 2);
        Move(from + Point{way, 0}, 2);
        for (int frame = 0; frame < rest; ++frame) {
            KeepFingerOnField();
            Frames();
        }
        Tap(Finger);
        EXPECT_EQ(_taps, taps) << from._x << " " << way << " " << rest;
        Up(2);
        Frames(60);
    }
}

TEST_F(WholeHand, InAGameAFingerThatAimsForLongKeepsTheFieldWhenAThumbRestsThere)
{
    constexpr Point Thumb{1700, 1100};
    const auto rest = [](int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            KeepFingerOnField();
            Frames();
        }
    };
    for (const int frames : {40, 150})
        // 70: a thumb has only changed its grip. 400: a finger has drawn a bow in a game, and aims.
        for (const float way : {70, 400}) {
            const Point aim{1500 - way, 700};
            Down({1500, 700}, 1);
            Move(aim, 1);
            rest(150);
            Down(Thumb, 2);
            Move(Thumb + Point{40, 0}, 2);
            rest(frames);
            Up(2);
            EXPECT_EQ(Input::Pointer()._position == aim, way > 100) << frames;
            rest(3);
            EXPECT_EQ(Input::Pointer()._isDown, way > 100) << frames;
            Up(1);
            Frames(60);
        }
}

TEST_F(WholeHand, InAGameAChildWhoAimsForLongCanHoldAButtonWithTheOtherHand)
{
    int presses = 0;
    _card._pressed.Add(&_card, [&presses] { ++presses; });
    Down({1500, 700}, 2);
    Move({1100, 700}, 2);
    for (int frame = 0; frame < 150; ++frame) {
        KeepFingerOnField();
        Frames();
    }
    Down(Finger, 1);
    Frames(3);
    EXPECT_EQ(presses, 1);
    Up(1);
    Up(2);
}

TEST_F(WholeHand, AButtonThatIsHiddenNoLongerKeepsItsFinger)
{
    _below._released.Add(&_below, [] {});
    Down(Hand, 2);
    Frames(6);
    _below.Owner().Hide();
    Tap(Finger);
    EXPECT_EQ(_taps, 1);
    Up(2);
}

TEST_F(WholeHand, AListIsScrolledBesideAHandAndThenLetsTheOtherTap)
{
    ScrollView& list = Element("List", {1300, 0, 700, 1400}).Add<ScrollView>();
    Object& content = Element("Content", {1300, 0, 700, 5000}, &list.Owner());
    list._content = &content;
    const Point start{1600, 800};
    Down(start, 2);
    for (float way = 0; way <= 200; way += 20)
        Move(start + Point{0, -way}, 2);
    Down(Finger, 1); // the side of the hand, higher up than the thumb that scrolls (touch 2)
    const float before = content.WorldPosition()._y;
    for (float way = 200; way <= 500; way += 20)
        Move(start + Point{0, -way}, 2);
    EXPECT_LT(content.WorldPosition()._y, before - 200);
    Up(1);
    Frames(60); // the thumb still rests on the list
    Tap(Finger);
    EXPECT_EQ(_taps, 1);
    Up(2);
}

TEST_F(WholeHand, AFingerThatMovesOverThePageActsAndOneThatRestsThereDoesnt)
{
    Down({1500, 700}, 1);
    Frames(90);
    EXPECT_FALSE(AnyFingerActs());
    Move({1550, 700}, 1);
    EXPECT_TRUE(AnyFingerActs());
    Up(1);
    NewPiece({1500, 700});
    Down({1500, 700}, 1);
    Move({1500, 760}, 1);
    Frames(90);
    EXPECT_FALSE(AnyFingerActs()) << "it holds a card, and waits";
    Move({1500, 900}, 1);
    Frames(90);
    EXPECT_TRUE(AnyFingerActs()) << "it looks where to put its card";
    Up(1);
}

TEST_F(WholeHand, AHandThatLiesThereIsNoFingerOfAPinchUntilItMoves)
{
    Input::AllowSeveralTouches(true);
    Down({1500, 300}, 3);
    Frames(60);
    Down({600, 1200}, 1);
    Down({900, 1200}, 2);
    EXPECT_EQ(TouchesThatAct().size(), 2u);
    Move({1600, 300}, 3);
    EXPECT_EQ(TouchesThatAct().size(), 3u);
    for (const int touch : {1, 2, 3})
        Up(touch);
}

// ---- two touches: a test for each row of the table in docs/engine.md ----

namespace {
struct TwoTouches : WholeHand {
    static constexpr Point Nothing{1500, 700};
    static constexpr const char *FirstGivesWay = "the first gives way", *SecondWaits = "the second waits",
                                *SecondIsHand = "the second is a hand";

    /// Puts down a second touch and returns what becomes of it. If the first touch doesn't give way at once, the second
    /// touch is dragged while the first one hardly moves. A second touch that was waiting then takes over.
    static std::string SecondComes(Point at, bool isLarge = false)
    {
        Inject({._kind = Step::Down, ._touch = 2, ._at = at, ._isHand = isLarge});
        Frames(4);
        if (Input::Pointer()._position == at)
            return FirstGivesWay;
        const Point first = Input::Pointer()._position;
        for (int i = 0; i <= 10; ++i) {
            Input::InjectMove(first + Point{0, i % 2 ? 5.0f : 0.0f}, 1);
            Move(at + Point{20.0f * float(i), 0}, 2);
        }
        return Input::Pointer()._position == at + Point{200, 0} ? SecondWaits : SecondIsHand;
    }
    static void FirstSlides(Point from, Point way)
    {
        Down(from, 1);
        for (int i = 1; i <= 10; ++i)
            Move(from + way * (float(i) / 10), 1);
    }
};
}

TEST_F(TwoTouches, ASecondLargerThanAFingertipIsAHand)
{
    Down(Nothing, 1);
    Frames(60);
    EXPECT_EQ(SecondComes(Finger, true), SecondIsHand);
}

TEST_F(TwoTouches, AFirstLargerThanAFingertipGivesWay)
{
    NewPiece(Finger);
    FirstSlides(Finger, {300, 0});
    Inject({._kind = Step::Move, ._touch = 1, ._at = Finger, ._isHand = true});
    EXPECT_EQ(SecondComes(Nothing), FirstGivesWay);
}

TEST_F(TwoTouches, BesideOneThatHasDraggedAPieceAndRestsTheSecondWaits)
{
    for (const Point second : {Nothing, Nothing + Point{0, 600}}) { // a thumb may grip the tablet higher up
        Dragged& piece = NewPiece(Finger);
        FirstSlides(Finger, {80, 0});
        Frames(20);
        Down(second, 2);
        Frames(20);
        Move(Finger + Point{300, 0}, 1);
        EXPECT_GT(piece.Owner().WorldPosition()._x, Finger._x + 290) << "it goes on";
        Up(1);
        Up(2);
        Frames(60);
        piece.Owner().SetWorldPosition(Point3(Finger));
        FirstSlides(Finger, {80, 0});
        Frames(20);
        EXPECT_EQ(SecondComes(second), SecondWaits);
        Up(1);
        Up(2);
        Frames(60);
        piece.Owner().DestroyNow();
    }
}

TEST_F(TwoTouches, BesideOneThatHasBegunToDragAndGoesOnTheSecondIsAHand)
{
    Dragged& piece = NewPiece(Finger);
    const Point hand = Finger + Point{-400, 150}; // the hand lies above the finger, as with some left-handed children
    NewPiece(hand);
    Down(Finger, 1);
    Move(Finger + Point{30, 0}, 1);
    Move(Finger + Point{60, 0}, 1);
    Input::InjectDown(hand, 2);
    for (float way = 70; way <= 300; way += 10) {
        Input::InjectMove(hand + Point{2 * way - 140, 0}, 2);
        Move(Finger + Point{way, 0}, 1);
    }
    EXPECT_GT(piece.Owner().WorldPosition()._x, Finger._x + 290);
    Up(1);
    Up(2);
}

TEST_F(TwoTouches, AndIsAHandOnceTheFirstHasGoneACentimetre)
{
    NewPiece(Finger);
    FirstSlides(Finger, {300, 0});
    Frames(60);
    EXPECT_EQ(SecondComes(Nothing + Point{0, 600}), SecondIsHand);
}

TEST_F(TwoTouches, OneThatHasLainOnNothingGivesWay)
{
    Down(Nothing, 1);
    Frames(60);
    EXPECT_EQ(SecondComes(Nothing - Point{0, 600}), FirstGivesWay);
}

TEST_F(TwoTouches, OfTwoThatTapTogetherTheSecondWaits)
{
    Down(Hand, 1);
    EXPECT_EQ(SecondComes(Finger), SecondWaits);
}

TEST_F(TwoTouches, OneThatHasFoundLessOrAsMuchBelowGivesWay)
{
    for (const Point first : {Nothing, Hand}) {
        Down(first, 1);
        Frames(10);
        EXPECT_EQ(SecondComes(Finger), FirstGivesWay);
        Up(1);
        Up(2);
        Frames(60);
    }
}

TEST_F(TwoTouches, BesideOneThatHasFoundMoreOrAsMuchAboveTheSecondWaits)
{
    const std::pair<Point, Point> cases[] = {{Finger, Nothing}, {Finger, Hand}, {Nothing, Nothing - Point{0, 600}}};
    for (const auto& [first, second] : cases) {
        Down(first, 1);
        Frames(10);
        EXPECT_EQ(SecondComes(second), SecondWaits);
        Up(1);
        Up(2);
        Frames(60);
    }
}

// ---- whatever a hand does ----

namespace {
struct AnyHand : WholeHand {
    Dragged& _piece = NewPiece({300, 300});
    Held& _held = Element("Held", {900, 1100, 300, 300}).Add<Held>();
    Button& _pedal = Element("Pedal", {1700, 200, 200, 200}).Add<Button>();
    ScrollView& _list = Element("List", {1500, 800, 400, 600}).Add<ScrollView>();
    bool _drives = false;

    AnyHand()
    {
        _list._content = &Element("Content", {1500, 0, 400, 1400}, &_list.Owner());
        _pedal._pressed.Add(&_pedal, [this] { _drives = true; });
        _pedal._released.Add(&_pedal, [this] { _drives = false; });
    }

    /// Acts as if a game began or ended, the scene changed, or the app went to the background.
    static void Interrupt()
    {
        Input::AllowSeveralTouches(Random::Chance(0.5f));
        Input::SetUiOn(Random::Chance(0.5f));
        if (Random::Chance(0.3f))
            Pointers::CancelAll();
    }

    /// Two to four touches come, slide, go, or are lost, anywhere. Returns those that still lie there.
    static std::vector<int> Fumble(int touches)
    {
        std::map<int, Point> down;
        const auto anywhere = [] { return Point{Random::Number(0, 2048), Random::Number(0, 1536)}; };
        for (int steps = Random::Whole(3, 25); steps > 0; --steps) {
            const int touch = Random::Whole(1, touches + 1);
            const auto known = down.find(touch);
            if (known == down.end())
                Input::InjectDown(down[touch] = anywhere(), touch);
            else if (Random::Chance(0.6f))
                Input::InjectMove(known->second = Towards(known->second, anywhere(), Random::Number(0, 90)), touch);
            else {
                Random::Chance(0.1f) ? Input::InjectCancel(touch) : Input::InjectUp(touch);
                down.erase(known);
            }
            Frames(Random::Chance(0.2f) ? Random::Whole(10, 90) : Random::Whole(0, 5));
            if (Random::Chance(0.05f))
                Interrupt();
        }
        Input::AllowSeveralTouches(false);
        Input::SetUiOn(true);
        std::vector<int> lying;
        for (const auto& [touch, place] : down)
            lying.push_back(touch);
        return lying;
    }
    void ExpectOneTap(const std::string& what)
    {
        _taps = 0;
        _piece.Owner().SetWorldPosition({300, 300, 0}); // it may lie on the card
        _held.Owner().SetWorldPosition({1050, 1250, 0});
        Down(Finger, 9);
        Frames(6);
        Up(9);
        Frames(60);
        EXPECT_EQ(_taps, 1) << what;
    }
};
}

TEST_F(AnyHand, PressesAPedalUntilItsLastFingerIsLifted)
{
    constexpr Point Pedal{1800, 300};
    Input::AllowSeveralTouches(true);
    Down(Pedal, 1);
    Down(Pedal + Point{60, 0}, 2);
    for (const int touch : {1, 2}) {
        EXPECT_TRUE(_drives && _pedal.IsPressed());
        Up(touch);
    }
    EXPECT_FALSE(_drives || _pedal.IsPressed());
}

TEST_F(AnyHand, LeavesNothingPressedAndNoTapUnheard)
{
    for (int seed = 1; seed <= 2000 && !HasFailure(); ++seed) {
        const std::string what = fmt::format("seed {}", seed);
        Random::Seed(seed);
        const std::vector<int> lying = Fumble(Random::Whole(2, 5));
        Frames(150);
        // If a touch doesn't give way, something depends on it, such as a drag. Then a tap beside it may rightly be
        // ignored.
        if (seed % 2 && std::ranges::all_of(Fingers::All(), &Finger::GivesWay))
            ExpectOneTap(what + ", while some lie there");
        _taps = _handsTaps = 0;
        for (const int touch : lying)
            Up(touch);
        Frames(60);
        EXPECT_LE(_taps + _handsTaps, 1) << what << ": a hand taps";
        EXPECT_TRUE(Input::Touches().empty() && !Input::Pointer()._isDown) << what;
        EXPECT_FALSE(_card.IsPressed() || _below.IsPressed() || _pedal.IsPressed()) << what;
        EXPECT_FALSE(_drives) << what;
        EXPECT_EQ(_piece._begins, _piece._ends) << what;
        EXPECT_EQ(_held._downs, _held._ups) << what;
        ExpectOneTap(what);
    }
}

}
