#include "engine/scene/data.h"
#include "engine/scene/needed.h"
#include "engine/scene/needs_beside.h"
#include "engine/scene/tests/check.h"
#include <cmath>
#include <filesystem>
#include <fstream>
#include <optional>
#include <sstream>

// ---- stand-ins for the engine's own components ----

enum class Fill { None, Bar, Circle };
DESCRIBE_ENUM(Fill, None, Bar, Circle)

class Image : public Component {
public:
    Colour _tint;
    Picture _picture;
    Fill _fill{};
    float _amount = 1;
    void SetAmount(float amount) { Note("amount " + std::to_string(int(amount * 100))); }
    DESCRIBE(Image, Component, _tint, _picture, _fill, _amount, SetAmount)
};
class Text : public Component {
public:
    std::string _text;
    Colour _tint;
    float _size = 30;
    DESCRIBE(Text, Component, _text, _tint, _size)
};
class Button : public Component {
public:
    Event<> _click;
    Ref<Image> _target;
    DESCRIBE(Button, Component, _click, _target)
};
class Speaker : public Component {
public:
    Sound _sound;
    void Play() { Note("play"); }
    DESCRIBE(Speaker, Component, _sound, Play)
};
COMPONENT(Image);
COMPONENT(Text);
COMPONENT(Button);
COMPONENT(Speaker);

class Sprite : public Component {
public:
    Picture _picture;
    Colour _tint;
    DESCRIBE(Sprite, Component, _picture, _tint)
};
enum class BodyKind { Fixed, Moved, Dynamic };
DESCRIBE_ENUM(BodyKind, Fixed, Moved, Dynamic)
class Body : public Component {
public:
    BodyKind _kind{};
    float _mass = 1;
    DESCRIBE(Body, Component, _kind, _mass)
};
class Collider : public Component { // only a base
public:
    virtual float Area() const = 0;
    bool _trigger = false;
    Event<Ref<Collider>> _entered;
    DESCRIBE(Collider, Component, _trigger, _entered)
};
class CircleCollider : public Collider {
public:
    float _radius = 0.5f;
    float Area() const override { return 3.14f * _radius * _radius; }
    DESCRIBE(CircleCollider, Collider, _radius)
};
enum class Changes { Position, Rotation, Scale };
DESCRIBE_ENUM(Changes, Position, Rotation, Scale)
class Animation : public Component {
public:
    struct Track {
        Ref<Object> _of;
        Changes _changes{};
        Curve _curve;
        DESCRIBE_RECORD(Track, _of, _changes, _curve)
    };
    struct Call {
        float _at = 0;
        Event<> _call;
        DESCRIBE_RECORD(Call, _at, _call)
    };
    bool _loop = false;
    std::vector<Track> _tracks;
    std::vector<Call> _calls;
    DESCRIBE(Animation, Component, _loop, _tracks, _calls)
};
COMPONENT(Sprite);
COMPONENT(Body);
COMPONENT(CircleCollider);
COMPONENT(Animation);

// ---- what an app adds ----

class LeavePopup : public Component {
public:
    Ref<Text> _message;
    std::vector<Ref<Button>> _answers;
    Routine Close(float seconds)
    {
        Note("closing");
        co_await Seconds(seconds);
        Note("closed");
    }
    DESCRIBE(LeavePopup, Component, _message, _answers, Close)
};
COMPONENT(LeavePopup);

class Rewards : public Component { // settings in a file of their own
public:
    struct Step {
        int _stars = 0;
        std::optional<std::string> _note;
        DESCRIBE_RECORD(Step, _stars, _note)
    };
    float _delay = 1;
    std::vector<Step> _steps;
    DESCRIBE(Rewards, Component, _delay, _steps)
};
COMPONENT(Rewards);

namespace paper_plane {
class Plane : public Component {
public:
    float _lift = 1;
    LayerMask _landsOn;
    Ref<Object> _smoke;
    void OnNear(Ref<Collider> other) { Note(other ? "near" : "none"); }
    DESCRIBE(Plane, Component, _lift, _landsOn, _smoke, OnNear)
};
COMPONENT(Plane);
class Manager : public Component {
public:
    Ref<Plane> _plane;
    Ref<Rewards> _rewards;
    DESCRIBE(Manager, Component, _plane, _rewards)
};
COMPONENT(Manager);
}

namespace happy_stack {
class Manager : public Component {
public:
    Ref<Button> _next;
    DESCRIBE(Manager, Component, _next)
};
COMPONENT(Manager);
}

/// Has a member of each kind that data files can set, and an operation for each kind of value that they can pass.
class Everything : public Component {
public:
    int _whole = 0;
    uint8_t _small = 0;
    int64_t _large = 0;
    double _number = 0;
    bool _yes = false;
    std::string _text;
    Name _name;
    Colour _colour, _named;
    Point _point;
    Rectangle _area;
    Fill _fill{};
    std::vector<Point> _points;
    std::optional<float> _some, _none = 1.f;
    Curve _curve;
    LayerMask _layers;
    Ref<Everything> _self;
    Ref<Speaker> _second;
    Ref<Object> _card;
    Font _font;
    Event<float> _slid;
    Event<std::string> _typed;
    Event<Ref<Image>> _chosen;

    void Whole(int n) { Note(std::to_string(n)); }
    void Small(uint8_t n) { Note(std::to_string(n)); }
    void Say(const std::string& text) { Note(text); }
    void View(std::string_view text) { Note(text); }
    void Repeat() { _slid.Raise(1); }
    void Yes(bool yes) { Note(yes ? "yes" : "no"); }
    void Tint(const Colour& colour) { Note("g" + std::to_string(int(colour._g * 255))); }
    void Area(Rectangle area) { Note("w" + std::to_string(int(area._width))); }
    void Choose(Fill fill) { Note("fill" + std::to_string(int(fill))); }
    void Show(Ref<Component> which) { Note(which ? which->Owner().NameText() : "none"); }
    void Show2(Ref<Object> which) { Note(which ? which->NameText() : "none"); }
    void Picture(::Picture picture) { Note(picture._file.Text()); }
    DESCRIBE(Everything, Component, _whole, _small, _large, _number, _yes, _text, _name, _colour, _named, _point, _area,
             _fill, _points, _some, _none, _curve, _layers, _self, _second, _card, _font, _slid, _typed, _chosen, Whole,
             Small, Repeat, Say, View, Yes, Tint, Area, Choose, Show, Show2, Picture)
};
COMPONENT(Everything);

class Swaying : public Component, public NeedsBeside<Image> {
    DESCRIBE(Swaying, Component)
};
COMPONENT(Swaying);

struct Corner {
    Needed<Object> _pin;
    Ref<Object> _flower;
    DESCRIBE_RECORD(Corner, _pin, _flower)
};
class PictureFrame : public Component {
    Needed<Image> _image;
    Ref<Object> _nail;
    std::vector<Needed<Object>> _sides;
    std::vector<Corner> _corners;
    DESCRIBE(PictureFrame, Component, _image, _nail, _sides, _corners)
};
COMPONENT(PictureFrame);

// ---- tests ----

struct DataFiles : testing::Test {
    DataFiles()
    {
        AssetFolder = "engine/scene/tests/assets/";
        ForgetPacked();
    }
    ~DataFiles() override
    {
        DestroyAll();
        ForgetPacked();
    }
};

static void TestNoErrors(const char* what)
{
    for (const std::string& error : DataErrors())
        std::printf("   %s\n", error.c_str());
    Check(what, DataErrors().empty());
}

TEST_F(DataFiles, Values)
{
    Object* packed = Pack("Test/Values", R"({
        "Everything": { "//": "a note", "whole": -3, "small": 200, "large": 9007199254740993, "number": 0.1, "_yes": true,
            "text": "مرحبا", "name": "Card 2", "colour": [1, 0.5], "named": "Sun", "point": [1, 2], "area": [1, 2, 30, 40],
            "fill": "Circle", "points": [[1, 2], { "y": 4 }], "some": 0.5, "none": null, "curve": [[0, 0], [1, 2], [2, 0]],
            "layers": "Ground, Water", "self": "Values", "second": "Horn#2",
            "card": { "use": "Kit/Card", "Image": { "amount": 0.25 } } },
        "children": [{ "name": "Horn", "Speaker": [{ "on": false }, { "sound": "Prefabs/UI/chime" }] }] })");
    TestNoErrors("every kind of value");
    const Object& object = Copy(*packed, nullptr);
    const Everything& e = *object.Get<Everything>();
    Check("numbers and texts", e._whole == -3 && e._small == 200 && e._large == 9007199254740993 && e._number == 0.1 &&
                                   e._yes && e._text == "مرحبا" && e._name == Name("Card 2"));
    Check("records", e._colour._g == 0.5f && e._colour._a == 1 && e._named._r == 1 && e._named._b == 60 / 255.f &&
                         e._area._height == 40 && e._points.size() == 2 && e._points[1]._y == 4 &&
                         e._points[1]._x == 0);
    Check("choices", e._fill == Fill::Circle && e._some == 0.5f && !e._none);
    Check("a curve goes through its points", e._curve.At(1) == 2 && e._curve.At(5) == 0 && e._curve.At(0.5f) > 1);
    Check("layers", e._layers._bits == (LayerBit("Ground") | LayerBit("Water")));
    Check("references", e._self.Get() == &e && e._second.Get() == object.Find("Horn")->GetOf(e._second->GetType(), 1) &&
                            !object.Find<Speaker>("Horn")->IsOn());
    Check("a packed object changed for one use",
          e._card->Get<Image>()->_amount == 0.25f && Packed("Kit/Card")->Get<Image>()->_amount == 1);
}

TEST_F(DataFiles, Calls)
{
    const struct {
        const char *_call, *_want;
    } cases[] = {{"Everything.Whole(-7)", "-7"},
                 {"Everything.Whole", "7"}, // without brackets, it gets the event's value: 7.9
                 {"Everything.Small", "7"},
                 {"Everything.Yes(true)", "yes"},
                 {"Everything.Say(a: b(c) (d))", "a: b(c) (d)"},
                 {"Everything.View()", ""},
                 {"Everything.Tint(#00FF00)", "g255"},
                 {"Everything.Tint(Sun)", "g201"},
                 {"Everything.Tint(1, 0.5)", "g127"},
                 {"Everything.Area(0, 0, 30, 40)", "w30"},
                 {"Everything.Choose(Bar)", "fill1"},
                 {"Everything.Show(.)", "Slider"}, // "." is the object that has the event
                 {"Everything.Show2(Row/Card (2))", "Card (2)"},
                 {"Everything.Show2(use Kit/Card)", "Card"},
                 {"Everything.Picture(Games/paper_plane/plane)", "Games/paper_plane/plane.png"},
                 {"Row/Card (2):Image.SetAmount(0.5)", "amount 50"},
                 {"Row/Card (2):Image#2.SetAmount", "amount 790"},
                 {"Row/Card (2):Hide", ""}};
    for (const auto& [call, want] : cases) {
        ForgetPacked();
        const std::string json = std::string(R"~({ "children": [
            { "name": "Row", "children": [{ "name": "Card (2)", "Image": [{}, {}] }] },
            { "name": "Slider", "Everything": { "slid": [")~") +
                                 call + R"~("] } }] })~";
        Object& object = Copy(*Pack("Test/Calls", json), nullptr);
        for (const std::string& error : DataErrors())
            std::printf("   %s\n", error.c_str());
        object.Find<Everything>("Slider")->_slid.Raise(7.9f);
        Expect(call, want);
        Check("   shown", object.Find("Row/Card (2)")->IsShown() != std::string_view(call).ends_with("Hide"));
    }
    ForgetPacked();
    Object& object = Copy(*Pack("Test/Values", R"~({ "Image": {}, "Everything": {
        "typed": ["Everything.Say", "Everything.View"], "chosen": ["Everything.Show", "Everything.Show(.)"] } })~"),
                          nullptr);
    TestNoErrors("events that tell texts and references");
    object.Get<Everything>()->_typed.Raise("typed");
    object.Get<Everything>()->_chosen.Raise(object.Get<Image>());
    Expect("their own value", "typed typed Values Values");
}

TEST_F(DataFiles, AComponentSaysWhatItNeedsBesideIt)
{
    Pack("Test/Alone", R"({ "Swaying": {} })");
    Check("what is missing is a mistake",
          DataErrors().size() == 1 && DataErrors()[0].ends_with("its object also needs Image"));
    ForgetPacked();
    Pack("Test/Together", R"({ "Swaying": {}, "Image": {} })");
    TestNoErrors("together they are fine");
}

TEST_F(DataFiles, EveryNeededMemberMustBeThere)
{
    constexpr std::string_view cases[][2] = {
        {R"("image": "A", "sides": ["A", "B"], "corners": [{ "pin": "B" }])", ""},
        {R"("sides": ["A"])", "image is missing"},
        {R"("image": "A")", "sides is missing"},
        {R"("image": "A", "sides": ["A", null])", "sides, entry 2 is missing"},
        {R"("image": "A", "sides": ["A", "."])", "sides, entry 2 must be another object, not the component's own"},
        {R"("image": "A", "sides": ["A"], "corners": [{ "pin": "B" }, { "flower": "B" }])",
         "corners, entry 2, pin is missing"},
    };
    for (const auto& [members, mistake] : cases) {
        ForgetPacked();
        Pack("Test/Wall",
             R"({ "children": [{ "name": "A", "Image": {} }, { "name": "B" }, { "name": "Old", "PictureFrame": { )" +
                 std::string(members) + " } }] }");
        EXPECT_EQ(DataErrors().size(), !mistake.empty()) << members;
        if (!DataErrors().empty())
            EXPECT_EQ(DataErrors()[0], "Test/Wall: Wall/Old: PictureFrame." + std::string(mistake));
    }
}

TEST_F(DataFiles, CallsThatGoRoundInACircleAreCut)
{
    const auto raise = [](const char* json) {
        Copy(*Pack("Test/Circle", json), nullptr).Get<Everything>()->_slid.Raise(1);
    };
    raise(R"~({ "Everything": { "slid": ["Everything.Repeat", "Everything.Repeat", "Everything.Whole(7)"] } })~");
    TestNoErrors("a circle is well-formed");
    Expect("on the way back nothing is called", "7");
    raise(R"~({ "Everything": { "slid": "Everything.Whole(7)" } })~");
    Expect("the next event is heard", "7");
}

TEST_F(DataFiles, Rects)
{
    const struct {
        const char* _rect;
        RectPlace _want;
    } cases[] = {
        {"[720, 420]", {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {0, 0}, {720, 420}}},
        {"[10, -20, 72, 42]", {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {10, -20}, {72, 42}}},
        {"{}", {{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {0, 0}}},
        {R"({ "top": 10, "height": 100 })", {{0, 1}, {1, 1}, {0.5f, 0.5f}, {0, -60}, {0, 100}}},
        {R"({ "left": 20, "right": 40 })", {{0, 0}, {1, 1}, {0.5f, 0.5f}, {-10, 0}, {-60, 0}}},
        {R"({ "right": 8, "bottom": 8, "size": [96, 96], "pivot": [1, 0] })",
         {{1, 0}, {1, 0}, {1, 0}, {-8, 8}, {96, 96}}},
        {R"({ "anchors": [0, 0.5, 1, 1], "left": 5 })", {{0, 0.5f}, {1, 1}, {0.5f, 0.5f}, {2.5f, 0}, {-5, 0}}},
        {R"({ "anchors": [0.2, 1, 0.2, 1], "at": [0, -30], "size": [50, 60] })",
         {{0.2f, 1}, {0.2f, 1}, {0.5f, 0.5f}, {0, -30}, {50, 60}}},
    };
    for (const auto& [rect, want] : cases) {
        const Object& o = *Pack("Test/Rect", std::string(R"({ "rect": )") + rect + " }");
        const float got[] = {o.Rect()._anchorMin._x, o.Rect()._anchorMin._y, o.Rect()._anchorMax._x,
                             o.Rect()._anchorMax._y, o.Rect()._at._x,        o.Rect()._at._y,
                             o.Rect()._size._x,      o.Rect()._size._y};
        const float wanted[] = {want._anchorMin._x, want._anchorMin._y, want._anchorMax._x, want._anchorMax._y,
                                want._at._x,        want._at._y,        want._size._x,      want._size._y};
        bool same = true;
        for (int i = 0; i < 8; ++i)
            same = same && std::abs(got[i] - wanted[i]) < 1e-4f;
        Check(rect, same);
        if (!same)
            for (const float* numbers : {got, wanted})
                std::printf("   %g %g %g %g  at %g %g  size %g %g\n", numbers[0], numbers[1], numbers[2], numbers[3],
                            numbers[4], numbers[5], numbers[6], numbers[7]);
    }
    const Object& moved = *Pack("Test/Rect", R"({ "use": "Kit/Button", "rect": { "left": 40, "bottom": 40 } })");
    Check("the used object's size stays", moved.Rect()._size._x == 300 && moved.Rect()._at._x == 190 &&
                                              moved.Rect()._anchorMax._y == 0 && moved.Rect()._size._y == 120);
    const Object& larger = *Pack("Test/Rect", R"({ "use": "Kit/Title", "rect": { "height": 200 } })");
    Check("... and its edge", larger.Rect()._at._y == -130 && larger.Rect()._anchorMin._y == 1);
    TestNoErrors("rectangles");
}

TEST_F(DataFiles, Mistakes)
{
    const struct {
        const char *_json, *_error;
    } cases[] = {
        {"{ \"name\": \"A\",\n \"children\": [ }", "Test/Wrong, line 2: "},
        {R"({ "Imagge": {} })", "Wrong: there is no component \"Imagge\""},
        {R"({ "Collider": {} })", "Wrong: Collider: this is only a base class"},
        {R"({ "Image": { "colour": 1 } })", "Wrong: Image.colour: there is no such member; the members are on, tint"},
        {R"({ "Image": { "tint": "Sunn" } })", "Wrong: Image.tint: \"Sunn\" isn't a valid value"},
        {R"({ "Image": { "tint": [1, 1, 1, 1, 1] } })", "Wrong: Image.tint: this can't be written as such a list"},
        {R"({ "Image": { "fill": "Square" } })", "Wrong: Image.fill: \"Square\" is not one of None, Bar, Circle"},
        {R"({ "Image": { "picture": "star" } })",
         "Wrong: Image.picture: \"star\": there is no such file ending in .png .jpg"},
        {R"({ "Image": { "amount": 1, "amount": 2 } })", "Wrong: Image.amount: this member is given twice"},
        {R"({ "Image": {}, "Image": {} })", "Wrong: \"Image\" is given twice"},
        {R"({ "Everything": { "small": 256 } })",
         "Wrong: Everything.small: a whole number that fits the member's type was expected"},
        {R"({ "Everything": { "whole": 2.5 } })",
         "Wrong: Everything.whole: a whole number that fits the member's type was expected"},
        {R"({ "Rewards": { "steps": [{}, { "star": 1 }] } })", "Rewards.steps, entry 2, star: there is no such member"},
        {R"({ "Button": { "target": "Panel" } })", "Wrong: Button.target: there is nothing at \"Panel\""},
        {R"({ "Button": { "target": "." } })", "Wrong: Button.target: \"Wrong\" has no component \"Image\""},
        {R"({ "Button": { "target": "A" }, "children": [{ "name": "A", "Image": {} }, { "name": "A" }] })",
         "Wrong: Button.target: \"A\" isn't clear: several objects are called \"A\""},
        {R"({ "Button": { "click": "Image.Show" } })", "click: \"Image.Show\": the object has no component \"Image\""},
        {R"({ "Button": { "click": "Imagge.Show" } })", "click: \"Imagge.Show\": there is no component \"Imagge\""},
        {R"({ "Manager": {} })", "Wrong: there is no component \"Manager\", only "},
        {R"({ "Button": { "click": "Panel:Hide" } })", "Wrong: Button.click: there is nothing at \"Panel\""},
        {R"({ "Button": { "click": "Button.Press" } })", "click: \"Button.Press\": there is no operation Press"},
        {R"~({ "Button": { "click": "Hide(1)" } })~", "click: \"Hide(1)\": the operation takes no value"},
        {R"({ "Button": { "click": "SetShown" } })", "click: \"SetShown\": the operation needs a value in brackets"},
        {R"({ "Everything": { "typed": "Everything.Whole" } })",
         "\"Everything.Whole\": the operation can't take the event's value"},
        {R"~({ "Everything": { "typed": "Everything.Whole(x)" } })~",
         "Everything.typed: the constant \"x\" isn't a valid value"},
        {R"({ "use": "Kit/None" })", "Test/Wrong: there is no \"Kit/None\" to use"},
        {R"({ "use": "Test/Wrong" })", "Test/Wrong: this file uses itself"},
        {R"({ "use": "../assets/Kit/Card" })", "there is no file ../assets/Kit/Card.json"},
        {R"({ "use": "Kit/Card", "change": { "Icon": {} } })", "Wrong: there is nothing to change at \"Icon\""},
        {R"({ "rect": { "left": 1, "right": 1, "width": 5 } })", "Wrong: the keys of \"rect\" contradict each other"},
        {R"({ "rect": { "at": [0, 5] } })", "Wrong: the keys of \"rect\" contradict each other"},
        {R"({ "hidden": 1 })", "Wrong: the value of \"hidden\" has the wrong type"},
    };
    for (const auto& [json, error] : cases) {
        ForgetPacked();
        Pack("Test/Wrong", json);
        std::string all;
        for (const std::string& line : DataErrors())
            all += line + "\n";
        Check(error, all.find(error) != std::string::npos);
        if (all.find(error) == std::string::npos)
            std::printf("   %s\n   %s", json, all.c_str());
    }
    ForgetPacked();
}

TEST_F(DataFiles, Examples)
{
    for (const std::string& error : CheckAllData())
        std::printf("   %s\n", error.c_str());
    TestNoErrors("all files are right");

    std::ifstream page("docs/data-files.md");
    std::stringstream text;
    text << page.rdbuf();
    for (const char* name : {"Prefabs/UI/LeavePopup", "Games/paper_plane/Plane"}) {
        std::stringstream example;
        example << std::ifstream(AssetFolder + name + ".json").rdbuf();
        Check("the reference page shows this file", text.str().find(example.str()) != std::string::npos);
    }

    Object& popup = Copy(*Packed("Prefabs/UI/LeavePopup"), nullptr);
    LeavePopup& component = *popup.Get<LeavePopup>();
    Check("popup", component._answers.size() == 2 && component._message->_size == 60 &&
                       popup.Find("Panel")->Rect()._size._x == 720);
    component._answers[1]->_click.Raise();
    for (int i = 0; i < 12; ++i)
        World::Frame(1 / 60.0);
    component._answers[0]->_click.Raise();
    Check("hidden by its button", !popup.IsShown());
    Expect("its calls", "play closing closed");
    WideScreen = true;
    Check("second form for wide screens", Packed("Prefabs/UI/LeavePopup")->Find("Panel")->Rect()._size._x == 900);
    WideScreen = false;

    MakeScene("Scenes/Sky");
    paper_plane::Manager& manager = *All<paper_plane::Manager>().begin();
    Object& plane = manager._plane->Owner();
    Check("scene: references between roots", plane.Parent() == &World::Root() && plane.Position()._x == -3);
    Check("data asset", manager._rewards->_steps.size() == 2 && *manager._rewards->_steps[1]._note == "nearly" &&
                            Packed<Rewards>("Settings/Rewards") == manager._rewards.Get());
    auto* second = static_cast<CircleCollider*>(plane.GetOf(plane.Get<CircleCollider>()->GetType(), 1));
    second->_entered.Raise(second);
    plane.Get<Animation>()->_calls[0]._call.Raise();
    Expect("calls of the game object", "near play");
    Check("animation", plane.Get<Animation>()->_tracks[0]._of.Get() == plane.Find("Propeller") &&
                           std::abs(plane.Get<Animation>()->_tracks[0]._curve.At(0.1f) - 180) < 0.01f);
}

TEST_F(DataFiles, SameNamesInTwoAreas)
{
    Pack("Games/happy_stack/Table", R"({ "Manager": {} })");
    Pack("Games/paper_plane/Sky", R"({ "Manager": {} })");
    Pack("Scenes/Both", R"([{ "use": "Games/happy_stack/Table" }, { "use": "Games/paper_plane/Sky" }])");
    MakeScene("Scenes/Both");
    TestNoErrors("both are found by their bare name in their own folder");
    EXPECT_EQ(All<happy_stack::Manager>().Count(), 1u);
    EXPECT_EQ(All<paper_plane::Manager>().Count(), 1u);
}

TEST_F(DataFiles, ChangesThreeLevelsDeep)
{
    Pack("Kit/HugeButton", R"({ "use": "./BigButton", "change": { "Caption": { "Text": { "text": "Go" } } } })");
    Pack("Test/Bar", R"~({ "happy_stack.Manager": { "next": "Go" }, "children": [
        { "use": "Kit/HugeButton", "name": "Go", "change": { "Caption": { "Text": { "tint": "Sun" } } },
          "Button": { "click": "Caption:Hide" } }] })~");
    TestNoErrors("a button of a button of a button");
    Object& bar = Copy(*Packed("Test/Bar"), nullptr);
    Button& button = *bar.Get<happy_stack::Manager>()->_next;
    EXPECT_EQ(button._target.Get(), bar.Find<Image>("Go")) << "references of all levels point into the copy";
    const Text& caption = *bar.Find<Text>("Go/Caption");
    EXPECT_EQ(caption._text, "Go");
    EXPECT_EQ(caption._size, 90);
    button._click.Raise();
    EXPECT_FALSE(caption.IsShown());
}

TEST_F(DataFiles, OfAProgramThatWasStartedElsewhere)
{
    const auto project = std::filesystem::current_path();
    EXPECT_EQ(OwnPath("assets/"), "assets/");
    std::filesystem::current_path(testing::TempDir());
    EXPECT_EQ(OwnPath("assets/"), project.string() + "/assets/");
    EXPECT_EQ(OwnPath("none/"), "none/");
    std::filesystem::current_path(project);
}
