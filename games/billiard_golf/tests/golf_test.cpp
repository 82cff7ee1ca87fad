#include "engine/draw/camera.h"
#include "engine/physics/deep/colliders3.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/ui/input.h"
#include "games/billiard_golf/aim_line.h"
#include "games/billiard_golf/game_manager.h"
#include "games/billiard_golf/hole.h"
#include "games/billiard_golf/player_controller.h"
#include "games/billiard_golf/ui_manager.h"
#include "games/host/screens/game_popups.h"
#include "games/host/testing/hosted.h"
#include "games/kit/score_manager.h"
#include <cmath>

namespace BilliardGolf {

class Golf : public Hosted {
protected:
    Golf() : Hosted("Games/billiard_golf/BilliardGolf") {}
    void Begin(int level = 1)
    {
        OpenPath();
        AllowMinutes(30);
        OpenStore();
        GameStore::Set("loadedLevel", level);
        StartGame();
        Look("splash");
        Play();
        Run(1.5f);
    }
    static BilliardGolf_GameManager& Course() { return *BilliardGolf_GameManager::Instance; }
    static int Score() { return GameKit::ScoreManager::instance()->Score(); }
    static bool IsOver() { return UIManager::IsShowingUI<GameOverPopup>(); }
    static std::vector<Point3> Dots() { return Course().Ball()->Owner().GetBelow<AimLine>()->Dots().Positions(); }

    static void Pull(Shot shot)
    {
        const Point half = DirectionOf(shot.degrees) * (std::sqrt(shot.power) * Course().Ball()->FullDrag() / 2);
        const Point middle = Screen::Size() * Point{0.5f, 0.43f};
        Hand::Press(middle + half);
        Hand::MoveTo(middle - half, 0.2f);
    }
    static void LetGo()
    {
        Hand::Release();
        for (int i = 0; i < 100 && !IsOver() && !Course().Ball()->CanShoot(); ++i)
            Run(0.2f);
        Run(0.6f);
    }
};

TEST_F(Golf, EveryCourseIsWonByFingerAndTheSchoolHasTheHolesInARow)
{
    Begin();
    Look("first");
    const std::vector<Shot> shots = WinningShots();
    ASSERT_EQ(shots.size(), ReadLevels(levelJsonPath).size());
    for (int level = 1; const Shot shot : shots) {
        Pull(shot);
        if (level % 8 == 0)
            Look("course" + std::to_string(level));
        LetGo();
        ASSERT_EQ(Score(), level++);
    }
    EXPECT_EQ(GameStore::GetInt("loadedLevel"), 1) << "after the last one the first";
    Pull({180, 0.1f});
    LetGo();
    ASSERT_TRUE(IsOver());
    Touch("Close");
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, int(shots.size()));
}

TEST_F(Golf, AMissEndsTheGameAndTheSameCourseComesAgain)
{
    Begin();
    BilliardGolf_UIManager& screens = *FirstInScene<BilliardGolf_UIManager>();
    screens.score = Copy(*Packed("Kit/Title"), screens.Find("Play")).Get<Text>();
    screens.gameOverPanel = &Make("Panel", &screens.Owner());
    Pull({0, 0.04f});
    LetGo();
    Pull({0, 0.5f});
    Input::InjectCancel();
    Run(0.2f);
    Hand::Release();
    EXPECT_TRUE(Course().Ball()->CanShoot()) << "neither a weak pull nor a cancelled one is a shot";
    EXPECT_TRUE(Dots().empty());

    Pull({0, 1});
    LetGo();
    EXPECT_EQ(Score(), 1) << "the fastest ball is caught too";
    EXPECT_EQ(screens.score->GetText(), "1");
    Course().Ball()->PutAt({0, 0.52f, 11}); // beyond the wall
    Pull({90, 0.3f});
    LetGo();
    ASSERT_TRUE(IsOver());
    EXPECT_LT(Course().Ball()->Owner().Position()._y, -2) << "in the sea";
    Touch("Restart");
    Run(1.5f);
    EXPECT_EQ(Score(), 0);
    EXPECT_FALSE(screens.gameOverPanel->IsShown());
    Pull(WinningShots()[1]);
    LetGo();
    EXPECT_EQ(Score(), 1);
    EXPECT_EQ(GameStore::GetInt("HIGHSCORE"), 1);
}

TEST_F(Golf, AChildWhoHasWonAndThenOnlyTapsSeesTheHandAgain)
{
    Begin();
    Pull(WinningShots()[0]);
    LetGo();
    Run(5);
    EXPECT_FALSE(FindObject("Hint"));
    for (int tap = 0; tap < 4; ++tap) {
        Hand::Tap(Screen::Size() * Point{0.3f, 0.6f});
        Run(1.2f);
    }
    EXPECT_TRUE(FindObject("Hint"));
}

TEST_F(Golf, TheBallFollowsTheDotsAroundTwoRebounds)
{
    Begin();
    Pull({115, 0.6f});
    const std::vector<Point3> dots = Dots();
    int turns = 0;
    for (size_t i = 2; i < dots.size(); ++i)
        turns += AngleBetween(dots[i] - dots[i - 1], dots[i - 1] - dots[i - 2]) > 10;
    EXPECT_EQ(turns, 2);
    Hand::Release();
    float nearest = 100;
    for (int i = 0; i < 150; ++i, Run(0.02f))
        nearest = std::min(nearest, Distance(Course().Ball()->Owner().Position(), dots.back()));
    EXPECT_LT(nearest, 1);
}

class Listener final : public Component, public IHoleCollidable, public IPlayerCollidable {
public:
    void HandleHoleCollision(Point3) override { _heard += "hole "; }
    void CollideWithPlayer() override { _heard += "ball "; }
    std::string _heard;
    DESCRIBE(Listener, Component)
};
COMPONENT(Listener);

TEST_F(Golf, APieceOfItsOwnHearsOfHoleAndBall)
{
    Begin();
    Object& piece = Make("Piece", &Course().Owner());
    piece.Add<SphereCollider>().SetTrigger(true);
    const Listener& listener = piece.Add<Listener>();
    for (const Object* other : {&Course().Owner().GetBelow<Hole>()->Owner(), &Course().Ball()->Owner()}) {
        Run(0.1f);
        piece.SetPosition(other->Position());
        Run(0.1f);
    }
    EXPECT_EQ(listener._heard, "hole ball ");
}

}
