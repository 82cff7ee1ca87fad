#include "animation.h"
#include "animator.h"
#include "engine/draw/children_tint.h"
#include "engine/draw/shape.h"
#include "engine/draw/solid.h"
#include "engine/draw/sprite.h"
#include "engine/scene/data.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/knots.h"
#include "engine/scene/ornaments.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"
#include "follow.h"
#include "tween.h"
#include <cmath>
#include <gtest/gtest.h>

static std::string heard;

class Listener : public Component {
public:
    void Hear() { heard += "x"; }
    void Hear2() { heard += "y"; }
    DESCRIBE(Listener, Component, Hear, Hear2)
};
COMPONENT(Listener);

namespace {
void Frames(int count, double length = 1 / 60.0)
{
    for (int i = 0; i < count; ++i)
        World::Frame(length);
}

class Motion : public testing::Test {
protected:
    Object& _card = Make("Card", nullptr);
    Ref<Object> _left = &_card;
    ~Motion() override
    {
        if (_left)
            _left->Destroy();
        Time::Scale = 1;
        heard.clear();
        Frames(1);
    }
};

Object& MakeFrom(const char* name, const char* json) { return Copy(*Pack(name, json), nullptr); }
}

TEST_F(Motion, StartsAtItsBeginningAndArrivesExactly)
{
    Tween::MoveTo(_card, Point{10, 0}, 0.5f).Delay(0.5f).Then([] { heard += "end"; });
    Frames(10);
    _card.SetPosition({4, 2, 1}); // it hasn't begun yet, and will start from here
    Frames(21);
    EXPECT_GE(_card.Position()._x, 4);
    EXPECT_LT(_card.Position()._x, 6);
    Frames(31);
    EXPECT_EQ(_card.Position(), (Point3{10, 0, 1}));
    EXPECT_EQ(heard, "end");

    Tween::ScaleTo(_card, 3, 0).Then([] { heard += " now"; });
    EXPECT_EQ(_card.Scale()._x, 1);
    Frames(1);
    EXPECT_EQ(_card.Scale()._x, 3);
    EXPECT_EQ(heard, "end now");
}

TEST_F(Motion, TripsEndAtTheStartAndTurnsGoAllTheWay)
{
    int steps = 0;
    Tween::MoveY(_card, 8, 0.25f).ThereAndBack(2).Each([&] { steps += _card.Position()._y > 7.5f; });
    Tween turn = Tween::TurnBy(_card, 720, 1).Repeat();
    Frames(30);
    EXPECT_TRUE(turn.IsRunning());
    EXPECT_NEAR(std::remainder(_card.Angles()._z, 360), 0, 0.1); // half of 720
    Frames(31);
    EXPECT_EQ(_card.Position()._y, 0);
    EXPECT_GT(steps, 2);
}

TEST_F(Motion, OverlappingPunchesLeaveTheScaleAsItWas)
{
    _card.SetScale({2, -1, 1});
    Tween::Punch(_card, 0.3f, 0.3f);
    Frames(7);
    EXPECT_NE(_card.Scale()._x, 2);
    Tween::Punch(_card, 0.3f, 0.3f);
    Frames(40);
    EXPECT_EQ(_card.Scale(), (Point3{2, -1, 1}));
}

TEST_F(Motion, LaterOneWinsAndAStoppedOneStays)
{
    auto& shape = _card.Add<Shape>();
    Tween::FadeTo(_card, 0, 1).Ease(Ease::Linear);
    Tween::FadeTo(_card, 1, 0.5f).Ease(Ease::Linear).Delay(0.5f);
    Frames(30);
    const float half = shape.Opacity();
    EXPECT_NEAR(half, 0.5, 0.02);
    Frames(15);
    EXPECT_GT(shape.Opacity(), half); // the later one has begun with the value that it found
    Tween::StopAll(_card);
    const float stopped = shape.Opacity();
    Frames(30);
    EXPECT_EQ(shape.Opacity(), stopped);
}

TEST_F(Motion, EndCallMayDestroyTheTarget)
{
    Tween::MoveX(_card, 5, 0.1f).Then([this] { _card.Destroy(), heard += "gone"; });
    Tween::MoveY(_card, 5, 0.1f).Then([] { heard += " never"; });
    Tween::TurnBy(_card, 90, 5).Then([] { heard += " never"; });
    Frames(20);
    EXPECT_EQ(heard, "gone");
}

TEST_F(Motion, PopupsMoveWhileTheGameStandsStill)
{
    Object& popup = Make("Popup", nullptr);
    Object& button = Make("Button", &popup);
    popup.SetRealTime(true);
    Time::Scale = 0;
    Tween::MoveX(_card, 5, 0.1f);
    Tween::MoveX(button, 5, 0.1f);
    Frames(20);
    EXPECT_EQ(_card.Position()._x, 0);
    EXPECT_EQ(button.Position()._x, 5);
    popup.Destroy();
}

TEST(Curves, RestBetweenEqualValuesAndPassSmoothlyThroughOthers)
{
    const Curve::Knot knots[] = {{0, 1}, {1.5f, 1}, {1.65f, 0}, {3.2f, 0}, {3.4f, 1}, {3.6f, 2}};
    for (const auto& [time, value] : {std::pair{0.9f, 1.f}, {1.7f, 0.f}, {2.4f, 0.f}, {3.1f, 0.f}})
        EXPECT_EQ(CurveAt(knots, time), value) << time;
    const float before = CurveAt(knots, 3.39f), after = CurveAt(knots, 3.41f);
    EXPECT_NEAR((after - before) / 0.02f, 5, 0.2f);
}

TEST_F(Motion, ClipCallsComeOnceAPassAtAnyFrameRate)
{
    for (const double frame : {1 / 60.0, 1 / 11.0}) {
        heard.clear();
        Object& flap = MakeFrom("Flap", R"({
            "Listener": {},
            "Animation": { "loop": true, "length": 1,
                "tracks": [ { "of": "Wing", "changes": "X", "curve": [[0, 0], [1, 3]] } ],
                "calls": [ { "at": 0, "call": "Listener.Hear" }, { "at": 1, "call": "Listener.Hear2" } ] },
            "children": [ { "name": "Wing" } ] })");
        for (double time = 0; time < 3.45; time += frame)
            World::Frame(frame);
        EXPECT_EQ(heard, "xyxyxyx") << frame;
        flap.Destroy();
        Frames(1);
    }
}

TEST_F(Motion, OrnamentsGoOnInFewFramesWhereNobodyIs)
{
    const auto make = [](const char* name, const char* more) {
        const std::string track = R"("tracks": [{"of": ".", "changes": "X", "curve": [[0, 0], [100, 100]]}]})";
        return Ref<Object>(&MakeFrom(name, (R"({"Animation": {)" + std::string(more) + track + "}").c_str()));
    };
    const Ref<Object> cloud = make("Cloud", R"("loop": true, "ornament": true, )");
    const Ref<Object> film = make("Film", R"("loop": true, )"), once = make("Once", R"("ornament": true, )");
    const auto stepsIn = [](const Ref<Object>& object, int frames) {
        int steps = 0;
        for (int i = 0; i < frames; ++i) {
            const float before = object->Position()._x;
            Frames(1);
            steps += object->Position()._x != before;
        }
        return steps;
    };
    Ornaments::KeepSmooth(10);
    EXPECT_NEAR(stepsIn(cloud, 590), 295, 2);
    Frames(20);
    EXPECT_NEAR(stepsIn(cloud, 600), 30, 1);
    EXPECT_NEAR(cloud->Position()._x, film->Position()._x, 0.4f); // the cloud hasn't fallen behind
    Ornaments::KeepSmooth(1);
    EXPECT_GE(stepsIn(cloud, 4), 2);
    Frames(120);
    EXPECT_EQ(stepsIn(film, 60), 60);
    EXPECT_EQ(stepsIn(once, 60), 60);
    for (const Ref<Object>& object : {cloud, film, once})
        object->Destroy();
}

TEST_F(Motion, AClipReachesItsLastKeyAndEndsOnce)
{
    Object& door = MakeFrom("Door", R"({
        "Listener": {},
        "Animation": { "clips": [
            { "name": "Open", "tracks": [ { "of": ".", "changes": "X", "curve": [[0, 0], [0.35, 3]] } ] },
            { "name": "Close", "tracks": [ { "of": ".", "changes": "X", "curve": [[0, 3], [0.2, 0]] } ] } ],
            "playWhenShown": false, "ended": "Listener.Hear" } })");
    auto& animation = *door.Get<Animation>();
    Frames(5);
    EXPECT_FALSE(animation.IsPlaying());
    EXPECT_FLOAT_EQ(animation.Length("Open"), 0.35f);
    animation.Play();
    Frames(60);
    EXPECT_EQ(door.Position()._x, 3);
    EXPECT_EQ(heard, "x");
    animation.CrossFade("Close", 0.1f);
    Frames(3);
    EXPECT_GT(door.Position()._x, 2);
    Frames(20);
    EXPECT_EQ(door.Position()._x, 0);
    door.Destroy();
}

TEST_F(Motion, AnimatorFollowsItsValues)
{
    Object& fox = MakeFrom("Fox", R"({
        "Listener": {},
        "Animator": { "states": [
            { "name": "Idle", "loop": true, "length": 1, "next": [
                { "to": "Run", "when": ["speed > 0.5", "!tired"] },
                { "to": "Jump", "when": ["jump"] } ] },
            { "name": "Run", "next": [ { "to": "Idle", "when": ["speed < 0.5"] } ] },
            { "name": "Jump", "length": 0.2, "calls": [ { "at": 0.2, "call": "Listener.Hear" } ], "next": [
                { "to": "Roll", "when": ["roll"] },
                { "to": "Idle", "atEnd": true } ] },
            { "name": "Roll" } ] } })");
    auto& animator = *fox.Get<Animator>();
    const auto after = [&](int frames) { return Frames(frames), animator.State().Text(); };
    EXPECT_EQ(animator.State().Text(), "Idle"); // at once
    animator.SetBool("tired", true);
    animator.SetNumber("speed", 1);
    animator.SetTrigger("nobody knows this");
    EXPECT_EQ(after(1), "Idle");
    animator.SetBool("tired", false);
    EXPECT_EQ(after(1), "Run");
    animator.SetNumber("speed", 0);
    EXPECT_EQ(after(1), "Idle");

    animator.SetTrigger("jump");
    animator.SetBool("jump", false); // clears it
    EXPECT_EQ(after(1), "Idle");
    animator.SetTrigger("jump");
    EXPECT_EQ(after(1), "Jump");
    EXPECT_EQ(after(14), "Idle"); // used up: not again
    EXPECT_EQ(heard, "x");
    animator.SetTrigger("jump");
    animator.SetTrigger("roll"); // both act, in order
    EXPECT_EQ(after(1), "Roll");

    animator.SwitchOn(false);
    animator.SwitchOn(true);
    EXPECT_EQ(animator.State().Text(), "Idle");
    EXPECT_TRUE(animator.Bool("speed") == false && animator.Bool("never set") == false);
    fox.Destroy();
}

TEST_F(Motion, ClipsMoveFiguresOutsideTheUi)
{
    Object& fox = MakeFrom("Walker", R"({
        "Solid": {},
        "Animation": { "playWhenShown": false, "clips": [
            { "name": "Grow", "tracks": [ { "of": ".", "changes": "Scale", "curve": [[0, 1], [1, 3]] } ] },
            { "name": "Tumble", "tracks": [
                { "of": ".", "changes": "RotationX", "curve": [[0, 0], [1, 360]] },
                { "of": ".", "changes": "Opacity", "curve": [[0, 1], [1, 0.25]] },
                { "of": "Legs", "changes": "Picture", "pictures": [ { "at": 0, "picture": "pictures/anatomical-heart" }, { "at": 0.5, "picture": "pictures/beating-heart" } ] } ] } ] },
        "children": [ { "name": "Legs", "Sprite": {} } ] })");
    auto& animation = *fox.Get<Animation>();
    animation.PlayClip("Tumble");
    for (int i = 0; i < 70; ++i) {
        const Turn before = fox.Rotation();
        Frames(1);
        ASSERT_LT(AngleBetween(before, fox.Rotation()), 12) << i;
        ASSERT_NEAR((fox.Rotation() * Point3{1, 0, 0})._x, 1, 0.001) << i;
    }
    const Sprite& legs = *fox.Find<Sprite>("Legs");
    EXPECT_TRUE(legs.GetPicture()._file.Text().starts_with("pictures/beating-heart"));
    EXPECT_EQ(fox.Get<Solid>()->GetColour()._a, 0.25f);
    EXPECT_EQ(fox.Get<ChildrenTint>()->Tint()._a, 0.25f);
    animation.PoseAt(0); // of the clip that was played last
    EXPECT_TRUE(legs.GetPicture()._file.Text().starts_with("pictures/anatomical-heart"));
    animation.PlayClip("Grow");
    Frames(70);
    EXPECT_EQ(fox.Scale(), (Point3{3, 3, 3}));
    fox.Destroy();
}

TEST_F(Motion, ASolidIsColouredAndFaded)
{
    Object& cube = MakeFrom("Cube", R"({ "Solid": {} })");
    Tween::ColourTo(cube, {1, 0, 0, 1}, 0.1f).Then([] { heard += "a"; });
    Tween::FadeTo(cube, 0.5f, 0.1f).Delay(0.2f).Then([] { heard += "b"; });
    Frames(30);
    EXPECT_EQ(cube.Get<Solid>()->GetColour()._g, 0);
    EXPECT_EQ(cube.Get<Solid>()->GetColour()._a, 0.5f);
    EXPECT_EQ(heard, "ab");
    cube.Destroy();
}

TEST_F(Motion, AnErrorNamesTheTrackOrStateThatFindsNothingToActOn)
{
    const std::pair<const char*, const char*> rows[] = {
        {R"({ "Animation": { "tracks": [ { "of": ".", "changes": "Opacity", "curve": [[0, 1]] } ] } })",
         "track 1: nothing is drawn"},
        {R"({ "Shape": {}, "Animation": { "tracks": [ { "of": ".", "changes": "Fill", "curve": [[0, 1]] } ] } })",
         "no Image"},
        {R"({ "Shape": {}, "Animation": { "tracks": [ { "of": ".", "changes": "Colour", "curve": [[0, 1]] } ] } })",
         "\"colours\""},
        {R"({ "Animator": { "states": [ { "name": "Idle", "tracks": [ { "changes": "X" } ] } ] } })",
         "\"Idle\", track 1: \"of\""},
        {R"({ "Animator": { "states": [ { "name": "Idle", "next": [ { "to": "Rum" } ] } ] } })", "no state \"Rum\""}};
    for (const auto& [json, named] : rows) {
        const size_t before = DataErrors().size();
        Pack("Wrong", json);
        ASSERT_EQ(DataErrors().size(), before + 1) << json;
        EXPECT_NE(DataErrors().back().find(named), std::string::npos) << DataErrors().back();
    }

    const int errors = ErrorCount();
    Tween::FadeTo(_card, 0, 0.1f).Then([] { heard += "a"; });
    Tween::ColourTo(_card, {}, 0.1f).Then([] { heard += "b"; });
    Tween::FillTo(_card, 0, 0.1f).Then([] { heard += "c"; });
    Object& door = MakeFrom("Door", R"({ "Listener": {}, "Animation": { "ended": "Listener.Hear" } })");
    door.Get<Animation>()->PlayClip("Open");
    Frames(10);
    EXPECT_EQ(ErrorCount(), errors + 4);
    EXPECT_EQ(heard, "xabc");
    door.Destroy();
}

TEST_F(Motion, AnyStateRestartsOnlyByTrigger)
{
    Object& fox = MakeFrom("Sleeper", R"({
        "Listener": {},
        "Animator": {
            "anyState": [ { "to": "Hurt", "when": ["hurt"] }, { "to": "Sleep", "when": ["tired"] }, { "to": "Hurt", "when": ["hit"] } ],
            "states": [ { "name": "Idle" }, { "name": "Sleep" },
                { "name": "Hurt", "length": 2, "calls": [ { "at": 0, "call": "Listener.Hear" } ] } ] } })");
    auto& animator = *fox.Get<Animator>();
    animator.SetBool("hurt", true);
    animator.SetBool("tired", true);
    Frames(61);
    EXPECT_EQ(heard, "x");
    EXPECT_NEAR(animator.StatePasses(), 0.5, 0.02);
    animator.SetTrigger("hit");
    Frames(5);
    EXPECT_EQ(heard, "xx");
    animator.SetBool("hurt", false);
    Frames(1);
    EXPECT_EQ(animator.State().Text(), "Sleep");
    fox.Destroy();
}

TEST_F(Motion, AClipMayHideItsOwnObject)
{
    Object& spark = MakeFrom("Spark", R"({ "Animation": { "tracks": [
        { "of": ".", "changes": "Shown", "curve": [[0, 1], [0.2, 0]] }, { "of": ".", "changes": "X", "curve": [[0, 0], [0.2, 1]] } ] } })");
    Frames(20);
    EXPECT_FALSE(spark.IsShown());
    spark.Destroy();
}

TEST_F(Motion, WaysAreGoneAtAnEvenSpeed)
{
    for (const bool isStraight : {true, false}) {
        _card.SetPosition({});
        Tween walk = Tween::MoveAlong(_card, {{0, 0, 0}, {1, 0, 0}, {1, 9, 0}}, 0).Speed(2).Ease(Ease::Linear);
        if (isStraight)
            walk.Straight();
        Frames(60);
        if (isStraight)
            EXPECT_LT(Distance(_card.Position(), Point3{1, 1, 0}), 0.001);
        const Point3 before = _card.Position();
        Frames(180);
        EXPECT_NEAR(Distance(before, _card.Position()), 6, 0.1);
        EXPECT_TRUE(walk.IsRunning());
        Frames(100);
        EXPECT_EQ(_card.Position(), (Point3{1, 9, 0}));
    }
}

TEST_F(Motion, AxesAndAnglesLeaveTheOthersAlone)
{
    Object& part = Make("Part", &_card);
    _card.SetPosition({10, 20, 0});
    part.SetAngles({0, 180, 0});
    Tween::MoveX(part, 4, 0.2f).InWorld();
    Tween::MoveZ(part, 3, 0.1f);
    Tween::ScaleY(part, 2, 0.1f);
    Tween::TurnTo(part, 30, 0.1f);
    Frames(20);
    EXPECT_EQ(part.WorldPosition(), (Point3{4, 20, 3}));
    EXPECT_EQ(part.Scale(), (Point3{1, 2, 1}));
    const auto expectAngles = [&](Point3 angles) {
        Frames(40);
        EXPECT_LT(AngleBetween(part.Rotation(), Turn::ByAngles(angles)), 0.2);
    };
    expectAngles({0, 180, 30});
    Tween::ShakeTurn(part);
    Frames(2);
    Tween::ShakeTurn(part);
    expectAngles({0, 180, 30});
    Tween::TurnTo(part, Point3{150, 0, 0}, 0.1f);
    expectAngles({150, 0, 0});
    Tween::TurnBy(part, Point3{60, 0, 0}, 0.1f);
    expectAngles({210, 0, 0});
}

TEST_F(Motion, PausingEverythingSparesPopupsAndEndsWithTheGame)
{
    Object& popup = Make("Popup", nullptr);
    popup.SetRealTime(true);
    GameSettings host;
    host.Note();
    Tween::MoveX(_card, 5, 0.1f);
    Tween::MoveX(popup, 5, 0.1f);
    Tween::PauseAllInGame(true);
    Frames(20);
    EXPECT_EQ(_card.Position()._x, 0);
    EXPECT_EQ(popup.Position()._x, 5);
    host.Restore();
    Frames(20);
    EXPECT_EQ(_card.Position()._x, 5);
    popup.Destroy();
}

TEST_F(Motion, GlideNeverOvershootsNorMindsAStandingClock)
{
    float speed = 0, value = 0;
    for (int i = 0; i < 200; ++i) {
        value = Glide(value, 10, speed, 0.3f, i % 2 ? 0 : 1 / 30.0f);
        ASSERT_LE(value, 10);
        ASSERT_TRUE(std::isfinite(value));
    }
    EXPECT_NEAR(value, 10, 0.01);
}

TEST(Ease, BeginsAndEndsExactly)
{
    for (int ease = 0; ease <= int(Ease::SmoothStep); ++ease) {
        EXPECT_NEAR(Eased(Ease(ease), 0), 0, 0.001) << ease;
        EXPECT_EQ(Eased(Ease(ease), 1), 1) << ease;
        EXPECT_NEAR(Eased(Ease(ease), 0.999f), 1, 0.02) << ease;
    }
}
