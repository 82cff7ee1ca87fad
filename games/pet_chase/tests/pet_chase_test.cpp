#include "engine/draw/camera.h"
#include "engine/scene/screen.h"
#include "games/host/screens/stop_watch_widget.h"
#include "games/host/testing/endless.h"
#include "games/host/testing/hosted.h"
#include "games/pet_chase/game_manager.h"
#include "games/pet_chase/hazards.h"
#include <set>

namespace pet_chase {

class PetChase : public Hosted {
protected:
    PetChase() : Hosted("Games/pet_chase/PetChase") {}
    void Begin()
    {
        OpenPath();
        AllowMinutes(30);
        Random::Seed(3);
        StartGame();
        Run(1.2f);
        Look("splash");
        Play();
    }
    static PetChaseGameManager& Chase() { return *FirstInScene<PetChaseGameManager>(); }
    static BuildTargetPoint_petchase* FreeSpot()
    {
        for (BuildTargetPoint_petchase& spot : All<BuildTargetPoint_petchase>())
            if (const float z = spot.Owner().WorldPosition()._z; !spot.HasItem() && z > 3 && z < 14)
                return &spot;
        return nullptr;
    }
    static void Carry(int tool, const BuildTargetPoint_petchase& spot)
    {
        Hand::Press(Hand::Middle(*Reachable("Tool" + std::to_string(tool))));
        Hand::MoveTo(Hand::Middle(spot.Owner()) + Point{50, 40}, 0.1f); // a child doesn't hit the middle
    }
};

TEST_F(PetChase, CareKeepsBothPetsOnEveryKindOfRoadAndTheSchoolHasTheMetres)
{
    Begin();
    std::set<std::string> passed;
    for (int steps = 0; steps < 1500 && (passed.size() < 7 || Chase().WholeMetres() < 500); ++steps) {
        ASSERT_EQ(All<DogCat>().Count(), 2u);
        ASSERT_TRUE(Chase().IsRunning());
        if (BuildTargetPoint_petchase* spot = FreeSpot()) {
            const std::string kind(spot->Owner().Parent()->NameText());
            Carry(spot->buildItemIndex, *spot);
            if (passed.insert(kind).second)
                Look(kind);
            Hand::Release();
            ASSERT_TRUE(spot->HasItem()) << kind;
        }
        Run(0.3f);
    }
    EXPECT_EQ(passed.size(), 7u);
    EXPECT_LT(All<RoadSegmentController>(Hidden::Too).Count(), 32u) << "segments are used again";

    for (int seconds = 0; seconds < 90 && Chase().IsRunning(); ++seconds)
        Run(1);
    ASSERT_TRUE(UIManager::IsShowingUI<GameOverPopup>()) << "segments come back without their items";
    const int metres = Chase().WholeMetres();
    Run(0.5f);
    Look("over");
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, metres);
}

TEST_F(PetChase, TheWorldWaitsForAToolAndAWrongOneIsDropped)
{
    Begin();
    Run(2);
    Look("tip");
    for (int i = 0; i < 150 && !FreeSpot(); ++i)
        Run(0.2f);
    ASSERT_TRUE(FreeSpot());
    BuildTargetPoint_petchase& puddle = *FreeSpot();
    Carry(1, puddle);
    const int metres = Chase().WholeMetres();
    const Point3 place = puddle.Owner().WorldPosition();
    Run(2);
    EXPECT_EQ(Chase().WholeMetres(), metres);
    EXPECT_EQ(puddle.Owner().WorldPosition(), place);
    Hand::Release();
    EXPECT_FALSE(puddle.HasItem());
    EXPECT_FALSE(FindObject("barrier"));
    Run(4);
    EXPECT_EQ(All<DogCat>().Count(), 1u) << "a puddle takes the pet of its lane";

    LeaveByFinger();
    EXPECT_GT(KeptOfGame()._coins, metres) << "a run that is left counts for the school";
    EXPECT_EQ(GameStore::GetInt(BestDistanceKey), 0) << "but is no record";
}

TEST_F(PetChase, DoingNothingLosesAndAnotherRunKeepsTheClock)
{
    Begin();
    const Ref<StopWatchWidget> clock = FirstInScene<StopWatchWidget>();
    for (int seconds = 0; seconds < 90 && Chase().IsRunning(); ++seconds)
        Run(1);
    EXPECT_EQ(GameStore::GetInt(BestDistanceKey), Chase().WholeMetres());
    Run(0.5f);
    Touch("Restart");
    Run(2);
    EXPECT_TRUE(clock);
    EXPECT_EQ(Chase().WholeMetres(), 0);
    EXPECT_EQ(All<DogCat>().Count(), 2u);

    Play();
    Chase().OpenCloseSettings();
    Run(0.2f);
    Touch("Shake");
    Chase().ToggleMusic(false);
    EXPECT_EQ(GameStore::GetInt("Music"), 1);
    Chase().OpenCloseSettings();
    for (int i = 0; i < 150 && !FreeSpot(); ++i)
        Run(0.2f);
    ASSERT_TRUE(FreeSpot());
    const Point3 rest = Camera::Main()->Owner().Position();
    Carry(0, *FreeSpot());
    Hand::Release();
    Run(0.25f);
    EXPECT_NE(Camera::Main()->Owner().Position(), rest);
    Run(0.5f);
    EXPECT_EQ(Camera::Main()->Owner().Position(), rest);
}

TEST_F(PetChase, DISABLED_TenMinutesLeadOnAndPileNothingUp)
{
    Begin();
    Endless::Seed();
    Endless::PlayTenMinutes(Chase().Owner(), [] {
        if (BuildTargetPoint_petchase* spot = FreeSpot()) {
            Carry(spot->buildItemIndex, *spot);
            Hand::Release();
        }
        Run(0.3f);
        return All<DogCat>().Count() == 2 && Chase().IsRunning();
    });
}

}
