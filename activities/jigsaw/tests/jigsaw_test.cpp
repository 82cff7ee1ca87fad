#include "activities/jigsaw/piece_behaviours.h"
#include "activities/jigsaw/pp_puzzle_controller.h"
#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/tests/playing_pages.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include <set>

using namespace jigsaw;

class Jigsaw : public PlayingPages {
protected:
    static PPPuzzleController& Board() { return The<PPPuzzleController>(); }
    static Object& Piece(int cell) { return *Board().Pieces().at(cell); }
    static Point Cell(int cell) { return Hand::Middle(*Board().Find("BackgroundCollider" + std::to_string(cell))); }

    /// The pieces that a finger can take now.
    static std::vector<int> Offered()
    {
        std::vector<int> cells;
        for (int cell = 0; cell < int(Board().Pieces().size()); ++cell)
            if (Piece(cell).IsShown() && Hand::CanReach(Piece(cell)))
                cells.push_back(cell);
        return cells;
    }

    static void Place(int count)
    {
        for (int i = 0; i < count; ++i) {
            const int cell = Offered().at(0), before = Board().NoOfPiecesPlaced();
            Drag(Piece(cell), Cell(cell));
            ASSERT_EQ(Board().NoOfPiecesPlaced(), before + 1);
        }
    }

    static void Finish(const std::string& name)
    {
        Place(int(Board().Pieces().size()) - Board().NoOfPiecesPlaced() - 2);
        Look(name);
        Place(2);
        EXPECT_TRUE(Shows("ActualPuzzle"));
        Wait(4);
        Look(name + "_whole");
        ExpectEnding();
    }
};

TEST_F(Jigsaw, OnePieceAtATimeWithAMistakeReachesTheSchool)
{
    OpenAsHomework("Jigsaw_2");
    Wait(0.5);
    ASSERT_EQ(Offered(), std::vector{0});
    const Point tray = Hand::Middle(Piece(0));
    Hand::Press(tray);
    Hand::MoveTo(Cell(5));
    Wait(0.3);
    EXPECT_LT(Piece(0).Find<Image>("Face")->Tint()._g, 0.9f) << "it blinks on a wrong cell";
    Look("wrong");
    Hand::Release();
    WaitUntil([] { return !The<ColorAnimator>().IsPlaying(); });
    Wait(0.5);
    EXPECT_EQ(Piece(0).Find<Image>("Face")->Tint()._g, 1);
    EXPECT_LT(Distance(Hand::Middle(Piece(0)), tray), 1);
    EXPECT_EQ(Board().NoOfPiecesPlaced(), 0);

    Place(2);
    EXPECT_EQ(Offered().size(), 1u);
    Tap("Again");
    Wait(0.5);
    ASSERT_EQ(Offered(), std::vector{0});
    EXPECT_LT(Distance(Hand::Middle(Piece(0)), tray), 1);
    Finish("one");
    WaitUntil([] { return IsDoneAtSchool("Jigsaw_2"); });
}

TEST_F(Jigsaw, ASmallHandTakesAPieceByItsTabAndLetsGoBesideItsCell)
{
    Open("Jigsaw_3");
    const struct {
        Point _from; // where the finger lets go, in cells from the middle of the piece's own cell
        bool _onTablet, _onPhone;
    } places[] = {{{0, 0.45f}, true, true},
                  {{0, 0.55f}, false, false}, // nearer to the next cell
                  {{-0.7f, 0}, false, true},
                  {{-1, 0}, false, false}};
    for (const auto& [from, onTablet, onPhone] : places)
        for (const bool isPhone : {false, true}) {
            SCOPED_TRACE(testing::Message() << from._x << ' ' << from._y << (isPhone ? " on a phone" : ""));
            Screen::SetMillimetres(isPhone ? 68 : 136);
            Board().Reset();
            Wait(0.5);
            const Point tab = Hand::PlaceOf(Piece(0), {Board().CellSize()._x * 0.65f, 0, 0});
            Hand::Drag(tab, Cell(0) + from * Board().CellSize());
            EXPECT_EQ(Board().NoOfPiecesPlaced(), isPhone ? onPhone : onTablet);
        }

    Place(8 - Board().NoOfPiecesPlaced());
    const int last = Offered().at(0);
    const float toOthers = Cell(last)._y > Cell(4)._y ? -0.8f : 0.8f;
    Hand::Drag(Hand::Middle(Piece(last)), Cell(last) + Point{0, toOthers} * Board().CellSize());
    EXPECT_EQ(Board().NoOfPiecesPlaced(), 9) << "only one place was free";
    Screen::SetMillimetres(0);
}

TEST_F(Jigsaw, ATapPlacesNoPieceThatWaitsBesideItsCell)
{
    Screen::SetMillimetres(68);
    Open("Jigsaw_9");
    for (int round = 0; round < 6; ++round) {
        Wait(3);
        for (const int piece : Offered())
            for (const float side : {-0.65f, 0.65f}) {
                Hand::Tap(Hand::PlaceOf(Piece(piece), {side * Board().CellSize()._x, 0, 0}));
                Wait(0.6);
            }
        EXPECT_EQ(Board().NoOfPiecesPlaced(), 0);
        Board().Reset(); // the waiting pieces change places
    }
    Screen::SetMillimetres(0);
}

TEST_F(Jigsaw, TheColumnSlidesToEveryPiece)
{
    Open("Jigsaw_7");
    Wait(0.5);
    Look("column_start");
    const std::vector<int> first = Offered();
    std::set<int> seen(first.begin(), first.end());
    for (const char* button : {"Later", "Earlier"})
        for (int taps = 0; taps < 11; ++taps) {
            Tap(button);
            Wait(0.3);
            ASSERT_EQ(Offered().size(), 3u);
            for (const int cell : Offered())
                seen.insert(cell);
        }
    EXPECT_EQ(seen.size(), 12u);
    EXPECT_EQ(Offered(), first);
    Finish("column");
}

TEST_F(Jigsaw, PiecesOfAFileSpreadAroundTheBoardAndAgainAfterAReset)
{
    Open("Jigsaw_11");
    Drag(Piece(0), Cell(4));
    Wait(1.5);
    Look("around_start");
    EXPECT_EQ(Offered().size(), 9u);
    Place(3);
    Tap("Again");
    Wait(0.3);
    EXPECT_TRUE(Offered().empty()) << "the picture is shown whole first";
    Look("around_fitted");
    Wait(1.5);
    EXPECT_EQ(Offered().size(), 9u);
    Finish("around");
}

TEST_F(Jigsaw, AWebPageFetchesTheFileAndASecondFingerTakesNothing)
{
    PuzzlePieceMaker::IsPMFileSupportedPlatform = false;
    OpenAsHomework("Jigsaw_11");
    Wait(2);
    PuzzlePieceMaker::IsPMFileSupportedPlatform = true;
    ASSERT_EQ(Offered().size(), 9u);

    Input::AllowSeveralTouches(true);
    Hand::Press(Hand::Middle(Piece(0)));
    Hand::Tap(Hand::Middle(Piece(1)), 1);
    EXPECT_EQ(Board().HeldPiece(), &Piece(0));
}

TEST_F(Jigsaw, TheFinishedPictureCanBeCarriedAndAResetBringsTheBoardBack)
{
    OpenAsHomework("Jigsaw_1");
    Wait(0.5);
    const Point tray = Hand::Middle(Piece(0));
    Place(4);
    Drag(Seen("ActualPuzzle"), {900, 800});
    EXPECT_LT(Distance(Hand::Middle(Seen("ActualPuzzle")), Point{900, 800}), 1);

    Wait(3);
    Board().Reset();
    Wait(5);
    EXPECT_FALSE(Shows("WinScreen") || Shows("ActualPuzzle"));
    EXPECT_TRUE(Board().Get<Image>()->IsOn());
    EXPECT_LT(Distance(Hand::Middle(Piece(0)), tray), 1);
}

TEST_F(Jigsaw, ABoardThatCannotBeCutOrReadSaysSoAndLetsTheChildGo)
{
    const struct {
        const char *name, *members;
        bool readsDirectly, stays;
    } cases[] = {
        {"NoPicture", R"("PiecesDisplayMode": "AroundPieces")", true, true},
        {"NoShapes", R"("PuzzleImage": "Activities/jigsaw/made/cow")", true, true},
        {"NoFile", R"("UseFilePath": true, "PMFilePath": "lost.pm")", true, false},
        {"NoAnswer", R"("UseFilePath": true, "PMFilePath": "lost.pm")", false, true},
    };
    for (const auto& [name, members, readsDirectly, stays] : cases) {
        SCOPED_TRACE(name);
        OpenAsHomework("Jigsaw_3");
        Object& view = *Board().Owner().Parent();
        Board().Owner().Destroy();
        const int errors = ErrorCount();
        PuzzlePieceMaker::IsPMFileSupportedPlatform = readsDirectly;
        const std::string data =
            std::string(R"({ "use": "Activities/jigsaw/Board", "jigsaw.PPPuzzleController": {)") + members + "} }";
        const Ref<Object> board = &Copy(*Pack(name, data), &view);
        Wait(2.5); // meanwhile the activity tries to show a hint, which must not cause a second error
        PuzzlePieceMaker::IsPMFileSupportedPlatform = true;
        EXPECT_EQ(bool(board), stays);
        if (board)
            board->Get<PPPuzzleController>()->Reset();
        EXPECT_EQ(ErrorCount(), errors + 1);
        EXPECT_FALSE(Shows("WinScreen"));
        Tap("Ok");
        Wait(3);
        EXPECT_FALSE(PageActivity::Instance);
        EXPECT_FALSE(IsDoneAtSchool("Jigsaw_3"));
    }
    Do("forgive");
}

TEST_F(Jigsaw, WithoutTheFinishedPictureTheEndingIsLeftToOthers)
{
    OpenAsHomework("Jigsaw_1");
    Wait(0.5);
    Board().ToggleActualImageOnPuzzleComplete(false);
    Place(4);
    Wait(7);
    EXPECT_FALSE(Shows("Again")) << "OnPuzzleComplete was heard";
    EXPECT_FALSE(Shows("WinScreen") || Shows("ActualPuzzle"));
    EXPECT_TRUE(Piece(0).IsShown());
}
