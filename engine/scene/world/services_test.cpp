#include "engine/scene/app.h"
#include "engine/scene/data.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/numbers.h"
#include "engine/scene/pool.h"
#include "engine/scene/random.h"
#include "engine/scene/scenes.h"
#include "engine/scene/screen.h"
#include "engine/scene/tests/check.h"
#include "engine/scene/workers/workers.h"
#include <algorithm>
#include <array>
#include <climits>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <set>

struct Services : testing::Test {
    ~Services() override { DestroyAll(); }
};

class Listener : public Component {
public:
    void Whole(int n) { Note("whole " + std::to_string(n)); }
    void Say(const std::string& text) { Note(text); }
    void Leave() { Remove(); }
    Routine Greet()
    {
        Note("hello");
        co_await NextFrame();
        Note("bye");
    }
    std::string _name = "it";

private:
    void OnCreate() override { Note("create"); }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }
    void OnPause() override { Note(_name + " pause"); }
    void OnResume() override { Note("resume"); }
    void OnFocus(bool focus) override { Note(focus ? "focus" : "no focus"); }
    void OnQuit() override { Note("quit"); }
    void OnLowMemory() override { Note("low memory"); }
    DESCRIBE(Listener, Component, _name, Whole, Say, Leave, Greet)
};
COMPONENT(Listener);

TEST_F(Services, MessagesByName)
{
    Object& o = Make("O", nullptr);
    o.Add<Listener>();
    o.Add<Listener>().SwitchOn(false);
    happened.clear();
    EXPECT_TRUE(o.Send("Whole", 2.9f));
    Expect("all components, switched-off ones too; a number becomes whole", "whole 2 whole 2");
    o.Send("Whole", 3e9);
    Expect("too large", "whole 2147483647 whole 2147483647");
    EXPECT_TRUE(o.Send("Say", "a text"));
    EXPECT_FALSE(o.Send("Fly", 7));
    Expect("nobody answers", "a text a text");
    o.Send("Leave");
    EXPECT_EQ(o.Get<Listener>(), nullptr);
    Expect("each removes itself", "disable");
    RunFrames(1);
    Expect("... and ends with the frame", "destroy destroy");
}

TEST_F(Services, ComponentsGoSingly)
{
    Object& o = Make("O", nullptr);
    Listener& first = o.Add<Listener>();
    Listener& second = o.Add<Listener>();
    second._name = "second";
    const Ref<Listener> ref(&first);
    first.Start(first.Greet());
    o.Remove<Listener>();
    EXPECT_FALSE(ref);
    EXPECT_EQ(o.Get<Listener>(), &second);
    RunFrames(3);
    Expect("its routine ends too", "create create hello disable destroy");
    EXPECT_EQ(Copy(o, nullptr).Get<Listener>()->_name, "second");
    EXPECT_EQ(All<Listener>().Count(), 2u);
}

TEST_F(Services, DelaysByName)
{
    Listener& l = Make("O", nullptr).Add<Listener>();
    happened.clear();
    l.After(0.1f, "Greet");
    l.After(0.2f, "Greet");
    l.After(0.2f, "Leave");
    const Ref<Job> last = l.After(0.3f, [] { Note("never"); });
    l.Stop(last);
    EXPECT_TRUE(l.IsWaitingFor("Greet"));
    l.Stop("Greet");
    EXPECT_FALSE(l.IsWaitingFor("Greet"));
    RunFrames(30);
    Expect("only what wasn't stopped", "disable destroy");

    Listener& every = Make("O", nullptr).Add<Listener>();
    happened.clear();
    every.Every(3, 1, [] { Note("tick"); });
    RunFrames(60 * 5);
    Expect("a first delay of its own", "tick tick");
    every.Owner().DestroyAfter(0.5f);
    every.Owner().Hide();
    const Ref<Object> owner(&every.Owner());
    RunFrames(20);
    EXPECT_TRUE(owner);
    RunFrames(20);
    EXPECT_FALSE(owner);
}

TEST_F(Services, TheAppIsPausedAndLeft)
{
    Object& o = Make("O", nullptr);
    o.Add<Listener>();
    Make("Hidden", nullptr).Hide();
    World::Root().Child(1).Add<Listener>();
    happened.clear();
    App::SetPaused(true);
    App::SetPaused(true);
    App::SetPaused(false);
    App::SetFocus(false);
    App::SetFocus(true);
    App::TellLowMemory();
    Expect("what the device tells", "it pause resume no focus focus low memory");
    App::End();
    Expect("the end", "quit disable destroy");
}

TEST_F(Services, Finding)
{
    Object& a = Make("A", nullptr);
    Object& b = Make("B", &a);
    Object& hidden = Make("C", &a);
    b.Add<Listener>();
    hidden.Add<Listener>();
    hidden.SetTag("Coin");
    b.SetTag("Coin");
    hidden.MoveFirst();
    EXPECT_EQ(AllTagged("Coin"), (std::vector<Object*>{&hidden, &b}));
    hidden.Hide();
    EXPECT_EQ(FindTagged("Coin"), &b);
    EXPECT_EQ(FindObject("A/B"), &b);
    EXPECT_EQ(FindObject("C"), nullptr);
    EXPECT_EQ(a.GetBelow<Listener>(), b.Get<Listener>());
    EXPECT_EQ(a.GetAllBelow<Listener>(Hidden::Too).size(), 2u);
    EXPECT_EQ(All<Listener>(Hidden::Too).Count(), 2u);
    EXPECT_EQ(Make("D", &b).GetAbove<Listener>(), b.Get<Listener>());
    Object& copy = Copy(b, nullptr);
    copy._name = "Renamed";
    EXPECT_EQ(copy.Origin(), Name("B"));
    b.Destroy();
    EXPECT_EQ(FindTagged("Coin"), &copy);
}

TEST_F(Services, CopiesGoWhereTheyAreTold)
{
    Object& parent = Make("Parent", nullptr);
    parent.SetPosition({5, 0, 0});
    Object& original = Make("Coin", &parent);
    original.SetPosition({1, 0, 0});
    EXPECT_EQ(Copy(original, nullptr).WorldPosition()._x, 1);
    EXPECT_EQ(Copy(original, nullptr, Keep::World).WorldPosition()._x, 6);
    EXPECT_EQ(CopyTo(original, &parent, {2, 0, 0}).WorldPosition()._x, 7);
}

TEST_F(Services, Pools)
{
    Object& original = Make("Coin", nullptr);
    for (const Pool::Next next : {Pool::Next::Oldest, Pool::Next::Latest}) {
        Pool pool(&original, next);
        std::array<Ref<Object>, 3> coins;
        for (Ref<Object>& coin : coins)
            coin = &pool.Take(nullptr);
        for (const Ref<Object> coin : coins)
            pool.Return(*coin);
        pool.Return(*coins[1]); // twice by mistake
        EXPECT_EQ(pool.Waiting(), 3u);
        const int first = next == Pool::Next::Oldest ? 0 : 2;
        coins[first]->Destroy();
        Object& again = pool.Take(nullptr);
        EXPECT_EQ(&again, coins[1].Get()) << "skips what was destroyed";
        EXPECT_TRUE(again.IsShown());
    }
}

TEST_F(Services, GamesLeaveTimeAsItWas)
{
    GameSettings settings;
    settings.Note();
    Time::Scale = 0;
    Time::PhysicsStep = 0.005f;
    const double before = Time::Now();
    RunFrames(10);
    EXPECT_EQ(Time::Now(), before);
    settings.Restore();
    EXPECT_EQ(Time::Scale, 1);
    EXPECT_EQ(Time::PhysicsStep, 0.02f);
    Time::Scale = 0.5f;
    settings.Restore();
    EXPECT_EQ(Time::Scale, 0.5f) << "only once";
    Time::Scale = 1;
}

TEST_F(Services, WorkersHandOver)
{
    Object& gone = Make("Gone", nullptr);
    int sum = 0;
    for (int i = 1; i <= 10; ++i)
        Workers::Run([i] { return std::vector<int>(i, i); }, nullptr,
                     [&sum](const std::vector<int>& result) { sum += int(result.size()); });
    Workers::Run([] { return 1; }, &gone.Add<Listener>(), [&sum](int) { sum = -1000; });
    gone.Destroy();
    while (Outside::IsUnderWay())
        ;
    EXPECT_EQ(sum, 0) << "not before the frame";
    RunFrames(1);
    EXPECT_EQ(sum, 55);
}

TEST_F(Services, SceneChanges)
{
    Pack("Scenes/First", R"([{ "name": "Manager", "Listener": {} }, { "name": "Other" }])");
    Pack("Scenes/Second", R"([{ "name": "Manager", "Listener": {} }])");
    const uint32_t subscription = Scenes::Loaded.Add(nullptr, [](std::string_view name) { Note(std::string(name)); });
    Object& service = Make("Service", nullptr);
    service.SurviveScenes();
    Make("Part", FindObject("Service")).SurviveScenes();
    Scenes::Load("Second");
    Scenes::Load("First");
    EXPECT_EQ(happened, "");
    RunFrames(1);
    Expect("the last request wins", "create First");
    FindObject("Other")->SetParent(&service, Keep::World);
    FindObject("Manager")->SurviveScenes();
    Make("Below", FindObject("Manager"));
    Scenes::Load("Nowhere");
    RunFrames(1);
    EXPECT_EQ(Scenes::Current(), "First");
    FindObject("Manager")->Destroy();
    Make("Late", nullptr).Add<Listener>();
    Scenes::Load("Second");
    RunFrames(1);
    Expect("old ones end before new ones begin", "disable create destroy disable destroy create Second");
    EXPECT_TRUE(FindObject("Service/Other"));
    EXPECT_FALSE(FindObject("Late"));

    const uint32_t left = Scenes::Left.Add(nullptr, [] { Note("left"); });
    Scenes::Leave();
    Expect("at once, not at the end of the frame", "disable left");
    EXPECT_FALSE(FindObject("Manager"));
    EXPECT_TRUE(FindObject("Service/Other"));
    Scenes::Left.Remove(left);
    Scenes::Loaded.Remove(subscription);
    ForgetPacked();
}

TEST_F(Services, AWideSceneKeepsItsShapeInANarrowWindow)
{
    Pack("Scenes/First", R"([{ "name": "Other" }])");
    Screen::SetPixels(1800, 900);
    Screen::Resize(1200, 900);
    EXPECT_TRUE(Screen::IsWide());
    EXPECT_EQ(Screen::Pixels(), (Point{1200, 745}));
    EXPECT_EQ(Screen::At({0.5f, 0.5f}), Screen::Size() * 0.5f);
    EXPECT_GT(Screen::At({0, 1})._y, Screen::Height()) << "on a bar";
    Screen::Resize(0, 0);
    EXPECT_TRUE(std::isfinite(Screen::Width())) << "put away";
    Screen::Resize(1200, 900);
    Scenes::Load("First");
    RunFrames(1);
    EXPECT_FALSE(Screen::IsWide());
    EXPECT_EQ(Screen::Pixels(), (Point{1200, 900}));
    Screen::SetPixels(2048, 1536);
    ForgetPacked();
}

TEST_F(Services, ANarrowWindowShowsAWholeTablet)
{
    const struct {
        int _width, _height;
        Point _shown;
    } rows[] = {{1024, 768, {1024, 768}}, {2732, 2048, {2732, 2048}}, {1280, 1024, {1280, 960}},
                {960, 1040, {960, 720}},  {768, 1024, {768, 576}},    {1280, 800, {1280, 800}}};
    for (const auto& row : rows) {
        Screen::SetPixels(row._width, row._height);
        EXPECT_EQ(Screen::Pixels(), row._shown);
        EXPECT_GE(Screen::Width(), 2047) << row._width << "x" << row._height;
        EXPECT_EQ(Screen::At({0.5f, 0.5f}), Screen::Size() * 0.5f);
    }
    Screen::SetPixels(2048, 1536);
}

TEST_F(Services, BundlesAddFilesAndReplaceNone)
{
    AssetFolder = "engine/scene/tests/assets/";
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "bundle_test";
    std::filesystem::create_directories(folder / "Kit");
    std::ofstream(folder / "Kit/Card.json") << R"({ "name": "Other card" })";
    std::ofstream(folder / "Kit/More.json") << R"({ "use": "./Card", "name": "More" })";
    const Object* card = Packed("Kit/Card");
    ASSERT_TRUE(card);
    AddAssets(folder.string() + "/");
    EXPECT_EQ(Packed("Kit/Card"), card);
    const Ref<Object> more = Packed("Kit/More");
    EXPECT_TRUE(more);
    std::ofstream(folder / "Kit/Bad.json") << R"({ "Listener": {} })";
    Described::TypeOf<Listener>()._area = "backend/sign_in";
    EXPECT_EQ(Packed("Kit/Bad")->Get<Listener>(), nullptr) << "bundles name only what shows and plays";
    Described::TypeOf<Listener>()._area = "tests";
    EXPECT_EQ(AssetPath("Kit/Title.json"), AssetFolder + "Kit/Title.json");
    RemoveAssets(folder.string() + "/");
    EXPECT_FALSE(more);
    EXPECT_EQ(Packed("Kit/Card"), card);
    std::filesystem::remove_all(folder);
    ForgetPacked();
}

TEST_F(Services, Numbers)
{
    const std::pair<double, int> rounded[] = {{-1.5, -2}, {-0.5, 0}, {0.5, 0}, {1.5, 2}, {2.5, 2}};
    for (const auto& [number, want] : rounded)
        EXPECT_EQ(RoundToWhole(number), want);
    const std::pair<double, int> cut[] = {{-2.9, -2}, {2.9, 2}, {3e9, INT_MAX}, {-3e9, INT_MIN}, {NAN, 0}};
    for (const auto& [number, want] : cut)
        EXPECT_EQ(ToWhole(number), want);

    std::set<int> drawn, swapped;
    Random::Seed(3);
    for (int i = 0; i < 200; ++i) {
        drawn.insert(Random::Whole(-1, 3));
        swapped.insert(Random::Whole(3, 1));
        const float number = Random::Number(2, -2);
        EXPECT_TRUE(number >= -2 && number <= 2);
        EXPECT_LE(Length(Random::InDisc(2)), 2.001f);
        const float noise = Random::Noise(float(i) * 0.37f, 2.5f);
        EXPECT_TRUE(noise >= 0 && noise <= 1);
    }
    EXPECT_EQ(drawn, (std::set<int>{-1, 0, 1, 2}));
    EXPECT_EQ(swapped, (std::set<int>{2, 3}));
    EXPECT_EQ(Random::Whole(5, 5), 5);
    Random::Seed(7);
    const uint64_t first = Random::Bits();
    Random::Seed(7);
    EXPECT_EQ(Random::Bits(), first);
}
