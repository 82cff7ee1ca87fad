#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "shell/popups/one_button_popup.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/scene_manager.h"
#include "shell/screens/ui_manager.h"
#include <gtest/gtest.h>

namespace {

class Way : public testing::Test {
protected:
    Way()
    {
        for (const char* scene :
             {"DeliverablesScene", "DeliverableContentsScene", "TemplateScene", "VideoEngineScene", "LoadingScene"})
            Pack(std::string("Scenes/") + scene, "[]");
        _ui = &Copy(*Packed("Prefabs/UIManager"), nullptr);
        _ui->SurviveScenes();
        _way.PushScene(StudentScene());
        World::Frame(0.02);
    }
    ~Way() override
    {
        _ui->Destroy();
        World::Frame(0.02);
    }
    /// Runs one frame, so that a requested scene is loaded. Then returns the name of the present scene.
    static std::string_view Now()
    {
        World::Frame(0.02);
        return Scenes::Current();
    }
    SceneManager& _way = SceneManager::_instance();
    Ref<Object> _ui;
};

}

TEST_F(Way, LeadsBackOverTheListsAndNotOverEveryItem)
{
    EXPECT_EQ(Now(), "DeliverablesScene");
    EXPECT_TRUE(UIManager::IsShowingUI<LoadingUI>()) << "the new scene's screen takes it away";

    BackendResponse::DeliverableDTO lesson;
    lesson._id = "7";
    _way.PushScene(NormalDeliverableContentsScene(lesson, {"home", "lesson", "Lesson_1"}));
    EXPECT_EQ(_way.Peek<NormalDeliverableContentsScene>()._deliverableDto._id, "7");
    EXPECT_EQ(_way.Peek<DeliverableContentsScene>()._contentPlayInfo.contentId, "Lesson_1");
    EXPECT_ANY_THROW(_way.Peek<StudentScene>());

    _way.PushScene(ContentScene("TemplateScene"));
    _way.PushScene(ContentScene("VideoEngineScene"));
    EXPECT_EQ(Now(), "VideoEngineScene");
    _way.Unload();
    EXPECT_EQ(Now(), "DeliverableContentsScene");
    _way.Unload();
    EXPECT_EQ(Now(), "DeliverablesScene");
}

TEST_F(Way, AMissingSceneDoesntTrapTheChild)
{
    EXPECT_EQ(Now(), "DeliverablesScene");
    UIManager::DestroyUI<LoadingUI>();
    _way.PushScene(ContentScene("NoSuchScene"));
    EXPECT_EQ(Now(), "DeliverablesScene");
    EXPECT_EQ(_way.Peek()->_sceneName, "DeliverablesScene");
    EXPECT_FALSE(UIManager::IsShowingUI<LoadingUI>());
    EXPECT_TRUE(UIManager::IsShowingUI<OneButtonPopup>());
    UIManager::DestroyAllUIs();
}

TEST_F(Way, HomeHasNoWayBackButToTheStart)
{
    _way.PushScene(ContentScene("TemplateScene"));
    _way.PushScene(LoadingScene());
    _way.PushScene(ContentScene("VideoEngineScene"));
    _way.Unload();
    EXPECT_EQ(Now(), "TemplateScene") << "a loading scene is no place to stop at";

    _way.PushScene(StudentScene());
    EXPECT_EQ(Now(), "DeliverablesScene");
    for (int i = 0; i < 2; ++i) {
        Pack("Scenes/" + Scenes::All()[0], "[]");
        _way.Unload();
        EXPECT_FALSE(_way.Peek());
        EXPECT_EQ(Now(), Scenes::All()[0]);
    }
    EXPECT_ANY_THROW(_way.Peek<StudentScene>());
}
