#include "content/engines/common_game_handler.h"
#include "content/engines/mini_game_handler.h"
#include "content/hints/reminder.h"
#include "engine/draw/camera.h"
#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/json.h"
#include "engine/ui/button.h"
#include "shell/popups/two_button_popup.h"
#include "shell/screens/ui_manager.h"
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

class TestGame final : public Component, public IMiniGame, public TaskGiver {
public:
    void Load() override { ++_loads; }
    void SayTask() override {}
    bool IsWaitingForChild() const override { return false; }
    HintSequence GetHints() override { return {}; }
    int _loads = 0;

    DESCRIBE(TestGame, Component)
};
COMPONENT(TestGame);

class SceneHandlers : public testing::Test {
protected:
    SceneHandlers()
    {
        _ui = &Copy(*Packed("Prefabs/UIManager"), nullptr);
        _ui->SurviveScenes();
        _game = Pack("Test/Game", R"({"children": [{"name": "Play", "TestGame": {}}]})");
    }
    ~SceneHandlers() override
    {
        Scenes::Load("TemplateScene");
        _ui->Destroy();
        Run(0.02f);
    }
    static void Run(float seconds)
    {
        for (; seconds > 0.001f; seconds -= 1 / 60.0f)
            World::Frame(1 / 60.0);
    }
    template <class Handler>
    Handler& Begin(const char* scene)
    {
        Scenes::Load(scene);
        Run(0.02f);
        GamePlayParams params;
        params._coinsCollected = 7;
        Handler::instance()->StartGame(
            *_game, &params, [this](GameplayProgress progress, int stars, const GamePlayParams* outcome) {
                _heard += fmt::format("{} {} {};", EnumName(progress), stars, outcome ? outcome->_coinsCollected : -1);
            });
        Run(0.02f);
        return *Handler::instance();
    }
    std::string _heard;
    Object* _game;
    Ref<Object> _ui;
};

}

TEST_F(SceneHandlers, AnActivityEndsOnceWithItsStars)
{
    auto& handler = Begin<CommonGameHandler>("CommonGameScene");
    Camera::Main()->_size = 3;
    handler.GameFinished(2);
    handler.onBackSelected(); // too late
    EXPECT_EQ(_heard, "");
    Run(0.25f);
    EXPECT_EQ(_heard, "Complete 2 -1;");
    EXPECT_EQ(Camera::Main()->_size, 3);
    Run(1.3f);
    EXPECT_EQ(Camera::Main()->_size, 5);
    handler.GameFinished(3);
    Run(0.25f);
    EXPECT_EQ(_heard, "Complete 2 -1;");
}

TEST_F(SceneHandlers, TheChildIsAskedBeforeItLeaves)
{
    auto& handler = Begin<CommonGameHandler>("CommonGameScene");
    handler.pauseGame();
    Time::Scale = 0;
    handler.showQuitPopup();
    UIManager::GetUI<TwoButtonPopup>()->Find<Button>("Popup/Panel/First")->Click();
    Run(0.5f);
    EXPECT_EQ(Time::Scale, 1);
    EXPECT_EQ(handler._gameState, GameplayState::Running);
    EXPECT_EQ(_heard, "");

    handler.restartGame();
    EXPECT_TRUE(handler.curgame);
    handler.showQuitPopup();
    UIManager::GetUI<TwoButtonPopup>()->Find<Button>("Popup/Panel/Second")->Click();
    EXPECT_EQ(_heard, "Quit 0 -1;");
    Run(0.5f);
    EXPECT_FALSE(UIManager::IsShowingUI<TwoButtonPopup>());
}

TEST_F(SceneHandlers, AGameIsMadeAnewForTheNextLevelAndReportsHowItWent)
{
    auto& handler = Begin<MiniGameHandler>("MiniGameEngineScene");
    const Ref<TestGame> first = &*All<TestGame>().begin();
    EXPECT_EQ(first->_loads, 1);
    EXPECT_FALSE(handler.IsRestart());

    handler.RestartLevel();
    handler.RestartLevel(); // tapped twice
    Time::Scale = 0;        // by the game's own pause button
    Run(0.25f);
    EXPECT_FALSE(first);
    Run(0.25f);
    EXPECT_EQ(Time::Scale, 1);
    EXPECT_TRUE(handler.IsRestart());
    ASSERT_EQ(All<TestGame>().Count(), 1u);
    EXPECT_EQ((*All<TestGame>().begin())._loads, 0);

    GamePlayParams result;
    result._coinsCollected = 9;
    handler.GameFinished(result);
    handler.GameQuitted();
    Time::Scale = 0;
    Run(0.25f);
    EXPECT_EQ(_heard, "Complete 0 9;");
    EXPECT_EQ(Time::Scale, 1);

    Begin<MiniGameHandler>("MiniGameEngineScene").GameQuitted();
    EXPECT_EQ(_heard, "Complete 0 9;Quit 0 7;");
}

/// A link or a message leads the child away, in the middle of a game or just after its end.
TEST_F(SceneHandlers, AChildWhoIsLedOutOfAGameKeepsItsCoins)
{
    for (const bool isOver : {false, true}) {
        auto& handler = Begin<MiniGameHandler>("MiniGameEngineScene");
        handler.KeepResult(8, 1);
        GamePlayParams result;
        result._coinsCollected = 9;
        if (isOver)
            handler.GameFinished(result);
        Scenes::Leave();
        EXPECT_EQ(_heard, isOver ? "Quit 0 8;Complete 0 9;" : "Quit 0 8;");
    }
}
