#include "games/host/guide/guide.h"
#include "games/host/testing/hosted.h"

class PaintBook : public Hosted {
protected:
    PaintBook() : Hosted("Games/paint_book/PaintBook") {}

    static void Paint(std::string_view page, int strokes, std::string_view closer)
    {
        Touch(page);
        for (int stroke = 0; stroke < strokes; ++stroke) {
            Touch("Color_" + std::to_string(stroke));
            Touch("Paper");
        }
        Look("page");
        Touch(closer);
        Run(0.2f);
    }
};

TEST_F(PaintBook, TheHandGoesWhenTheChildPaintsAnotherPartThanItShows)
{
    OpenPath();
    StartGame();
    Run(1);
    Touch("Start");
    Run(1);
    Touch("Fish");
    Touch("Paper");
    Run(20);
    EXPECT_TRUE(FirstInScene<ShowsHow>());
    Hand::Tap(Hand::Middle(*Reachable("Paper")) + Point{-200, 300});
    Run(1);
    EXPECT_FALSE(FirstInScene<ShowsHow>());
}

TEST_F(PaintBook, APageEarnsOnceAndOnlyWithEnoughStrokes)
{
    OpenPath();
    StartGame();
    const int before = BaseGameBehaviour::InputParameters()._coinsCollected;
    Run(1);
    Look("splash");
    Touch("Start");
    Run(1);
    Touch("Fish");
    for (int tap = 0; tap < 5; ++tap)
        Hand::Tap(Hand::Middle(*Reachable("Paper")) + Point{-274, 114}); // the eye, which is black and can't be painted
    Touch("Shut");
    Run(0.2f);
    Paint("Fish", 4, "Done");
    Paint("Fish", 4, "Done");
    EXPECT_FALSE(GameStore::Has("Fish_Done"));
    Paint("Fish", 5, "Done");
    Paint("Fish", 5, "Done");
    Paint("Car", 3, "Shut");
    Paint("Cat", 2, "Done");
    EXPECT_TRUE(Reachable("Cat")->Find("Star")->IsShown());
    Look("menu");
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, before + 200);
}
