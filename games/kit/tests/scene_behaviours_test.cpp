#include "engine/device/device.h"
#include "engine/draw/camera.h"
#include "engine/draw/solid.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/text/text.h"
#include "games/host/testing/hosted.h"
#include "games/kit/scenery/scene_controls.h"
#include "games/kit/scenery/scene_looks.h"
#include "games/kit/scenery/scene_trimmings.h"
#include "shell/popups/parental_lock_ui.h"
#include "shell/screens/ui_manager.h"

namespace GameKit {

class SceneBehaviours : public Hosted {
protected:
    SceneBehaviours()
    {
        OpenPath();
        StartGame();
        Play();
    }
    Ref<Object> Put(std::string_view json)
    {
        static int count = 0;
        return &Copy(*Pack("SceneBehaviour" + std::to_string(++count), json), &Game().Owner());
    }
};

TEST_F(SceneBehaviours, RemoversWaitForTheirTimeOrTheCamera)
{
    const auto orbit = Put(R"({ "name": "CameraOrbit" })");
    const auto timed = Put(R"({ "GameKit.RemoveAfter": {} })");
    const auto beside = Put(R"({ "GameKit.RemoveAfterDistance": {} })");
    const auto behind = Put(R"({ "place": [0, 0, -11], "GameKit.DestroyAfterDistance": {} })");
    const auto near = Put(R"({ "place": [0, 0, -9], "GameKit.DestroyAfterDistance": {} })");
    orbit->SetPosition({20, 0, 0});
    Run(0.9f);
    EXPECT_TRUE(timed && beside && behind);
    orbit->SetPosition({21, 0, 0});
    Run(4.3f);
    EXPECT_FALSE(timed || beside || behind);
    EXPECT_TRUE(near);
}

TEST_F(SceneBehaviours, ColoursEndOnTheLastAndAShakeWhereItBegan)
{
    const auto thing =
        Put(R"({ "place": [1, 2, 3], "Solid": {}, "GameKit.AnimateUVW": {}, "GameKit.RandomizeTransform": {},
        "GameKit.AnimateColors": { "colorList": ["#FF0000", "#0000FF"], "isLooping": false, "changeSpeed": 4 },
        "GameKit.ShakeCamera": { "cameraObject": ".", "strength": [1, 1] } })");
    Run(0.1f);
    EXPECT_GT(Distance(thing->Position(), {1, 2, 3}), 0.001f);
    Run(2.8f);
    EXPECT_LT(Distance(thing->Position(), {1, 2, 3}), 0.001f);
    EXPECT_NEAR(thing->Get<Solid>()->GetColour()._b, 1, 0.01f);
    EXPECT_NE(thing->Scale()._x, thing->Scale()._y);
}

TEST_F(SceneBehaviours, CopiesMoveOutOfStepAndAnEdgeIsTheScreens)
{
    constexpr auto Walker = R"({ "GameKit.RandomizeAnimation": {},
        "Animation": { "loop": true, "tracks": [{ "of": ".", "changes": "X", "curve": [[0, 0], [100, 100]] }] } })";
    const auto one = Put(Walker), other = Put(Walker);
    Put(R"({ "tag": "MainCamera", "Camera": {} })");
    const auto edge = Put(R"({ "place": [0, 2, 5], "GameKit.AlignToScreen": { "alignTo": "Right" } })");
    Run(0.1f);
    EXPECT_GT(Distance(one->Position(), other->Position()), 0.2f);
    EXPECT_NEAR(Camera::Main()->ToScreen(edge->WorldPosition())._x, Screen::Width(), 1);
    EXPECT_EQ(edge->Position()._y, 2);
}

TEST_F(SceneBehaviours, ACallComesAfterItsWaitAndATextHasItsShadow)
{
    const auto sign =
        Put(R"({ "GameKit.TextObjects": { "textObjects": ["."] }, "GameKit.TimePause": { "pauseOnStart": false },
        "GameKit.DelayedFunction": { "functionTarget": ".", "functionName": "Pause", "functionDelay": 1 },
        "children": [{ "name": "Text", "Text": {}, "children": [{ "name": "Shadow", "Text": {} }] }] })");
    sign->Get<TextObjects>()->ChangeText(0, "12");
    EXPECT_EQ(sign->Find<Text>("Text/Shadow")->GetText(), "12");
    sign->Send("ExecuteFunction");
    Run(0.8f);
    EXPECT_EQ(Time::Scale, 1);
    Run(0.4f);
    EXPECT_EQ(Time::Scale, 0);
}

TEST_F(SceneBehaviours, TheFirstMusicStaysAndTwoPausesEndWithOneResume)
{
    constexpr auto Music = R"({ "tag": "Music", "GameKit.GlobalMusic": {} })";
    const auto first = Put(Music), second = Put(Music);
    EXPECT_TRUE(first && !second);

    Time::Scale = 0.5f;
    const auto pause = Put(R"({ "GameKit.TimePause": {}, "GameKit.LevelLoader": {},
        "GameKit.PressFunction": { "targetObject": ".", "mouseDownFunction": "Resume" } })");
    Run(0.1f);
    pause->Send("Pause");
    EXPECT_EQ(Time::Scale, 0);
    pause->Send("ExecuteMouseDown");
    EXPECT_EQ(Time::Scale, 0.5f);
    pause->Send("RestartLevel");
    EXPECT_EQ(Time::Scale, 1);
}

TEST_F(SceneBehaviours, EnterPressesAButtonThatLeadsToThePageOfAnAddress)
{
    std::string opened;
    Device::Did.Add(&Game(), [&opened](std::string_view what) { opened = what; });
    const auto button = Put(R"({ "Canvas": {}, "Button": { "click": "GameKit.LevelLoader.LoadURL" },
        "GameKit.LevelLoader": { "urlName": "https://school.test/page" }, "GameKit.SelectButton": { "selectedButton": "." },
        "Text": {}, "GameKit.TextByPlatform": {} })");
    Run(0.1f);
    EXPECT_EQ(button->Get<Text>()->Written(), "TAP TO START");
    Hand::PressKey(Key::Enter);
    Run(0.9f);
    EXPECT_EQ(opened, "") << "its effect comes first";
    Run(0.3f);
    EXPECT_EQ(opened, "") << "a child stays inside";
    UIManager::GetUI<ParentalLockUI>()->_successAction();
    EXPECT_EQ(opened, "opens https://school.test/page");
}

}
