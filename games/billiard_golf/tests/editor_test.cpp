#include "engine/app/main_loop.h"
#include "engine/draw/camera.h"
#include "engine/storage/files.h"
#include "games/billiard_golf/courses/trial.h"
#include "games/billiard_golf/editor/level_manager.h"
#include "games/host/testing/hosted.h"
#include "shell/screens/loading_ui.h"

namespace BilliardGolf {

using GolfEditor = Hosted;

TEST_F(GolfEditor, ACourseIsChangedSavedAndPlayed)
{
    if (!std::getenv("PICTURES"))
        ASSERT_TRUE(MainLoop::Open(512, 384, false)); // for the screenshots
    World::DestroyScene(false);
    UIManager::DestroyUI<LoadingUI>();
    Object& editor = Copy(*Packed("Games/billiard_golf/Editor"), nullptr);
    Run(0.2f);
    const std::vector<LevelData> packed = ReadLevels(levelJsonPath);
    const auto onScreen = [](Point3 place) { return Camera::Main()->ToScreen(place).Flat(); };

    Touch("AddCrate");
    Hand::Drag(onScreen({0, 0.5f, 0}), onScreen({-1, 0.5f, 0}));
    Look("editor");
    editor.Find("Course/Crate")->_name = "Crate (2)";
    for (const char* tool : {"Turn", "Longer", "Longer", "Shorter"})
        Touch(tool);
    Touch("Overwrite");
    Touch("AddBall");
    Touch("SaveAsNew");
    EXPECT_EQ(ReadLevels(LevelManager::JsonPath).size(), packed.size()) << "two balls are refused";
    Touch("Remove");
    Touch("Next");
    Touch("SaveAsNew");

    const std::vector<LevelData> saved = ReadLevels(LevelManager::JsonPath);
    ASSERT_EQ(saved.size(), packed.size() + 1);
    EXPECT_EQ(saved.back().playerPosition._z, packed[1].playerPosition._z);
    const auto crate = std::ranges::find(saved[0].obstacleData, "Crate", &ObstacleData::id);
    ASSERT_NE(crate, saved[0].obstacleData.end());
    EXPECT_EQ(crate->position._x, -1);
    EXPECT_EQ(crate->scale._x, 2);
    EXPECT_NEAR(crate->rotation.AsTurn().Angles()._y, 15, 0.01f);
    EXPECT_EQ(Texture::FromFile(Files::SystemPath(LevelManager::ScreenshotPath(1))).Width(), 230);

    editor.Destroy();
    EXPECT_TRUE(Trial(packed[0]).Wins({0, 0.4f}));
    EXPECT_FALSE(Trial(saved[0]).Wins({0, 0.4f})) << "the crate stands in the way";
}

}
