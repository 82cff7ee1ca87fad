#include "engine/scene/data.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/random.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/pointer.h"
#include "engine/ui/touching.h"

namespace engine {

namespace {

std::vector<std::string> heard;

std::string NameOfThe(const Ref<Object>& object) { return object ? std::string(object->NameText()) : "nothing"; }

/// Writes down everything that it hears.
class Listener : public Component, public HearsDown, public HearsUp, public HearsEnter, public HearsLeave {
public:
    void HearDown(const PointerEvent& event) override { Note("down", event); }
    void HearUp(const PointerEvent& event) override { Note(event._cancelled ? "up, cancelled" : "up", event); }
    void HearEnter(const PointerEvent& event) override { Note("enter", event); }
    void HearLeave(const PointerEvent& event) override { Note("leave", event); }

protected:
    void Note(std::string_view what, const PointerEvent&)
    {
        heard.push_back(std::string(Owner().NameText()) + " " + std::string(what));
    }
    DESCRIBE(Listener, Component)
};
class Spark final : public Listener {
    DESCRIBE(Spark, Listener)
};
COMPONENT(Spark);

class Card final : public Listener, public HearsDrag, public HearsClick {
public:
    void HearClick(const PointerEvent& event) override { Note("click", event); }
    void HearDragBegin(const PointerEvent& event) override { Note("drag begin", event); }
    void HearDrag(const PointerEvent& event) override
    {
        Owner().SetWorldPosition({event._position._x, event._position._y, 0});
    }
    void HearDragEnd(const PointerEvent& event) override { Note("drag end over " + NameOfThe(event._over), event); }
    DESCRIBE(Card, Listener)
};
COMPONENT(Card);

class Slot final : public Component, public HearsDrop {
public:
    void HearDrop(const PointerEvent& event) override
    {
        heard.push_back(std::string(Owner().NameText()) + " gets " + NameOfThe(event._dragged));
    }
    DESCRIBE(Slot, Component)
};
COMPONENT(Slot);

int openPresses = 0, openDrags = 0, openEnters = 0, wrongEnds = 0;

/// Counts beginnings and ends, and does something rash now and then.
class Rascal final : public Component,
                     public HearsDown,
                     public HearsUp,
                     public HearsEnter,
                     public HearsLeave,
                     public HearsDrag,
                     public HearsDrop,
                     public HearsClick {
public:
    void HearDown(const PointerEvent&) override { Begin(_pressed, openPresses); }
    void HearUp(const PointerEvent&) override { End(_pressed, openPresses); }
    void HearEnter(const PointerEvent&) override { Begin(_entered, openEnters); }
    void HearLeave(const PointerEvent&) override { End(_entered, openEnters); }
    void HearDragBegin(const PointerEvent&) override { Begin(_dragged, openDrags); }
    void HearDrag(const PointerEvent& event) override { Owner().SetWorldPosition(Point3(event._position)); }
    void HearDragEnd(const PointerEvent&) override { End(_dragged, openDrags); }
    void HearDrop(const PointerEvent&) override { Act(); }
    void HearClick(const PointerEvent&) override { Act(); }

    void Act()
    {
        switch (Random::Whole(0, 12)) {
        case 0: return Owner().Destroy();
        case 1: return Owner().Hide();
        case 2: return SwitchOn(false);
        case 3: return Owner().MoveLast();
        case 4: return Owner().Parent()->Hide();
        case 5: return Input::SetUiOn(false);
        case 6: return Pointers::CancelAll();
        default: return;
        }
    }

private:
    void Begin(int& mine, int& all)
    {
        ++mine, ++all;
        Act();
    }
    void End(int& mine, int& all)
    {
        wrongEnds += --mine < 0;
        --all;
        Act();
    }
    int _pressed = 0, _dragged = 0, _entered = 0;
    DESCRIBE(Rascal, Component)
};
COMPONENT(Rascal);

struct PointerEvents : Touching {
    PointerEvents() { heard.clear(); }
    template <class T>
    Object& With(Name name, const Rectangle& at)
    {
        Object& object = Element(name, at);
        object.Add<T>();
        return object;
    }
    static std::vector<std::string> Heard() { return std::exchange(heard, {}); }
    using Log = std::vector<std::string>;
};

}

TEST_F(PointerEvents, ACardIsDraggedOverTwoSlots)
{
    With<Slot>("First", {500, 100, 200, 200});
    With<Slot>("Second", {800, 100, 200, 200});
    With<Card>("Card", {100, 100, 200, 200});
    Down({200, 200});
    EXPECT_EQ(Heard(), (Log{"Card enter", "Card down"}));
    Move({215, 200}); // a wobble is no drag
    EXPECT_EQ(Heard(), Log{});
    for (float x = 300; x <= 900; x += 50)
        Move({x, 200});
    Up();
    EXPECT_EQ(Heard(),
              (Log{"Card drag begin", "Card leave", "Second gets Card", "Card drag end over Second", "Card up"}));
    Frames(3);
    EXPECT_EQ(Heard(), Log{});
}

TEST_F(PointerEvents, TheEndOfADragAlwaysComesOnce)
{
    const struct {
        const char* _what;
        void (*_do)(Object& card);
    } cases[] = {{"hidden", [](Object& card) { card.Hide(); }},
                 {"destroyed", [](Object& card) { card.Destroy(); }},
                 {"parent hidden", [](Object& card) { card.Parent()->Hide(); }},
                 {"switched off", [](Object& card) { card.Get<Card>()->SwitchOn(false); }},
                 {"paused", [](Object&) { Pointers::CancelAll(); }},
                 {"finger lost", [](Object&) { Input::InjectCancel(); }}};
    for (const auto& [what, act] : cases) {
        Object& layer = Element("Layer", {0, 0, 2000, 1500});
        Object& card = With<Card>("Card", {100, 100, 200, 200});
        card.SetParent(&layer, Keep::World);
        Down({200, 200});
        Move({400, 200});
        Heard();
        act(card);
        Frames(2);
        EXPECT_EQ(Heard(), (Log{"Card drag end over nothing", "Card up, cancelled"})) << what;
        Up();
        Frames(2);
        EXPECT_EQ(Heard(), Log{}) << what;
        layer.DestroyNow();
    }
}

TEST_F(PointerEvents, ADragGoesOnUnderAnotherParent)
{
    Object& layer = Element("Layer", {0, 0, 2000, 1500});
    Object& card = With<Card>("Card", {100, 100, 200, 200});
    Down({200, 200});
    Move({400, 200});
    card.SetParent(&layer, Keep::World);
    Move({600, 200});
    Heard();
    Up();
    EXPECT_EQ(Heard(), (Log{"Card drag end over Layer", "Card up"}));
}

TEST_F(PointerEvents, AFingerSlidesOverDots)
{
    Log wanted;
    for (int i = 0; i < 5; ++i) {
        const std::string name = "Dot" + std::to_string(i);
        With<Spark>(std::string_view(name), {300.0f + 200 * float(i), 100, 100, 100});
        wanted.insert(wanted.end(), {name + " enter", name + " leave"});
    }
    Down({200, 150});
    for (float x = 200; x < 1400; x += 40)
        Move({x, 150});
    Up();
    EXPECT_EQ(Heard(), wanted);
}

TEST_F(PointerEvents, APressOnTheUiIsKnownUntilItsLastFrame)
{
    Object& popup = Element("Popup", {100, 100, 800, 800});
    Object& close = Element("Close", {400, 400, 200, 200}, &popup);
    close.SetWorldPosition({500, 500, 0});
    int closed = 0;
    Button& button = close.Add<Button>();
    button._click.Add(&button, [&] {
        ++closed;
        popup.Destroy();
    });
    Down({500, 500});
    EXPECT_TRUE(Input::IsOverUi());
    EXPECT_TRUE(Input::Pointer()._wentDown);
    Up();
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(Input::Pointer()._wentUp);
    EXPECT_TRUE(Input::IsOverUi()) << "or the game below would see a tap";
    Frames(60);
    Down({500, 500});
    EXPECT_FALSE(Input::IsOverUi());
    Up();
}

TEST_F(PointerEvents, AFurtherFingerNeverCountsUntilItIsLifted)
{
    With<Card>("Card", {0, 0, 200, 200});
    With<Card>("Other", {800, 800, 200, 200});
    Down({100, 100}, 1);
    Down({900, 900}, 2);
    EXPECT_EQ(Input::Touches().size(), 1u);
    Up(1);
    Frames(60);
    EXPECT_TRUE(Input::Touches().empty());
    Up(2);
    EXPECT_EQ(Heard(), (Log{"Card enter", "Card down", "Card up", "Card click", "Card leave"}));
    Frames(10); // more than 0.1 s: a touch that comes back sooner still counts as the old touch
    Down({900, 900}, 2);
    EXPECT_EQ(Heard(), (Log{"Other enter", "Other down"}));
    Up(2);
    Input::AllowSeveralTouches(true);
    Down({100, 100}, 1);
    Down({900, 900}, 2);
    EXPECT_EQ(Input::Touches().size(), 2u);
}

TEST_F(PointerEvents, OneFingerCountsAgainAfterAGameThatBeganBesideAnothersArrows)
{
    Pack("Arrow", R"({ "SeveralTouches": {} })");
    Object& arrow = Copy(*Packed("Arrow"), nullptr);
    EXPECT_TRUE(Input::AllowsSeveralTouches());
    GameSettings before;
    before.Note();
    arrow.Destroy();
    Frames(1);
    Input::AllowSeveralTouches(true);
    before.Restore();
    EXPECT_FALSE(Input::AllowsSeveralTouches());
}

TEST_F(PointerEvents, AThumbPressesInTheFrameInWhichTheOtherIsLifted)
{
    With<Card>("Card", {0, 0, 200, 200});
    With<Card>("Other", {800, 800, 200, 200});
    Input::AllowSeveralTouches(true);
    Down({100, 100}, 1);
    Heard();
    Input::InjectUp(1);
    Input::InjectDown({900, 900}, 2);
    Frames(1);
    EXPECT_EQ(Heard(), (Log{"Card up", "Card click", "Card leave", "Other enter", "Other down"}));
}

TEST_F(PointerEvents, AThumbAtTheEdgeGivesWay)
{
    With<Card>("Card", {800, 800, 200, 200});
    Down({10, 700}, 1);
    Frames(40);
    Down({900, 900}, 2);
    Frames();
    Up(2);
    EXPECT_EQ(Heard(), (Log{"Card enter", "Card down", "Card up", "Card click", "Card leave"}));
    Up(1);
    Frames();
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(PointerEvents, AQuickTapIsSeenDownAndUp)
{
    Input::InjectDown({100, 100});
    Input::InjectUp();
    Frames();
    EXPECT_TRUE(Input::Pointer()._wentDown && Input::Pointer()._isDown && !Input::Pointer()._wentUp);
    Frames();
    EXPECT_TRUE(Input::Pointer()._wentUp && !Input::Pointer()._isDown);
    Frames();
    EXPECT_TRUE(!Input::Pointer()._wentUp && Input::Pointer()._position == (Point{100, 100}));
}

TEST_F(PointerEvents, EveryPlaceOfAQuickFingerIsKnown)
{
    Down({100, 100});
    for (float x = 200; x <= 500; x += 100)
        Input::InjectMove({x, 100});
    Frames();
    EXPECT_EQ(FingerWay(), (std::vector<Point>{{200, 100}, {300, 100}, {400, 100}, {500, 100}}));
    Frames();
    EXPECT_EQ(FingerWay(), (std::vector<Point>{{500, 100}}));
}

// ---- a child who taps twice ----

namespace {
struct ClumsyTaps : Touching {
    Button& NewButton(Name name, const Rectangle& at, Action onClick)
    {
        Button& button = Element(name, at).Add<Button>();
        button._click.Add(&button, std::move(onClick));
        return button;
    }
    static void Tap(Point at)
    {
        Down(at);
        Frames(4);
        Up();
    }
    static void Taps(Point at, int count, float apart)
    {
        for (; count > 0; --count) {
            Tap(at);
            Frames(int(apart * 60) - 6);
        }
    }
    const Point _middle{600, 600};
    const Rectangle _area{500, 500, 200, 200};
    int _clicks = 0;
};
}

TEST_F(ClumsyTaps, AButtonThatATapBringsDoesntHearTheNextTap)
{
    const struct {
        const char* _what;
        void (*_bring)(ClumsyTaps& test);
    } cases[] = {
        {"new", [](ClumsyTaps& test) { test.NewButton("Next", test._area, [&test] { ++test._clicks; }); }},
        {"from below", [](ClumsyTaps& test) { test._canvas.Find("Below")->Show(); }},
        {"from outside", [](ClumsyTaps& test) { test._canvas.Find("Outside")->SetWorldPosition({600, 600, 0}); }}};
    for (const auto& [what, bring] : cases)
        for (const float apart : {0.15f, 0.25f, 0.45f}) {
            _clicks = 0;
            Button& below = NewButton("Below", _area, [this] { ++_clicks; });
            Button& outside = NewButton("Outside", {3000, 500, 200, 200}, [this] { ++_clicks; });
            Button& first = NewButton("First", _area, {});
            first._click.Add(&first, [&, bring = bring] {
                first.Owner().Hide();
                bring(*this);
            });
            below.Owner().SetShown(std::string_view(what) == "from below");
            Taps(_middle, 3, apart);
            EXPECT_EQ(_clicks, 0) << what << ", " << apart;
            Frames(60);
            Tap(_middle);
            EXPECT_EQ(_clicks, 1) << what << ", " << apart;
            Frames(60);
            for (Object* object : {&below.Owner(), &outside.Owner(), &first.Owner()})
                object->DestroyNow();
            if (Object* next = _canvas.Find("Next"))
                next->DestroyNow();
        }
}

TEST_F(ClumsyTaps, QuickTapsHitWhatWasThere)
{
    NewButton("Drum", _area, [this] { ++_clicks; });
    Taps(_middle, 10, 0.15f);
    EXPECT_EQ(_clicks, 10);
    Object& balloon = NewButton("Balloon", {900, 500, 200, 200}, [this] { ++_clicks; }).Owner();
    Tap(_middle);
    _canvas.Find("Drum")->Hide();
    balloon.SetWorldPosition({600, 600, 0}); // it has flown there
    Tap(_middle);
    EXPECT_EQ(_clicks, 12);
}

/// When a button in a row disappears, the other buttons move together. So another button may come to lie under the
/// finger.
TEST_F(ClumsyTaps, QuickTapsDontHitABuyButtonThatHasMovedThere)
{
    Button& back = NewButton("Back", _area, [] {});
    Button& menu = NewButton("Menu", {250, 500, 200, 200}, [this] { ++_clicks; });
    menu._onceInHalfASecond = true;
    back._click.Add(&back, [&] {
        back.Owner().Hide();
        menu.Owner().SetWorldPosition(Point3(_middle));
    });
    Taps(_middle, 3, 0.25f);
    EXPECT_EQ(_clicks, 0);
    Frames(60);
    Tap(_middle);
    EXPECT_EQ(_clicks, 1);
}

TEST_F(ClumsyTaps, ThreeTapsBuyOnce)
{
    Button& buy = NewButton("Buy", _area, [this] { ++_clicks; });
    buy._onceInHalfASecond = true;
    Element("Picture", {0, 0, 200, 200}, &buy.Owner()).Add<Button>().SwitchOn(false);
    buy.Owner().Child(0).SetWorldPosition(Point3(_middle));
    for (const float apart : {0.15f, 0.25f, 0.45f}) {
        _clicks = 0;
        Taps(_middle, 3, apart);
        EXPECT_EQ(_clicks, 1) << apart;
        Frames(60);
    }
    Taps(_middle, 20, 0.25f); // a child who never pauses is heard all the same
    EXPECT_GE(_clicks, 5);
    Frames(60);
    _clicks = 0;
    // Taps a little more than half a second apart all count, as when a child turns pages quickly.
    for (int page = 0; page < 6; ++page) {
        Down(_middle);
        Frames(8);
        Up();
        Frames(25);
    }
    EXPECT_EQ(_clicks, 6);
}

TEST_F(ClumsyTaps, ASecondTapOnAPopupThatHasGoneIsntForTheGame)
{
    Button& play = NewButton("Play", _area, [] {});
    play._click.Add(&play, [&play] { play.Owner().Hide(); });
    Tap(_middle);
    Frames(6);
    Down(_middle);
    EXPECT_FALSE(Input::Pointer()._wentDown);
    Up();
    Frames(60);
    Down(_middle);
    EXPECT_TRUE(Input::Pointer()._wentDown && !Input::IsOverUi());
}

/// A tap may bring up something new under the finger, such as a pedal, a card or the game itself. If the next touch
/// stays down there, the child means to touch the new thing.
TEST_F(ClumsyTaps, AFingerThatStaysCountsOnceTheHalfSecondIsOver)
{
    Button& play = NewButton("Play", _area, [] {});
    play._click.Add(&play, [&play] { play.Owner().Hide(); });
    Button& pedal = NewButton("Pedal", _area, [this] { ++_clicks; });
    for (const bool isPedal : {true, false}) {
        const int framesBetween = isPedal ? 2 : 12;
        play.Owner().Show();
        pedal.Owner().Hide();
        Tap(_middle);
        pedal.Owner().SetShown(isPedal);
        Frames(framesBetween);
        Down(_middle);
        Frames(24 - framesBetween);
        EXPECT_FALSE(pedal.IsPressed() || Input::Pointer()._isDown);
        int begins = 0;
        for (int frame = 0; frame < 10; ++frame) {
            Frames();
            begins += Input::Pointer()._wentDown && Input::IsOverUi() == isPedal;
        }
        EXPECT_EQ(begins, 1);
        EXPECT_TRUE(Input::Pointer()._isDown);
        EXPECT_EQ(pedal.IsPressed(), isPedal);
        Up();
        Frames(60);
    }
    EXPECT_EQ(_clicks, 1);
}

TEST_F(ClumsyTaps, TheOtherFingersOfASecondTapDontCountEither)
{
    Button& play = NewButton("Play", _area, [] {});
    play._click.Add(&play, [&play] { play.Owner().Hide(); });
    NewButton("Buy", {1200, 500, 200, 200}, [this] { ++_clicks; });
    Tap(_middle);
    NewButton("Next", _area, [this] { ++_clicks; });
    Down(_middle, 1);
    Down({1300, 600}, 2);
    Up(1);
    Up(2);
    Frames(2);
    EXPECT_EQ(_clicks, 0);
}

TEST_F(ClumsyTaps, InAGameTheOtherThumbIsHeardAtOnceAndASecondTapStillIsnt)
{
    Input::AllowSeveralTouches(true);
    Button& play = NewButton("Play", _area, [] {});
    Button& next = NewButton("Next", _area, [this] { ++_clicks; });
    int jumps = 0;
    NewButton("Jump", {1200, 500, 200, 200}, [&] { ++jumps; });
    play._click.Add(&play, [&] {
        play.Owner().Hide();
        next.Owner().Show();
    });
    next.Owner().Hide();
    Down(_middle, 1);
    Frames(4);
    Input::InjectUp(1); // in a single frame of a slow tablet
    Input::InjectDown(_middle, 2);
    Frames(2);
    Down({1300, 600}, 3);
    Frames(4);
    Up(3);
    Up(2);
    Frames(2);
    EXPECT_EQ(jumps, 1);
    EXPECT_EQ(_clicks, 0);
}

TEST_F(ClumsyTaps, ANewObjectCanBeDraggedAtOnceButASlippingTapIsATap)
{
    Button& deal = NewButton("Deal", _area, [] {});
    deal._click.Add(&deal, [&deal] { deal.Owner().Hide(); });
    NewButton("Below", _area, [this] { ++_clicks; }).Owner().Hide();
    const auto tapAndSlip = [this](float slip) {
        Down(_middle);
        Frames(2);
        Move(_middle + Point{slip, 0});
        Up();
        Frames(6);
    };
    for (const float slip : {30.0f, 60.0f}) {
        _canvas.Find("Deal")->Show();
        _canvas.Find("Below")->Hide();
        tapAndSlip(slip);
        EXPECT_FALSE(_canvas.Find("Deal")->IsShown());
        _canvas.Find("Below")->Show();
        tapAndSlip(slip);
        EXPECT_EQ(_clicks, 0) << slip;
        Frames(60);
    }
    _canvas.Find("Deal")->Show();
    _canvas.Find("Below")->Hide();
    Tap(_middle);
    Object& card = Element("Card", _area);
    card.Add<Card>();
    Frames(6);
    heard.clear();
    Input::InjectDown(_middle); // in a single frame of a slow tablet
    Input::InjectMove(_middle + Point{80, 0});
    Input::InjectMove(_middle + Point{300, 0});
    Input::InjectUp();
    Frames(3);
    const std::vector<std::string> wanted{
        "Card enter", "Card down", "Card drag begin", "Card leave", "Card drag end over nothing", "Card up"};
    EXPECT_EQ(heard, wanted);
}

TEST_F(ClumsyTaps, BackTwiceIsBack)
{
    int backs = 0;
    for (const int pause : {5, 20, 35}) {
        Input::InjectKey(Key::Escape, true);
        Frames();
        backs += Input::WentDown(Key::Escape);
        Input::InjectKey(Key::Escape, false);
        Frames(pause);
    }
    EXPECT_EQ(backs, 1);
    Input::InjectKey(Key::Escape, true);
    Frames();
    EXPECT_TRUE(Input::WentDown(Key::Escape));
}

TEST_F(PointerEvents, AShortcutTypedWithinOneFrameIsHeard)
{
    Input::InjectKey(Key::Command, true);
    Frames();
    Input::InjectKey(Key('Z'), true);
    Input::InjectKey(Key('Z'), false);
    Input::InjectKey(Key::Command, false);
    Frames();
    EXPECT_TRUE(Input::IsDown(Key('Z')) && Input::IsDown(Key::Command));
    Frames(2);
    EXPECT_FALSE(Input::IsDown(Key('Z')) || Input::IsDown(Key::Command));
}

/// Whatever listeners do to themselves and others: each beginning has its end.
TEST_F(PointerEvents, RashListenersGetAllEnds)
{
    Random::Seed(7);
    Input::AllowSeveralTouches(true);
    Object* groups[] = {&Element("Left", {0, 0, 2048, 1536}), &Element("Right", {0, 0, 2048, 1536})};
    std::vector<Ref<Object>> all;
    const auto anywhere = [] { return Point{Random::Number(0, 2000), Random::Number(0, 1500)}; };
    for (int step = 0; step < 20000; ++step) {
        const int touch = Random::Whole(0, 3);
        switch (Random::Whole(0, 10)) {
        case 0: Input::InjectDown(anywhere(), touch); break;
        case 1: Input::InjectUp(touch); break;
        case 2: Input::InjectCancel(touch); break;
        default: Input::InjectMove(anywhere(), touch); break;
        }
        if (step % 500 == 0)
            Input::AllowSeveralTouches(step % 1000 == 0);
        if (step % 7 == 0) {
            Input::SetUiOn(true);
            for (Object* group : groups)
                group->Show();
            std::erase_if(all, [](const Ref<Object>& object) { return !object; });
            for (const Ref<Object>& object : all) {
                object->Show();
                object->Get<Rascal>()->SwitchOn(true);
            }
            if (all.size() < 30) {
                const Point at = anywhere();
                all.push_back(&Element("Rascal", {at._x, at._y, 300, 300}, groups[Random::Whole(0, 2)]));
                all.back()->Add<Rascal>();
            } else
                all[Random::Whole(0, 30)]->SetParent(groups[Random::Whole(0, 2)], Keep::World);
        }
        Frames();
    }
    Frames(3);
    Pointers::CancelAll();
    EXPECT_EQ(openPresses, 0);
    EXPECT_EQ(openDrags, 0);
    EXPECT_EQ(openEnters, 0);
    EXPECT_EQ(wrongEnds, 0);
}

}
