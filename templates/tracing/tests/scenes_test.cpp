#include "activities/page/common/tests/playing_pages.h"
#include "content/hints/hint_manager.h"
#include "content/hints/way_on.h"
#include "engine/device/device.h"
#include "engine/draw/graphic.h"
#include "engine/scene/screen.h"
#include "engine/ui/button.h"
#include "shell/popups/qirel_utility.h"
#include "templates/tracing/drawing/from_to.h"
#include "templates/tracing/scenes/letters_and_shapes.h"
#include "templates/tracing/scenes/matching_shapes.h"
#include "templates/tracing/scenes/tracing_cards.h"
#include "templates/tracing/tests/ways.h"
#include "templates/tracing/tests/whole_hand.h"
#include "templates/tracing/tests/wobbling.h"
#include "templates/tracing/toolkit/hierrachy_manager.h"
#include "templates/tracing/toolkit/smooth_curve.h"

using namespace tracing;

namespace {

class Tracing : public PlayingPages {
protected:
    void SetUp() override { StrokeActivity::Places->clear(); }

    static void Draw(const std::vector<Point>& line, float speed = Hand::UsualSpeed)
    {
        line.size() > 1 ? Hand::Stroke(line, speed) : Hand::Tap(line[0]);
        Wait(0.05);
    }
    static Point OnPaper(float x, float y) { return Hand::Middle(Seen("Paper")) + Point{x, y}; }
    static size_t Strokes() { return Seen("Strokes").ChildCount(); }
    static StrokeActivity& Series() { return *PageActivity::Running<StrokeActivity>(); }
    static int Stars() { return The<PageStars>().LitCount(); }

    static void TraceItem(float speed)
    {
        const Object& item = Series().Item();
        SCOPED_TRACE(item.NameText());
        std::vector<Point> backwards = WayOf(item, 0);
        std::ranges::reverse(backwards);
        Draw(backwards, Hasty);
        EXPECT_EQ(Strokes(), 0u) << "backwards";
        for (size_t part = 0; part < HandsOf(item)._HandTut.size(); ++part)
            Draw(Wobbling(WayOf(item, part)), speed);
        ASSERT_TRUE(IsComplete(item));
        EXPECT_EQ(Strokes(), HandsOf(item)._HandTut.size());
        Look(std::string(item.NameText()));
    }
    static void TraceAll(float speed)
    {
        while (!Series().HasWon() && !HasFatalFailure()) {
            TraceItem(speed);
            WaitUntil([] { return Series().HasWon() || !Series().letterDone; });
        }
        ExpectEnding();
    }
};

}

TEST(SmoothCurve, IsTheBezierCurveOfAllPoints)
{
    const std::vector<Point3> curve = SmoothCurve::MakeSmoothCurve({{0, 0, 0}, {0, 8, 0}, {8, 8, 0}}, 3);
    ASSERT_EQ(curve.size(), 9u);
    EXPECT_LT(Distance(curve[4], Point3{2, 6, 0}), 1e-4f);
    EXPECT_LT(Distance(curve[2], Point3{0.5f, 3.5f, 0}), 1e-4f);
    EXPECT_EQ(curve.back(), (Point3{8, 8, 0}));
}

TEST_F(Tracing, EveryLetterAndShapeTakesAChildsHandButNotBackwards)
{
    for (const std::string content :
         {"TraceLetters_1", "TraceLetters_2", "TraceLetters_3", "TraceLetters_4", "TraceLetters_5", "TraceShapes_1"})
        for (const float speed : {Slow, Hasty}) {
            OpenAsHomework(content);
            TraceAll(speed);
            EXPECT_TRUE(IsDoneAtSchool(content));
        }
}

TEST_F(Tracing, TheSideOfTheHandOnTheGlassHindersNoLetter)
{
    for (const float lead : HandsLeads)
        for (const std::string content : {"TraceLetter_alif", "TraceLetter_tha", "TraceLetter_jim"}) {
            OpenAsHomework(content);
            const Object& item = Series().Item();
            for (size_t part = 0; part < HandsOf(item)._HandTut.size(); ++part)
                WriteWithWholeHand(WayOf(item, part), lead);
            EXPECT_TRUE(IsComplete(item)) << content << " " << lead;
        }
}

TEST_F(Tracing, AHandHindersNoStrokeWhereverItLies)
{
    WriteWithEachHand([](const auto& write) {
        const auto writeParts = [&](const Object& item) {
            // The item may be complete early: a hand that rests on a dot writes it.
            for (size_t strokes = 0; strokes < PartsOf(item).size() && !IsComplete(item); ++strokes)
                write(WayOf(item, size_t(FirstOpenPart(item))));
            EXPECT_TRUE(IsComplete(item)) << item.NameText();
        };
        for (const std::string content : {"TraceLetter_tha", "TraceLetter_jim", "TraceShapes_1", "TraceCards_1"}) {
            OpenAsHomework(content);
            writeParts(Series().Item());
        }
        OpenAsHomework("MatchShapes_1");
        writeParts(The<MatchingShapes_Manager>().Page());
        OpenAsHomework("FromTo_1");
        WaitUntil([] { return !The<FromTo_Template>().letterDone; });
        write(WayOf(Seen("fish"), 0));
        EXPECT_TRUE(The<FromTo_Template>().letterDone);
    });
}

TEST_F(Tracing, AHandThatSlidesAlongAboveItsFingerHindersNoLetter)
{
    constexpr Point LeftAndAbove{-500, 100};
    for (const float lead : {0.05f, 0.2f, 0.4f}) {
        OpenAsHomework("TraceLetter_alif");
        WriteWithWholeHand(WayOf(Series().Item(), 0), lead, LeftAndAbove);
        EXPECT_EQ(Strokes(), 1u) << lead;
    }
}

TEST_F(Tracing, AHandThatHasSlidOffTheLetterLeavesItToTheFinger)
{
    constexpr int Side = 2;
    OpenAsHomework("TraceLetter_tha");
    const std::vector<Point> line = WayOf(Series().Item(), 0);
    Hand::Press(line[0], Side);
    Hand::MoveTo(line[0] + Point{400, 300}, 0.4f, Side);
    Wait(0.5);
    Draw(line);
    EXPECT_EQ(Strokes(), 1u);
    Hand::Release(Side);
    EXPECT_EQ(Strokes(), 1u);
}

TEST_F(Tracing, AChildWhoThinksWhereALineBeginsKeepsItWhenAThumbComes)
{
    constexpr int Thumb = 2;
    OpenAsHomework("TraceLetter_tha");
    const std::vector<Point> line = WayOf(Series().Item(), 0);
    Hand::Press(line[0]);
    Wait(1);
    Hand::Press({60, 300}, Thumb);
    Wait(0.5);
    Hand::MoveAlong(line);
    Hand::Release();
    EXPECT_EQ(Strokes(), 1u);
    Hand::Release(Thumb);
}

TEST_F(Tracing, OnAPhoneAFingerMayTrembleFromMarkerToMarker)
{
    Screen::SetMillimetres(68);
    for (const std::string content : {"TraceLetter_alif", "TraceLetter_ra", "TraceLetter_tah"}) {
        OpenAsHomework(content);
        const Object& item = Series().Item();
        for (size_t part = 0; part < HandsOf(item)._HandTut.size(); ++part) {
            std::vector<Point> trembling;
            for (const Point point : WayOf(item, part)) {
                if (!trembling.empty())
                    trembling.insert(trembling.end(), {point, Towards(point, trembling.back(), 45)});
                trembling.push_back(point);
            }
            Draw(trembling);
        }
        EXPECT_TRUE(IsComplete(item)) << content;
    }
    Screen::SetMillimetres(0);
}

TEST_F(Tracing, OnAPhoneAStrokeMayBeginLateAndEndEarlyButNotBeADab)
{
    constexpr float Late = 120; // units (about five millimetres) that the stroke lacks at each end
    Screen::SetMillimetres(68);
    (*StrokeActivity::Places)["TraceShapes_1"] = 6; // the heart
    OpenAsHomework("TraceShapes_1");
    const Object& item = Series().Item();
    for (size_t part = 0; part < HandsOf(item)._HandTut.size(); ++part) {
        std::vector<Point> way = WayOf(item, part);
        Draw({way[way.size() / 2], way[way.size() / 2 + 2]});
        EXPECT_EQ(FirstOpenPart(item), int(part));
        std::erase_if(way, [from = way.front(), to = way.back()](Point point) {
            return Distance(point, from) < Late || Distance(point, to) < Late;
        });
        Draw(way);
    }
    EXPECT_TRUE(IsComplete(item));
    Screen::SetMillimetres(0);
}

TEST_F(Tracing, OnAPhoneAStrokeMayBeginBesideItsBeginningWhereItPassesAgain)
{
    constexpr float Beside = 150; // units: seven millimetres
    Screen::SetMillimetres(68);
    for (const std::string content : {"TraceLetter_ayn", "TraceLetter_ghayn"})
        for (const float angle : {0, 90, 180, 270}) {
            OpenAsHomework(content);
            std::vector<Point> way = WayOf(Series().Item(), 0);
            way.front() += DirectionOf(angle) * Beside;
            Draw(way);
            EXPECT_EQ(Strokes(), 1u) << content << " at " << angle;
        }
    Screen::SetMillimetres(0);
}

TEST_F(Tracing, MistakesAreErasedAndDoNotSpoilTheNextStroke)
{
    // This saved place lies beyond the end of the series, as if the series had become shorter.
    (*StrokeActivity::Places)["TraceLetter_tha"] = 3;
    OpenAsHomework("TraceLetter_tha");
    const Object& tha = Series().Item();
    Wait(1);
    Look("waiting");
    Draw(WayOf(tha, 1));
    EXPECT_EQ(Strokes(), 0u) << "a dot before the body";
    Draw({WayOf(tha, 0)[0], WayOf(tha, 0)[0] + Point{0, 500}});
    EXPECT_EQ(Strokes(), 0u) << "out of the letter";
    EXPECT_TRUE(Shows("Guide0/Hand"));
    EXPECT_EQ(HierrachyManager::getAParent(&Seen("Guide0/Hand"), tha.NameText()), &tha);
    EXPECT_EQ(HierrachyManager::getDirectChild(tha.Parent(), tha.NameText()), &tha);
    EXPECT_EQ(HierrachyManager::getDirectChild(nullptr, tha.NameText()), nullptr);
    EXPECT_EQ(HierrachyManager::FindActiveByName(tha.NameText()), &tha);
    EXPECT_EQ(HierrachyManager::FindActiveByTag("Letter"), HierrachyManager::FindAllActiveByTag("Letter").front());
    Draw(WayOf(tha, 0));
    Draw(WayOf(tha, 2));
    EXPECT_TRUE(Shows("Guide1/Hand")) << "it points at a dot that is still missing";
    Draw(WayOf(tha, 0));
    EXPECT_EQ(Strokes(), 2u) << "a failure leaves the finished dot alone";
    Draw(WayOf(tha, 1));
    Draw(WayOf(tha, 3));
    Wait(1.2);
    EXPECT_EQ(Stars(), 4);
    ExpectEnding();
}

TEST_F(Tracing, ScribblesAndStrokesOutOfOrderAreRefused)
{
    for (const std::string content : {"TraceLetters_1", "TraceLetters_3", "TraceLetters_5", "TraceShapes_1"}) {
        OpenAsHomework(content);
        while (!Series().HasWon()) {
            const Object& item = Series().Item();
            SCOPED_TRACE(item.NameText());
            const std::vector<Point> way = WayOf(item, 0);
            std::vector<Point> toAndFro = way, allOver{way.front()};
            toAndFro.insert(toAndFro.end(), way.rbegin(), way.rend());
            for (int n = 0; n < 12; ++n)
                allOver.push_back(way[size_t(Random::Whole(0, int(way.size())))] + Random::InDisc(100));
            allOver.push_back(way.back());
            Draw(toAndFro, Hasty);
            Draw(allOver, Hasty);
            if (HandsOf(item)._HandTut.size() > 1)
                Draw(WayOf(item, 1), Hasty);
            EXPECT_EQ(Strokes(), 0u);
            Series().LoadNextLetter();
        }
        ExpectEnding();
    }
}

TEST_F(Tracing, ASeriesGoesOnWhereThisChildLeftItAndNoOtherDoes)
{
    const auto begin = [](const std::string& content) {
        OpenAsHomework(content);
        Wait(0.5);
        return (*StrokeActivity::Places)[content];
    };
    const auto leave = [] {
        Tap("Back");
        WaitUntil([] { return !PageActivity::Instance; });
        Wait(0.5);
    };
    begin("TraceLetters_1");
    Series().LoadNextLetter();
    leave();
    EXPECT_EQ(begin("TraceLetters_2"), 0);
    leave();
    EXPECT_EQ(begin("TraceLetters_1"), 1);
    leave();
    QirelUtility::ForgetStudent();
    Do("child MARYAM000001");
    EXPECT_EQ(begin("TraceLetters_1"), 0);
}

TEST_F(Tracing, SmoothingLeavesSinItsTeeth)
{
    OpenAsHomework("TraceLetter_sin");
    const std::vector<Point> way = WayOf(Series().Item(), 0);
    Draw(way, Slow);
    const LineRendererAttributes& ink = The<LineRendererAttributes>();
    for (const Point point : way) {
        const auto distance = [&](Point3 inked) { return Distance(Hand::PlaceOf(ink.Owner(), inked), point); };
        EXPECT_LT(distance(std::ranges::min(ink.Points(), {}, distance)), 38) << "half the ink's width";
    }
}

TEST_F(Tracing, PrintGivesTheWorksheetOfWhatShows)
{
    for (const auto& [content, sheet] : {std::pair{"TraceLetters_1", "tracing_ba.pdf"},
                                         {"TraceShapes_1", "tracing_square.pdf"},
                                         {"ColourName_1", ".pdf"}}) {
        (*StrokeActivity::Places)[content] = 1;
        OpenAsHomework(content);
        Wait(0.5);
        std::string did;
        Device::Did.Add(PageActivity::Instance.Get(), [&](std::string_view what) { did = what; });
        Tap(Shows("Print") ? "Print" : "PrintButton");
        WaitUntil([&] { return did.starts_with("prints") && did.ends_with(sheet); });
        PageActivity::Instance->ShowWinScreen();
        ExpectEnding();
    }
}

TEST_F(Tracing, CardsTurnIntoPictures)
{
    Open("TraceCards_1");
    for (const int stars : {1, 1, 2, 2, 3}) {
        TraceItem(Hasty);
        Wait(4.2);
        Look("card");
        EXPECT_EQ(Stars(), stars);
        EXPECT_EQ(Strokes(), 0u);
        EXPECT_EQ(Seen("Picture").Get<Graphic>()->Opacity(), 1);
        Wait(2.9);
    }
    ExpectEnding();
    OpenAsHomework("TraceCards_2");
    TraceAll(Hasty);
}

TEST_F(Tracing, ShapesAreMatchedPageByPage)
{
    OpenAsHomework("MatchShapes_1");
    for (int page = 0; page < 4; ++page) {
        const Object& pairs = The<MatchingShapes_Manager>().Page();
        Draw({WayOf(pairs, 0).front(), WayOf(pairs, 1).back()});
        EXPECT_EQ(Strokes(), 0u);
        for (size_t part = 0; part < HandsOf(pairs)._HandTut.size(); ++part) {
            Look("matching");
            std::vector<Point> way = WayOf(pairs, part);
            if (page % 2)
                std::ranges::reverse(way); // a pair can be joined from either side
            Draw(Wobbling(way), Hasty);
        }
        Wait(1.6);
        EXPECT_EQ(Stars(), page + 1);
    }
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("MatchShapes_1"));
}

TEST_F(Tracing, UncheckedLinesRunThroughEveryRelease)
{
    OpenAsHomework("MatchShapes_2");
    Hand::Drag(Hand::Middle(Seen("Sky/Star0")), Hand::Middle(Seen("Sky/Star1")));
    Hand::Drag(Hand::Middle(Seen("Sky/Star1")), Hand::Middle(Seen("Sky/Star2")));
    Look("joining");
    EXPECT_EQ(The<LineRendererAttributes>().NumberOfPoints(), 3);
}

TEST_F(Tracing, TheCatGoesOnFromWhereItWasPutDown)
{
    OpenAsHomework("FromTo_1");
    for (const char* map : {"fish", "yarn", "house"}) {
        WaitUntil([] { return !The<FromTo_Template>().letterDone; });
        const std::vector<Point> way = WayOf(Seen(map), 0);
        const auto half = way.begin() + std::ssize(way) / 2;
        Draw({way.begin(), half + 1}, Slow);
        const Point rest = Hand::Middle(Seen("Cat"));
        Look(map);
        Draw({rest, Hand::Middle(Seen("Cactus0"))}, Slow);
        Wait(0.3);
        EXPECT_LT(Distance(Hand::Middle(Seen("Cat")), rest), 1);
        EXPECT_EQ(Strokes(), 1u);
        std::vector<Point> onwards(half, way.end());
        onwards.front() = rest;
        Draw(onwards, Slow);
        ASSERT_TRUE(The<FromTo_Template>().letterDone) << map;
    }
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("FromTo_1"));
}

TEST_F(Tracing, TheCatArrivesBehindAHastyFinger)
{
    OpenAsHomework("FromTo_1");
    for (const char* map : {"fish", "yarn", "house"}) {
        WaitUntil([] { return !The<FromTo_Template>().letterDone; });
        const std::vector<Point> way = WayOf(Seen(map), 0);
        Draw(way, Hasty);
        ASSERT_TRUE(The<FromTo_Template>().letterDone) << map;
    }
    ExpectEnding();
}

TEST_F(Tracing, TheCatFollowsAFingerThatMovesAtOnce)
{
    OpenAsHomework("FromTo_1");
    WaitUntil([] { return !The<FromTo_Template>().letterDone; });
    const std::vector<Point> way = WayOf(Seen("fish"), 0);
    Input::InjectDown(way[0]);
    Input::InjectMove(Towards(way[0], way[1], 40)); // in the same frame
    SteppedClock::Step();
    Hand::MoveAlong(way, Slow);
    Hand::Release();
    EXPECT_TRUE(The<FromTo_Template>().letterDone);
}

TEST_F(Tracing, AHandThatComesBeforeItsFingerLeavesWhatIsDrawn)
{
    const auto countPoints = [] {
        int points = 0;
        for (const LineRendererAttributes& line : All<LineRendererAttributes>())
            points += line.NumberOfPoints();
        return points;
    };
    for (const std::string content : {"DrawingPad_1", "MatchShapes_2", "FreeDraw_1"}) {
        OpenAsHomework(content);
        Wait(0.3);
        Draw({{700, 700}, {800, 1000}});
        const int drawn = countPoints();
        WriteWithWholeHand({{900, 1000}, {900, 700}}, 0.2f);
        EXPECT_EQ(Strokes(), content == "FreeDraw_1" ? 2u : 1u) << content;
        EXPECT_GT(countPoints(), drawn) << content;
        Look(content);
    }
}

TEST_F(Tracing, AHandThatSlipsBesideTheWayLeavesTheCatToItsFinger)
{
    OpenAsHomework("FromTo_1");
    WaitUntil([] { return !The<FromTo_Template>().letterDone; });
    const std::vector<Point> way = WayOf(Seen("fish"), 0);
    const Point side = way[0] + Point{150, -350};
    Input::InjectDown(side, 2);
    SteppedClock::Step();
    Input::InjectMove(side + Point{20, 0}, 2);
    Wait(0.05);
    Draw(way, Slow);
    Input::InjectUp(2);
    EXPECT_TRUE(The<FromTo_Template>().letterDone);
}

TEST_F(Tracing, AChildWhoDrawsDotsIsNotLedAway)
{
    OpenAsHomework("FreeDraw_1");
    for (float x = -400; x <= 400; x += 200) {
        Wait(0.7);
        Hand::Tap(OnPaper(x, 100));
    }
    Wait(0.7);
    EXPECT_EQ(Strokes(), 5u);
    EXPECT_FALSE(HintManager::IsShowing());
}

TEST_F(Tracing, PicturesEndWhenTheyAreSaved)
{
    for (const std::string content : {"FreeDraw_1", "ColourName_1"}) {
        OpenAsHomework(content);
        Wait(0.5);
        Tap("Pencil3");
        if (content == "FreeDraw_1") {
            Draw({OnPaper(-500, -200), OnPaper(-100, 300), OnPaper(400, -200)});
            Tap("Wipe");
            Draw({OnPaper(-500, -100), OnPaper(-100, 300), OnPaper(400, -100)});
            Tap("Pencil7");
            Draw({OnPaper(-500, 100), OnPaper(400, 100)});
            EXPECT_EQ(Strokes(), 2u);
        } else {
            for (const char* letter : {"Letter1", "Letter0", "Letter3", "Letter2"}) {
                EXPECT_FALSE(WayOn::Open()) << letter;
                Tap(letter);
                EXPECT_LT(Seen(letter).Get<Graphic>()->Tint()._r, 0.5f);
            }
            EXPECT_TRUE(WayOn::Open());
        }
        Wait(0.3);
        Look(content);
        Tap("Save");
        Do("until OneButtonPopup showing");
        Wait(0.5);
        Hand::Tap(Hand::Middle(Seen("OneButtonPopup").GetAllBelow<Button>().back()->Owner()));
        WaitUntil([&] { return IsDoneAtSchool(content) && !PageActivity::Instance; });
        Wait(3);
    }
}

TEST_F(Tracing, ThePadsLineGoesOnUntilItLeavesThePaper)
{
    OpenAsHomework("DrawingPad_1");
    Wait(0.3);
    Draw({OnPaper(500, 100), OnPaper(300, 300)});
    Draw({OnPaper(200, 100), OnPaper(100, 600)});
    EXPECT_EQ(Strokes(), 1u);
    Tap("Colour1");
    Draw({OnPaper(-100, -100), OnPaper(-500, 0)});
    EXPECT_EQ(Strokes(), 2u);
    Look("pad");
}
