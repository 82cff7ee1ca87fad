#include "content/dragging/drag_drop_activity_view.h"
#include "content/dragging/drag_handler.h"
#include "content/dragging/t_drag.h"
#include "content/dragging/t_drop.h"
#include "engine/scene/app.h"
#include "engine/scene/screen.h"
#include "engine/ui/button.h"
#include "engine/ui/groups.h"
#include "engine/ui/touching.h"

namespace {

class Dragging : public Touching {
protected:
    Object& _shelf = Element("Shelf", {100, 100, 1000, 200});
    Object& _slot = Element("Slot", {300, 900, 300, 300});
    Object& _zone = Element("Zone", {0, 0, 2048, 1536});
    Object& _card = Element("Card", {200, 50, 100, 100}, &_shelf);

    Dragging() { _zone.Get<Image>()->_takesTouches = false; }

    static constexpr Point OnSlot{450, 1050};
    Point Place(const Object& object) const { return {object.WorldPosition()._x, object.WorldPosition()._y}; }
    void Take(const Object& object) const
    {
        Down(Place(object));
        Move(Place(object) + Point{60, 0});
    }
    void Drag(const Object& object, Point to) const
    {
        Take(object);
        Move(to);
        Up();
        Frames();
    }
};

bool Near(Point a, Point b) { return Length(a - b) < 0.01f; }

}

TEST_F(Dragging, FiveWaysToFollowTheFinger)
{
    const Point start = Place(_card);
    const struct {
        DragType _type;
        Point _onTheWay, _after;
    } cases[] = {
        {DragType::FREE, OnSlot, start},
        {DragType::HORIZONTAL, {OnSlot._x, start._y}, start},
        {DragType::VERTICAL, {start._x, OnSlot._y}, start},
        {DragType::VERTICAL_FLOAT, {start._x, OnSlot._y}, {start._x, OnSlot._y}},
        {DragType::HORIZONTAL_VERTICAL_FLOAT, OnSlot, OnSlot},
    };
    auto& handler = _card.Add<DragHandler>();
    handler.Init(3, &_zone);
    int outside = 0;
    handler.OnOutOfScreen.Add(nullptr, [&](DragHandler&) { ++outside; });
    for (const auto& [type, onTheWay, after] : cases) {
        handler._dragType = type;
        Take(_card);
        Move(OnSlot);
        EXPECT_TRUE(Near(Place(_card), onTheWay)) << int(type);
        EXPECT_EQ(_card.Parent(), &_zone);
        Up();
        Frames(20);
        EXPECT_TRUE(Near(Place(_card), after)) << int(type);
    }
    EXPECT_EQ(outside, 3) << "nobody wants to know of drops: they lead back";
    Drag(_card, start); // a card that floats where it was dropped can be taken again
    EXPECT_TRUE(Near(Place(_card), start));
}

TEST_F(Dragging, ACopyKeepsThePlace)
{
    Object& other = Element("Other", {400, 50, 100, 100}, &_shelf);
    auto& handler = _card.Add<DragHandler>();
    handler.Init(0, &_zone);
    handler._makeClone = true;
    handler._cloneSizeRatio = 0.75f;
    std::string over;
    handler.OnDragEnd.Add(nullptr, [&](DragHandler& card, Object& slot) {
        over = slot.NameText();
        card.ResetPosition();
    });
    const Point start = Place(_card);
    Take(_card);
    ASSERT_EQ(_shelf.ChildCount(), 2u);
    EXPECT_EQ(_shelf.Child(0).NameText(), "Card");
    EXPECT_TRUE(Near(Place(_shelf.Child(0)), start));
    EXPECT_FLOAT_EQ(_card.Scale()._x, 0.75f);
    Move(OnSlot);
    Up();
    Frames();
    EXPECT_EQ(over, "Slot");
    ASSERT_EQ(_shelf.ChildCount(), 2u) << "the copy is gone";
    EXPECT_EQ(&_shelf.Child(0), &_card);
    EXPECT_EQ(&_shelf.Child(1), &other);
    EXPECT_FLOAT_EQ(_card.Scale()._x, 1);
    EXPECT_TRUE(Near(Place(_card), start));
}

TEST_F(Dragging, LeavingTheAppPutsThingsBack)
{
    const Point start = Place(_card);
    _card.Add<DragHandler>().Init(0, &_zone);
    Take(_card);
    App::SetPaused(true);
    App::SetPaused(false);
    EXPECT_TRUE(Near(Place(_card), start));
    Move(OnSlot);
    Up();
    EXPECT_TRUE(Near(Place(_card), start)) << "that finger holds nothing any more";
}

TEST_F(Dragging, AnActivityMayGoInTheMiddleOfADrag)
{
    _shelf.SetParent(&_zone, Keep::World);
    _card.Add<DragHandler>().Init(3, &_zone);
    Take(_card);
    const int errors = ErrorCount();
    _zone.Destroy();
    Up();
    EXPECT_EQ(ErrorCount(), errors);
}

TEST_F(Dragging, CopiesAreDroppedWhereTheirNumberFits)
{
    std::string told;
    _slot.Add<TDrop>().Populate(3, [&](bool fits, TDrag& card, TDrop&) {
        told += fits ? "yes " : "no ";
        if (!fits)
            card.GlideBack();
    });
    auto& drag = _card.Add<TDrag>();
    const Point start = Place(_card);
    for (const int id : {3, 4, TDrag::FitsEverywhere}) {
        drag.Populate(id, &_zone, false);
        Take(_card);
        ASSERT_TRUE(drag.clone);
        EXPECT_FLOAT_EQ(drag.clone->Scale()._x, 0.7f);
        Move(OnSlot);
        EXPECT_TRUE(Near(Place(*drag.clone), OnSlot));
        Up();
        Frames();
        EXPECT_EQ(_zone.ChildCount(), id == 4 ? 1u : 0u) << "sent back, it is on its way";
        Frames(20);
        EXPECT_EQ(_zone.ChildCount(), 0u);
        EXPECT_TRUE(Near(Place(_card), start));
    }
    EXPECT_EQ(told, "yes no yes ");
}

TEST_F(Dragging, ACardDroppedOutsideAllPlacesGlidesBack)
{
    Element("Other", {400, 50, 100, 100}, &_shelf);
    auto& drag = _card.Add<TDrag>();
    const Point start = Place(_card), nowhere{1500, 1200};
    drag.Populate(1, &_zone, true);
    Drag(_card, nowhere);
    EXPECT_EQ(_card.Parent(), &_shelf);
    EXPECT_EQ(_card.Index(), 0);
    EXPECT_FALSE(Near(Place(_card), start));
    Drag(_card, nowhere); // taken again on its way
    Frames(20);
    EXPECT_TRUE(Near(Place(_card), start));

    drag.Populate(1, &_zone, false);
    Drag(_card, nowhere);
    EXPECT_EQ(_zone.ChildCount(), 1u);
    Frames(20);
    EXPECT_EQ(_zone.ChildCount(), 0u);
}

TEST_F(Dragging, ALoneFingerThatComesDownBesideACardTakesIt)
{
    Object& other = Element("Other", {380, 50, 100, 100}, &_shelf);
    const auto isTakenFrom = [this](Object& card, Point from) {
        const Point start = Place(card);
        Down(from);
        Move({1500, 1200});
        const bool isTaken = !Near(Place(card), start);
        Up();
        Frames(20);
        return isTaken;
    };
    _card.Add<DragHandler>();
    other.Add<DragHandler>();
    const Point card = Place(_card), next = Place(other);
    EXPECT_TRUE(isTakenFrom(_card, card - Point{0, 90}));
    EXPECT_FALSE(isTakenFrom(_card, card - Point{0, 130}));
    EXPECT_FALSE(isTakenFrom(_card, Lerp(card, next, 0.5f)) || isTakenFrom(other, Lerp(card, next, 0.5f)));
    Input::SetUiOn(false);
    EXPECT_FALSE(isTakenFrom(_card, card - Point{0, 90}));
    Input::SetUiOn(true);
    Element("Button", {card._x - 50, card._y + 60, 100, 100}).Add<Button>();
    EXPECT_FALSE(isTakenFrom(_card, card + Point{0, 80}));
}

TEST_F(Dragging, AHandBesideACardLeavesTheDragToTheFingerOnAnother)
{
    Object& other = Element("Other", {700, 300, 100, 100}, &_shelf);
    _card.Add<DragHandler>();
    other.Add<DragHandler>();
    const Point card = Place(_card), hand = Place(other) + Point{0, 90};
    Down(hand, 2);
    Frames(12);
    Down(card, 1);
    for (float way = 0; way <= 300; way += 20) {
        Input::InjectMove(hand + Point{0, way}, 2);
        Move(card + Point{0, way}, 1);
    }
    EXPECT_TRUE(Near(Place(_card), card + Point{0, 300}));
    Up(1);
    Up(2);
}

/// Tests both DragHandler and TDrag.
TEST_F(Dragging, ACardDroppedBesideAPlaceGoesThereIfNothingElseCanBeMeant)
{
    Object &other = Element("Other", {800, 900, 300, 300}), &full = Element("Full", {1400, 900, 300, 300});
    Object& waiting = Element("Waiting", {300, 700, 300, 100}); // below the slot
    Object& close = Element("Close", {300, 340, 100, 100});     // near the card's home
    Object& behind = Element("Behind", {150, 1400, 100, 100});
    full.Get<Image>()->_takesTouches = false;
    _slot.SetScale(1.003f); // puts its edges between whole numbers, which must work as well
    std::string got;
    for (Object* place : {&_slot, &other, &full, &close, &behind}) {
        place->SetTag("DropTarget");
        place->Add<TDrop>().Populate(1, [&](bool, TDrag& card, TDrop& over) {
            got = over.Owner().NameText();
            card.GlideBack();
        });
    }
    const struct {
        const char* _where;
        std::vector<Point> _way;
        const char *_onTablet, *_onPhone;
    } drops[] = {
        {"above it", {{450, 1250}}, "Slot", "Slot"},
        {"farther above it", {{450, 1300}}, "", "Slot"},
        {"far above it", {{450, 1400}}, "", ""},
        {"beside it, towards another", {{640, 1050}}, "Slot", "Slot"},
        {"between two", {{700, 1050}}, "", ""},
        {"above a full one", {{1550, 1250}}, "", ""},
        {"between it and a card that waits", {{450, 860}}, "", ""},
        {"near where it lay", {{350, 315}}, "", ""},
        {"on the way back", {{450, 1500}, {450, 1250}}, "", ""},
        {"beside it, on the way to one behind it", {{270, 1000}}, "", ""},
    };
    const auto tryAll = [&] {
        for (const bool isPhone : {false, true})
            for (const auto& [where, way, onTablet, onPhone] : drops) {
                Screen::SetMillimetres(isPhone ? 68 : 136);
                got.clear();
                Take(_card);
                for (const Point point : way)
                    Move(point);
                Up();
                Frames(20);
                EXPECT_EQ(got, isPhone ? onPhone : onTablet) << where;
            }
        Screen::SetMillimetres(0);
    };
    waiting.Add<TDrag>();
    auto& drag = _card.Add<TDrag>();
    for (const bool itself : {false, true}) {
        drag.Populate(1, &_zone, itself);
        tryAll();
    }
    behind.Get<Image>()->_takesTouches = false;
    Take(_card);
    Move({270, 1000});
    Up();
    Frames(20);
    EXPECT_EQ(got, "Slot") << "the one behind it is full";
    behind.Get<Image>()->_takesTouches = true;
    drag.SwitchOn(false);

    waiting.Add<DragHandler>();
    auto& handler = _card.Add<DragHandler>();
    handler.Init(1, &_zone);
    handler.OnDragEnd.Add(nullptr, [&](DragHandler& card, Object& over) {
        got = over.NameText();
        card.GlideBack();
    });
    tryAll();
}

TEST_F(Dragging, OneThingAtATimeAndNeverNone)
{
    Input::AllowSeveralTouches(true);
    Object& other = Element("Other", {700, 50, 100, 100}, &_shelf);
    auto &first = _card.Add<TDrag>(), &second = other.Add<TDrag>();
    first.Populate(1, &_zone, true);
    second.Populate(2, &_zone, true);

    Take(_card);
    Down(Place(other), 2);
    Move(OnSlot, 2);
    EXPECT_FALSE(second.IsBeingDragged());
    Up(2);

    const struct {
        const char* _how;
        std::function<void()> _lose;
    } losses[] = {{"hidden", [&] { _card.Hide(); }},
                  {"switched off", [&] { first.SwitchOn(false); }},
                  {"destroyed", [&] { _card.DestroyNow(); }}};
    for (const auto& [how, lose] : losses) {
        lose();
        Up();
        Frames();
        Take(other);
        EXPECT_TRUE(second.IsBeingDragged()) << how;
        Up();
        Frames();
        if (how == std::string("destroyed"))
            break;
        first.SwitchOn(true);
        _card.Show();
        Take(_card);
        EXPECT_TRUE(first.IsBeingDragged()) << how;
    }
    Input::AllowSeveralTouches(false);
}

TEST_F(Dragging, TheButtonToHandInJumpsWhenItComes)
{
    DragDropActivityView view;
    view._optionsContainer = &_shelf;
    view._dropOptionsContainer = &_slot;
    view._submitButton = &_card.Add<Button>();
    view._disableButton = &_zone;
    _shelf.Add<Row>();
    view.EnableLayouts(false);
    EXPECT_FALSE(_shelf.Get<Row>()->IsOn());

    view.ToggleSubmitButton(false);
    EXPECT_TRUE(_zone.IsOn() && !_card.IsOn());
    for (const bool jumps : {true, false}) {
        view.ToggleSubmitButton(true);
        Frames(10);
        EXPECT_EQ(_card.Scale()._x != 1, jumps);
        Frames(150);
    }
    EXPECT_FALSE(_zone.IsOn());
}
