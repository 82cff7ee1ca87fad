#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "engine/scene/screen.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <gtest/gtest.h>

struct Bell : ScreenBase {
    DESCRIBE(Bell, ScreenBase)
};
COMPONENT(Bell);
struct Drum : ScreenBase {
    void Leave() { _isLeaving = true, DestroyAfterwards(); }
    void DestroyAfterwards() { Owner().DestroyAfter(0.3f); }
    DESCRIBE(Drum, ScreenBase)
};
COMPONENT(Drum);
struct SplashUILike : ScreenBase {
    DESCRIBE(SplashUILike, ScreenBase)
};
COMPONENT(SplashUILike);
struct AppHeaderNewer : ScreenBase {
    DESCRIBE(AppHeaderNewer, ScreenBase)
};
COMPONENT(AppHeaderNewer);

namespace {

class Screens : public testing::Test {
protected:
    Screens()
    {
        Pack("Prefabs/UI/Bell", R"({ "Bell": {}, "Canvas": {} })");
        Pack("Prefabs/UI/Drum", R"({ "Drum": {}, "Canvas": {}, "order": 5 })");
        Pack("Prefabs/UI/SplashUILike", R"({ "SplashUILike": {}, "Canvas": {}, "order": 10 })");
        Pack("Prefabs/UI/AppHeaderNewer_iPad", R"({ "AppHeaderNewer": {}, "Canvas": {} })");
        _manager = Copy(*Packed("Prefabs/UIManager"), nullptr).Get<UIManager>();
    }
    ~Screens() override
    {
        _manager->Destroy();
        Run(0.02f);
        Screen::SetPixels(1024, 768);
    }
    static void Run(float seconds)
    {
        for (; seconds > 0.001f; seconds -= 1 / 60.0f)
            World::Frame(1 / 60.0);
    }
    static int OrderOf(const ScreenBase& ui) { return ui.Get<Canvas>()->GetOrder(); }
    size_t Count() const { return _manager->Owner().GetAllBelow<ScreenBase>().size(); }

    Ref<UIManager> _manager;
};

}

TEST_F(Screens, OneThatShowsComesToTheFrontUnlessASecondIsWanted)
{
    Bell& bell = UIManager::LoadUI<Bell>();
    Drum& drum = UIManager::LoadUI<Drum>();
    EXPECT_LT(OrderOf(bell), OrderOf(drum));

    EXPECT_EQ(&UIManager::LoadUI<Bell>(), &bell);
    EXPECT_GT(OrderOf(bell), OrderOf(drum)) << "it must lie in front, not only be the last child";
    EXPECT_GT(bell.Owner().Index(), drum.Owner().Index());

    EXPECT_NE(&UIManager::LoadUI<Bell>(true), &bell);
    EXPECT_EQ(Count(), 3u);
}

TEST_F(Screens, NewOnesLieInFront)
{
    EXPECT_EQ(OrderOf(UIManager::LoadUI<Drum>()), 5);
    EXPECT_EQ(OrderOf(UIManager::LoadUI<Bell>()), 6);
    EXPECT_EQ(OrderOf(UIManager::LoadUI<SplashUILike>()), 10);
    EXPECT_EQ(OrderOf(UIManager::LoadUI<Drum>(true)), 11);
    EXPECT_EQ(OrderOf(UIManager::LoadUI<SplashUILike>(true)), 10) << "the splash keeps its own place";
}

TEST_F(Screens, OneThatIsClosingIsNotUsedAgain)
{
    Ref<Drum> first = &UIManager::LoadUI<Drum>();
    first->Leave();
    EXPECT_FALSE(UIManager::IsShowingUI<Drum>());
    Ref<Drum> second = &UIManager::LoadUI<Drum>();
    EXPECT_NE(second.Get(), first.Get());
    Run(0.5f);
    EXPECT_FALSE(first);
    EXPECT_EQ(UIManager::GetUI<Drum>(), second.Get());
}

TEST_F(Screens, HeadersFollowTheScreensShape)
{
    const std::pair<int, std::string_view> cases[] = {{1610, "AppHeaderNewer_iPad"}, {1700, "AppHeaderNewer_iPhone"}};
    for (const auto& [width, name] : cases) {
        Screen::SetPixels(width, 1000); // packed objects are read anew when the shape changes
        Pack("Prefabs/UI/" + std::string(name), R"({ "AppHeaderNewer": {}, "Canvas": {} })");
        EXPECT_EQ(UIManager::LoadUI<AppHeaderNewer>().Owner().NameText(), name) << width;
    }
    Run(0.02f);
    EXPECT_EQ(Count(), 1u) << "the other one has gone";
}

TEST_F(Screens, TheHeaderSurvivesWhenAllOthersGo)
{
    Ref<AppHeaderNewer> header = &UIManager::LoadUI<AppHeaderNewer>();
    int told = 0;
    for (int i = 0; i < 3; ++i)
        UIManager::LoadUI<Bell>(true)._destroyListener = [&told] { ++told; };
    UIManager::DestroyUI<Bell>();
    UIManager::LoadUI<Drum>();
    UIManager::DestroyAllUIs();
    UIManager::DestroyAllUIs();
    Run(0.02f);
    EXPECT_EQ(told, 3);
    EXPECT_EQ(Count(), 1u);
    EXPECT_TRUE(header);
}

TEST_F(Screens, OneKindOrNameCanBeRemovedOrKept)
{
    UIManager::LoadUI<Bell>();
    UIManager::LoadUI<Bell>(true).Hide();
    UIManager::LoadUI<Drum>();
    EXPECT_EQ(_manager->GetAvailableChildren().size(), 3u) << "the fader is none of them";
    UIManager::DestroyAllUIsExcept("Bell");
    EXPECT_FALSE(UIManager::IsShowingUI<Drum>());
    EXPECT_EQ(_manager->GetAvailableChildren().size(), 2u);
    UIManager::DestroyALL<Bell>();
    EXPECT_EQ(_manager->GetAvailableChildren().size(), 0u);
}

TEST_F(Screens, AMissingScreenIsAnErrorAndLeavesNothingBehind)
{
    EXPECT_ANY_THROW(UIManager::LoadUI<Bell>("NoSuchScreen", false));
    EXPECT_EQ(Count(), 0u);
}

TEST_F(Screens, ThePageChangesBehindADarkScreen)
{
    float called = -1;
    const double start = Time::Now();
    const auto panel = _manager->Find<CanvasGroup>("fader_canvas/fader_panel");
    _manager->FadeEffect(1, [&] {
        called = float(Time::Now() - start);
        EXPECT_FLOAT_EQ(panel->_opacity, 1);
        EXPECT_TRUE(panel->_takesTouches);
    });
    Run(0.5f);
    EXPECT_EQ(called, -1);
    Run(0.8f);
    EXPECT_NEAR(called, 0.6f, 0.06f);
    EXPECT_FALSE(panel->IsShown());
    EXPECT_FLOAT_EQ(panel->_opacity, 0);

    // If the fading is stopped half-way, the screen doesn't stay dark, and the callback isn't called.
    called = -1;
    _manager->FadeEffect(1, [&] { called = 1; });
    Run(0.4f);
    _manager->ResetFader();
    Run(1);
    EXPECT_EQ(called, -1);
    EXPECT_FALSE(panel->IsShown());
}

TEST_F(Screens, FadesThatOverlapAllCallBackInTheDark)
{
    const auto panel = _manager->Find<CanvasGroup>("fader_canvas/fader_panel");
    std::string calls;
    const auto call = [&](char name) { calls += panel->_opacity == 1 ? name : '?'; };
    _manager->FadeEffect(1, [&] { call('a'); });
    Run(0.4f);
    _manager->FadeEffect(1, [&] {
        call('b');
        _manager->FadeEffect(1, [&] { call('c'); });
    });
    Run(0.4f);
    EXPECT_EQ(calls, "ab");
    EXPECT_FLOAT_EQ(panel->_opacity, 1) << "the page flashes up between two fades";
    Run(1.5f);
    EXPECT_EQ(calls, "abc");
    EXPECT_FALSE(panel->IsShown());
}

TEST_F(Screens, EachSceneHearsTouchesAgain)
{
    Bell& bell = UIManager::LoadUI<Bell>();
    _manager->SetInteractivity(false);
    EXPECT_FALSE(CanvasGroup::IsUsable(bell.Owner()));
    Scenes::Loaded.Raise("Any");
    EXPECT_TRUE(CanvasGroup::IsUsable(bell.Owner()));
}
