#include "activities/page/common/tests/playing_pages.h"
#include "backend/services/student_service.h"
#include "content/engines/common_game_handler.h"
#include "core/audio/audio_manager.h"
#include "engine/device/device.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/storage/settings.h"
#include "templates/tracing/numbers/common_util.h"
#include "templates/tracing/numbers/screens.h"
#include "templates/tracing/tests/ways.h"
#include "templates/tracing/tests/whole_hand.h"
#include "templates/tracing/tests/wobbling.h"
#include "tests/driver/small_hand.h"
#include <fmt/format.h>

using namespace tracing;

namespace {

class Numerals : public PlayingPages {
protected:
    static NumbersGameController& Game() { return The<NumbersGameController>(); }
    static Path& Stroke(size_t index) { return *Game().shape->paths[index]; }

    static std::vector<std::vector<Point>> Ways()
    {
        std::vector<std::vector<Point>> ways;
        while (ways.size() < Game().shape->paths.size())
            ways.push_back(WayOf(*Game().shape, ways.size()));
        return ways;
    }
    static void Draw(const std::vector<Point>& line, float speed = Hand::UsualSpeed)
    {
        Hand::Stroke(line, speed);
        Wait(0.05);
    }
    static void Choose(int id)
    {
        TableShape::selectedShape = id;
        Game().CreateShape();
    }
};

}

TEST_F(Numerals, TheSideOfTheHandOnTheGlassHindersNone)
{
    for (const float lead : HandsLeads) {
        Open("TraceNumbers_1");
        Wait(0.5);
        for (const std::vector<Point>& way : Ways())
            WriteWithWholeHand(way, lead);
        EXPECT_TRUE(Game().shape->completed) << lead;
    }
}

TEST_F(Numerals, AHandHindersNoneWhereverItLies)
{
    WriteWithEachHand([](const auto& write) {
        Open("TraceNumbers_1");
        Wait(0.5);
        for (const std::vector<Point>& way : Ways())
            write(way);
        EXPECT_TRUE(Game().shape->completed);
    });
}

TEST_F(Numerals, AHandThatHasSlidOffLeavesThemToTheFinger)
{
    constexpr int Side = 2;
    Open("TraceNumbers_1");
    Wait(0.5);
    const std::vector<Point> line = Ways()[0];
    Hand::Press(line[0], Side);
    Hand::MoveTo(line[0] + Point{400, 0}, 0.4f, Side);
    Wait(0.5);
    Draw(line);
    EXPECT_TRUE(Stroke(0).completed);
    Hand::Release(Side);
}

TEST_F(Numerals, EachTakesAChildsHandButNotBackwardsOrOutOfOrder)
{
    for (const float speed : {Slow, Hasty}) {
        Random::Seed(1); // with another seed, the wild wobble may spoil a stroke: about one in a hundred
        speed == Slow ? Open("TraceNumbers_1") : OpenAsHomework("TraceNumbers_1");
        Wait(0.5);
        Tap("Previous");
        Tap("Previous");
        for (int number = 0; number <= 10; ++number) {
            SCOPED_TRACE(number);
            ASSERT_EQ(Game().shape->GetTitle(), std::to_string(number));
            const auto ways = Ways();
            Draw({ways[0].rbegin(), ways[0].rend()}, speed);
            if (ways.size() > 1)
                Draw(ways[1], speed);
            EXPECT_FALSE(Stroke(ways.size() - 1).completed);
            ASSERT_FALSE(Stroke(0).completed);
            for (const std::vector<Point>& way : ways)
                Draw(Wobbling(way), speed);
            ASSERT_TRUE(Game().shape->completed);
            Wait(1);
            Look("numeral" + std::to_string(number));
            EXPECT_EQ(The<PageStars>().LitCount(), (number >= 1) + (number >= 5) + (number >= 10));
            Wait(1.1);
        }
        ExpectEnding();
    }
    EXPECT_TRUE(IsDoneAtSchool("TraceNumbers_1"));
}

TEST_F(Numerals, OnAPhoneNoStrokeIsWrittenFromItsEnd)
{
    Screen::SetMillimetres(68);
    OpenAsHomework("TraceNumbers_1");
    Wait(0.5);
    for (int id = 1; id <= 11; ++id) {
        Choose(id);
        const auto ways = Ways();
        for (size_t stroke = 0; stroke < ways.size(); ++stroke) {
            const std::vector<Point>& way = ways[stroke];
            Hand::Tap(way.back());
            Draw({way.rbegin(), way.rend()});
            EXPECT_FALSE(Stroke(stroke).completed) << id << ", stroke " << stroke;
            Draw(way);
            EXPECT_TRUE(Stroke(stroke).completed) << id << ", stroke " << stroke;
        }
    }
    Screen::SetMillimetres(0);
}

TEST_F(Numerals, AChildWhoLiftsItsFingerWhereOneStrokeEndsAndTheNextBeginsHearsNoMistake)
{
    OpenAsHomework("TraceNumbers_1");
    Wait(0.5);
    const std::vector<Point> first = Ways()[0];
    for (const bool isWhole : {false, true}) {
        Draw({first.begin(), isWhole ? first.end() : first.begin() + std::ssize(first) / 2});
        EXPECT_EQ(Stroke(0).completed, isWhole);
        EXPECT_NE(AudioManager::instance()->IsVoPlaying(), isWhole);
        Wait(2);
    }
}

TEST_F(Numerals, OneMovementRunsOnAndAnUnfinishedStrokeDrains)
{
    OpenAsHomework("TraceNumbers_1");
    Wait(0.5);
    Choose(9);
    const auto eight = Ways();
    Look("waiting");
    Hand::Press(eight[0][0]);
    Hand::MoveAlong(eight[0]);
    Hand::MoveAlong({eight[1].begin(), eight[1].begin() + std::ssize(eight[1]) / 2});
    Look("midway");
    EXPECT_TRUE(Stroke(0).completed);
    EXPECT_NEAR(Stroke(1).FillImage().Fill(), 0.5, 0.1);
    Hand::MoveTo({100, 100}, 0.2f);
    Hand::Release();
    Wait(1.2);
    EXPECT_EQ(Stroke(1).FillImage().Fill(), 0);
    EXPECT_TRUE(Shows("TracingHand"));

    for (const char* answer : {"NoButton", "YesButton"}) {
        EXPECT_TRUE(Stroke(0).completed);
        Tap("Erase");
        Wait(0.3);
        Look("erase");
        Tap(answer);
        Wait(0.3);
    }
    EXPECT_FALSE(Stroke(0).completed);
    Wait(35);
    EXPECT_EQ(The<Progress>().starsNumber, 2);

    std::string did;
    Device::Did.Add(&Game(), [&](std::string_view what) { did += what; });
    Tap("Print");
    WaitUntil([&] { return did.find("tracing_numeral_8.pdf") != did.npos; });
}

TEST_F(Numerals, TheAlbumKeepsColoursAndTurnsItsPages)
{
    OpenAsHomework("TraceNumbers_1");
    Wait(0.5);
    for (const std::vector<Point>& way : Ways())
        Draw(way);
    const Colour written = Stroke(0).FillImage().Tint();
    DataManager::SaveShapeStars(2, 2);
    Tap("OpenAlbum");
    Wait(2.5);
    Look("album");
    const Image& kept = Seen("Shape-2").GetBelow<Path>()->FillImage();
    EXPECT_EQ(kept.Fill(), 1);
    EXPECT_NEAR(kept.Tint()._g, written._g, 0.001);
    Do("expect Collected text \"2/33\"");

    const Point middle = Hand::Middle(Seen("Slider"));
    for (const int page : {1, 0}) {
        Hand::Stroke({middle, middle + Point{300, 0}}, 3000);
        Wait(1);
        EXPECT_EQ(The<ScrollSlider>().currentGroupIndex, page);
    }
    Tap("Pointer-02");
    Wait(1);
    Look("album2");
    Tap("Shape-8");
    Wait(0.1);
    EXPECT_EQ(Game().shape->GetTitle(), "7");
    Tap("OpenAlbum");
    Wait(0.2);
    EXPECT_TRUE(Hand::CanReach(Seen("Shape-8")));

    const auto isKept = [] {
        The<ShapesTable>().CreateShapes();
        return The<ShapesTable>().shapes[1]->Owner().GetBelow<Path>()->FillImage().Fill() == 1;
    };
    int64_t& child = School()._currentStudent->_studentId;
    ++child;
    EXPECT_FALSE(isKept()) << "its sister has written none";
    The<UIEvents>().ResetGame();
    --child;
    EXPECT_TRUE(isKept());
    Settings::Set("Other", 1);
    The<UIEvents>().ResetGame();
    EXPECT_FALSE(isKept());
    EXPECT_TRUE(Settings::Has("Other"));
}

TEST_F(Numerals, ASingleNumeralWinsAllStarsButNotForTheNext)
{
    OpenAsHomework("TraceNumbers_2");
    // The button that is tapped as soon as the numeral is written, and how many stars are lit after that.
    const std::pair<const char*, int> waysOn[] = {{"Previous", 0}, {"Next", 3}};
    for (const auto& [button, stars] : waysOn) {
        Wait(0.5);
        for (const std::vector<Point>& way : Ways())
            Draw(way);
        Tap(button);
        Wait(1.2);
        EXPECT_EQ(The<PageStars>().LitCount(), stars) << button;
        if (stars == 0)
            Tap("Next");
    }
    ExpectEnding();
}

TEST_F(Numerals, ScenePartsOpenCloseAndMakeWhatIsMissing)
{
    OpenAsHomework("TraceNumbers_2");
    Pack("Parts/Spark", "{}");
    Pack("Parts/Win", R"({ "Animator": { "states": [{ "name": "Rest" }] },
        "tracing.WinDialog": { "starsFading": ["First", "Second"] },
        "tracing.Logo": { "sleepTime": 1, "nextSceneName": "Album" },
        "tracing.StarsEffect": { "effectTemplate": { "use": "Parts/Spark" }, "starsEffectParent": "." },
        "tracing.SingletonManager": { "values": [{ "use": "Parts/Spark" }, { "use": "Parts/Spark" }] },
        "children": [ { "name": "First", "Animator": { "states": [{ "name": "Rest" }] } },
                      { "name": "Second", "Animator": { "states": [{ "name": "Rest" }] } } ] })");
    Object& win = Copy(*Packed("Parts/Win"), &Game().Owner());
    FindObject("Spark")->Destroy();
    EXPECT_FALSE(FindObject("Spark"));
    win.Send("CreateStarsEffect");
    EXPECT_TRUE(win.Find("Spark"));
    win.Send("FadeStars");
    Wait(1.2);
    EXPECT_TRUE(win.Find<Animator>("First")->Bool("Running"));
    EXPECT_FALSE(win.Find<Animator>("Second")->Bool("Running"));
    EXPECT_TRUE(Shows("Album"));
}

TEST_F(Numerals, EveryKindOfFillMeasuresFromItsOwnStart)
{
    OpenAsHomework("TraceNumbers_2");
    const std::pair<std::string, float> kinds[] = {{R"("fillMethod": "Point")", 1},
                                                   {R"("fillMethod": "Linear")", 0.25f},
                                                   {R"("fillMethod": "Linear", "flip": true)", 0.75f},
                                                   {R"("fillMethod": "Linear", "type": "Horizontal")", 0.4f}};
    for (int count = 0; const auto& [members, filled] : kinds) {
        const std::string name = "Parts/Path" + std::to_string(++count);
        Pack(name, R"({ "rect": [0, 0, 200, 400], "tracing.Path": { )" + members +
                       R"( }, "children": [{ "name": "Start" }] })");
        const Object& stroke = Copy(*Packed(name), &Game().Owner());
        float quarter = Path::FirstQuarter;
        EXPECT_NEAR(*stroke.Get<Path>()->FillAt(Hand::PlaceOf(stroke, {20, 100, 0}), quarter), filled, 0.01) << members;
    }
}

TEST_F(Numerals, APointIsWrittenByATap)
{
    OpenAsHomework("TraceNumbers_1");
    Wait(0.5);
    Pack("Parts/Path-1-2", R"({ "rect": [0, 0, 200, 200], "tracing.Path": { "fillMethod": "Point" }, "children": [
        { "name": "Start", "tag": "Start", "rect": [0, 0, 200, 200], "tracing.TracingArea": {} },
        { "name": "Numbers" }, { "name": "Fill", "tag": "Fill", "Image": {} }] })");
    Path& dot = *Copy(*Packed("Parts/Path-1-2"), &Game().shape->Owner()).Get<Path>();
    Game().shape->paths = {&dot};
    Hand::Tap(Hand::Middle(dot.Owner()));
    EXPECT_TRUE(dot.completed);
}

TEST_F(Numerals, ATapFillsNothingAndAnArcTakesNoShortCut)
{
    OpenAsHomework("TraceNumbers_1");
    Wait(0.5);
    for (int id = 1; id <= 11; ++id) {
        Choose(id);
        const auto ways = Ways();
        for (size_t n = 0; n < ways.size(); ++n) {
            Hand::Tap(ways[n][0]);
            EXPECT_FALSE(Stroke(n).completed) << id << " " << n;
            Draw(ways[n], Hasty);
        }
    }
    Choose(1);
    const std::vector<Point> round = Ways()[0];
    float quarter = Path::FirstQuarter;
    EXPECT_FALSE(Stroke(0).FillAt(round[round.size() / 2], quarter));
    EXPECT_TRUE(Stroke(0).FillAt(round[2], quarter));
}

TEST_F(Numerals, TheBackKeyClosesTheAlbumAndNotTheActivity)
{
    OpenAsHomework("TraceNumbers_2");
    Wait(0.5);
    for (const std::vector<Point>& way : Ways())
        Draw(way);
    Tap("OpenAlbum"); // while the stars are still coming
    Wait(1.5);
    Look("album_single");
    Do("expect PageNumber text \"1/1\"");
    Do("key Escape");
    Wait(2.5);
    ASSERT_TRUE(Shows("Erase"));
    EXPECT_FALSE(Shows("YesButton"));
    EXPECT_EQ(The<PageStars>().LitCount(), 0);
    Tap("Previous");
    Wait(1);
    Look("zero");
}

TEST_F(Numerals, AChosenPencilColoursTheStroke)
{
    OpenAsHomework("TraceNumbers_2");
    Wait(0.5);
    Pack("Parts/Pencil", R"({ "tracing.Pencil": { "value": "#0000FF" } })");
    Object& pencil = Copy(*Packed("Parts/Pencil"), &Game().Owner());
    The<UIEvents>().PencilClickEvent(&pencil);
    Draw(Ways()[0]);
    EXPECT_EQ(Stroke(0).FillImage().Tint()._b, 1);
    EXPECT_EQ(Stroke(0).FillImage().Tint()._r, 0);

    AudioSources::instance()->PlayBubbleSFX();
    EXPECT_TRUE(FindObject("one shot audio"));
}

TEST_F(Numerals, TheHandShrinksAndItsPlaceCountsFromTheTop)
{
    OpenAsHomework("TraceNumbers_1");
    Wait(0.5);
    const Object& hand = *Game().Find("Game/Cursor");
    const float before = CommonUtil::RectTransformToScreenSpace(hand)._width;
    Game().SetHandClickSize();
    const Rectangle seen = CommonUtil::RectTransformToScreenSpace(hand);
    EXPECT_NEAR(seen._width, before / 1.2f, 0.1f);
    EXPECT_NEAR(seen._y + hand.WorldPosition()._y, Screen::Height(), 0.1f);
    Game().SetHandDefaultSize();
    EXPECT_NEAR(CommonUtil::RectTransformToScreenSpace(hand)._width, before, 0.1f);
    EXPECT_EQ(CommonUtil::GetRandomColor()._a, 1);
}

TEST_F(Numerals, AChildWhoGoesOnDrawingOnAWrittenNumeralHearsNoMistake)
{
    OpenAsHomework("TraceNumbers_1");
    Wait(0.5);
    const auto ways = Ways();
    for (const std::vector<Point>& way : ways)
        Draw(way);
    Draw(ways[1]);
    EXPECT_FALSE(AudioManager::instance()->IsVoPlaying());
    Hand::Press(ways[0][0]);
    // The finger still scribbles when the next numeral comes.
    for (const float height : {200, -200, 300, -300, 200, -200, 300, -300})
        Hand::MoveTo({ways[0][0]._x + height, 700 + height}, 0.3f);
    EXPECT_EQ(Game().shape->GetTitle(), "2");
    Hand::Release();
    Wait(0.05);
    EXPECT_FALSE(AudioManager::instance()->IsVoPlaying());
}

TEST_F(Numerals, TheNextOneWaitsWhileTheChildIsAskedWhetherToLeave)
{
    OpenAsHomework("TraceNumbers_1");
    Wait(0.5);
    for (const std::vector<Point>& way : Ways())
        Draw(way);
    Do("key Escape");
    Wait(3);
    EXPECT_EQ(Game().shape->GetTitle(), "1");
    Tap("NoButton");
    Wait(0.3);
    EXPECT_EQ(Game().shape->GetTitle(), "2");
    Draw(Ways()[0]);
    EXPECT_TRUE(Stroke(0).completed);
}

TEST_F(Numerals, TheBackKeyAsksBeforeLeaving)
{
    OpenAsHomework("TraceNumbers_1");
    const std::vector<Point> way = Ways()[0];
    for (const char* answer : {"NoButton", "YesButton"}) {
        Do("key Escape");
        Wait(0.3);
        Look("exit");
        Draw(way);
        EXPECT_FALSE(Stroke(0).completed) << "behind the dialog";
        Tap(answer);
        Wait(0.3);
    }
    WaitUntil([] { return !CommonGameHandler::instance(); });
}

TEST_F(Numerals, ArrowKeysGoRoundAnAlbumOfThreePages)
{
    OpenAsHomework("TraceNumbers_2");
    Wait(0.5);
    auto& shapes = ShapesManager::instance()->shapes;
    shapes.resize(13, shapes[0]);
    Tap("OpenAlbum");
    Wait(0.3);
    EXPECT_FALSE(Shows("Shape-13"));
    Do("key Right");
    Wait(1.5);
    Do("expect PageNumber text \"3/3\"");
    EXPECT_TRUE(Hand::CanReach(Seen("Shape-13")));
}

TEST_F(Numerals, ScribblesHardlyEverWriteOne)
{
    Random::Seed(1);
    for (const float millimetres : {136, 68}) {
        Screen::SetMillimetres(millimetres);
        OpenAsHomework("TraceNumbers_1");
        Wait(0.5);
        int written = 0;
        for (int id = 1; id <= 11; ++id) {
            Choose(id);
            const auto ways = Ways();
            SmallHand::Scribble();
            for (int times = 0; times < 30 && !Game().shape->completed; ++times)
                Draw(ways[size_t(Game().shape->GetCurrentPathIndex())]);
            SmallHand::PutAway();
            written += Game().shape->completed;
        }
        EXPECT_LE(written, 1) << "on " << millimetres;
    }
    Screen::SetMillimetres(0);
}

TEST_F(Numerals, AChildWhoScribblesOnLosesTheStrokeAndIsTold)
{
    OpenAsHomework("TraceNumbers_1");
    Wait(0.5);
    const std::vector<Point> way = Ways()[0];
    for (const bool beginsAsStroke : {true, false}) {
        WaitUntil([] { return !AudioManager::instance()->IsVoPlaying(); });
        Hand::Press(beginsAsStroke ? way[0] : way.back() + Point{400, 0});
        if (beginsAsStroke)
            Hand::MoveAlong(way);
        EXPECT_EQ(Stroke(0).completed, beginsAsStroke);
        for (const Point corner : {Point{-300, -200}, Point{300, -300}, Point{-300, -400}, Point{300, -500}})
            Hand::MoveTo(way.back() + corner, 0.1f);
        Hand::Release();
        Wait(0.05);
        EXPECT_FALSE(Stroke(0).completed);
        EXPECT_TRUE(AudioManager::instance()->IsVoPlaying()) << beginsAsStroke;
    }
    Draw(way);
    EXPECT_TRUE(Stroke(0).completed);
}

TEST_F(Numerals, AChildWhoGoesBackOverAStrokePastItsEndOrColoursItInKeepsIt)
{
    const auto thereAndBack = [](const std::vector<Point>& way) {
        std::vector<Point> line = way;
        line.insert(line.end(), way.rbegin(), way.rend());
        line.insert(line.end(), way.begin(), way.end());
        return line;
    };
    const auto pastItsEnd = [](std::vector<Point> way) {
        way.push_back(Towards(way.back(), way[way.size() - 2], -400));
        return way;
    };
    const auto colouringIn = [](const std::vector<Point>& way) {
        std::vector<Point> line{way[0]};
        for (size_t i = 1; i < way.size(); ++i) {
            const Point along = Towards({}, way[i] - way[i - 1], 1);
            line.push_back(way[i] + Point{-along._y, along._x} * (i % 2 ? 110.f : -110.f));
        }
        line.push_back(way.back());
        return line;
    };
    for (const float millimetres : {136, 68}) {
        Screen::SetMillimetres(millimetres);
        OpenAsHomework("TraceNumbers_1");
        Wait(0.5);
        for (int id = 1; id <= 11; ++id) {
            Choose(id);
            const auto ways = Ways();
            for (const bool colours : {false, true}) {
                Choose(id);
                Wait(0.3);
                for (size_t stroke = 0; stroke < ways.size(); ++stroke) {
                    const bool isLast = stroke + 1 == ways.size();
                    const std::vector<Point> line = colours ? colouringIn(ways[stroke]) : thereAndBack(ways[stroke]);
                    Draw(isLast ? pastItsEnd(line) : line);
                    SCOPED_TRACE(fmt::format("{}, stroke {} on {}, {}", id, stroke, millimetres, colours));
                    EXPECT_TRUE(Stroke(stroke).completed);
                    EXPECT_EQ(Game().shape->completed, isLast);
                    EXPECT_FALSE(AudioManager::instance()->IsVoPlaying());
                }
            }
        }
    }
    Screen::SetMillimetres(0);
}
