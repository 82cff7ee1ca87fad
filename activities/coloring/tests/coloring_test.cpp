#include "activities/coloring/coloring_controller.h"
#include "activities/page/common/tests/playing_pages.h"
#include "backend/services/student_service.h"
#include "content/hints/way_on.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"

using namespace flood_fill;

namespace {

constexpr Pixel Red{0xF2, 0x48, 0x3F}, Blue{0x2F, 0x80, 0xED};

/// Makes a drawing from text. Each # is a pixel of a black line; all other pixels are white. The first text is the
/// lowest row of the drawing.
DrawableTextureContainer Drawing(const std::vector<std::string>& rows)
{
    std::vector<uint8_t> rgba;
    for (const std::string& row : rows)
        for (const char sign : row)
            rgba.insert(rgba.end(), 4, sign == '#' ? 127 : 128);
    return DrawableTextureContainer(PixelBox{int(rows[0].size()), int(rows.size()), std::move(rgba)});
}

std::string Shown(DrawableTextureContainer& drawing)
{
    const std::vector<uint8_t> rgba = drawing.getTexture().Pixels();
    std::string signs;
    for (size_t at = 0; at < rgba.size(); at += 4)
        signs += rgba[at] == Red.r ? 'r' : rgba[at] == Blue.r ? 'b' : rgba[at] ? '.' : '#';
    return signs;
}

class Coloring : public PlayingPages {
protected:
    static DrawableTextureContainer& Paper() { return *The<PaintUI>().imageContainer; }
    static Pixel Middle() { return Paper().getPixelColor(Paper().getWidth() / 2, Paper().getHeight() / 2); }
    static void Press(std::string_view name)
    {
        Tap(name);
        Wait(0.3);
    }
};

}

TEST(FloodFill, GoesRoundCornersAndNeverThroughALine)
{
    DrawableTextureContainer drawing = Drawing({".#.#.", ".#.#.", "...#.", "###.."});
    EXPECT_TRUE(drawing.PaintBucketTool(2, 0, Red));
    EXPECT_EQ(drawing.getDirtyArea(), (TextureRegion{0, 0, 3, 3}));
    EXPECT_EQ(Shown(drawing), "r#r#.r#r#.rrr#.###..");
    for (const auto& [x, y] : {std::pair{0, 0}, {1, 0}, {5, 0}, {0, 4}, {-1, 0}})
        EXPECT_FALSE(drawing.PaintBucketTool(x, y, {Red.r, Red.g, Red.b, 7})) << x << " " << y;
    drawing.PaintBucketTool(4, 3, Red);
    drawing.PaintBucketTool(0, 2, Blue);
    EXPECT_EQ(Shown(drawing), "b#b#rb#b#rbbb#r###rr");

    drawing.addDirtyZone({3, 1, 9, 9});
    drawing.addDirtyZone({-2, 2, 3, 1});
    EXPECT_EQ(drawing.getDirtyArea(), (TextureRegion{0, 1, 5, 3}));
}

TEST(FloodFill, FillsAWholeScreen)
{
    DrawableTextureContainer drawing = Drawing(std::vector(1536, std::string(2048, '.')));
    drawing.PaintBucketTool(700, 700, Red);
    drawing.getTexture();
    EXPECT_EQ(Shown(drawing).find_first_not_of('r'), std::string::npos);
}

TEST_F(Coloring, EveryDrawingHasClosedAreasAndTheLastOneEndsIt)
{
    OpenAsHomework("Coloring_1");
    Press("Previous");
    for (int drawing = 0; drawing < 8; ++drawing) {
        int areas = 0;
        for (int y = 20; y < Paper().getHeight(); y += 40)
            for (int x = 20; x < Paper().getWidth(); x += 40)
                if (Paper().getPixelColor(x, y).Matches(DrawableTextureContainer::WHITE) && ++areas)
                    Paper().PaintBucketTool(x, y,
                                            {uint8_t(250 - areas * 67), uint8_t(areas * 41), uint8_t(areas * 97)});
        EXPECT_GE(areas, 10) << drawing;
        Press("Surprise");
        Look("drawing" + std::to_string(drawing));
        Press("Next");
    }
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("Coloring_1"));
}

TEST_F(Coloring, FillsComeBackUntilTheyAreThrownAway)
{
    Open("Coloring_1");
    Press("Paper");
    Press("Pot6");
    Press("Paper");
    Look("splash");
    Press("Next");
    EXPECT_TRUE(Middle().Matches(DrawableTextureContainer::WHITE));
    Press("Previous");
    EXPECT_TRUE(Middle().Matches(Blue));

    SaveSettings();
    ReopenSettings();
    Seen("Paper").SetScale(0.7f);
    The<ColoringController>().SetTexture(Picture{{"Activities/coloring/made/Fish.png"}});
    EXPECT_TRUE(Middle().Matches(Blue)) << "after a restart, on another screen";

    int64_t& child = School()._currentStudent->_studentId;
    for (const int step : {1, -1}) {
        child += step;
        Press("Next");
        Press("Previous");
        EXPECT_EQ(Middle().Matches(Blue), step < 0) << "its sister has a drawing of her own";
    }
    Press("Again");
    EXPECT_TRUE(Middle().Matches(DrawableTextureContainer::WHITE));
}

TEST_F(Coloring, TheHandPointsWhereAFingerBesideItPaintsTheSamePart)
{
    Open("Coloring_1");
    const PaintUI& paper = The<PaintUI>();
    const Point3 shown = *paper.BlankPlace();
    Hand::Tap(shown.Flat() - Point{40, 0});
    const Rectangle area = paper.Owner().LocalRect();
    const Point at = paper.Owner().ToLocal(shown).Flat() - Point{area._x, area._y};
    const int x = int(at._x / area._width * float(Paper().getWidth())),
              y = int(at._y / area._height * float(Paper().getHeight()));
    EXPECT_FALSE(Paper().getPixelColor(x, y).Matches(DrawableTextureContainer::WHITE));
}

TEST_F(Coloring, AFinishedDrawingLeadsToTheNextAlsoWhenItIsOpenedAgain)
{
    Open("Coloring_1");
    WaitUntil([] { return The<PaintUI>().imageContainer.has_value(); });
    EXPECT_FALSE(WayOn::Open());
    while (const std::optional<Point3> blank = The<PaintUI>().BlankPlace())
        Hand::Tap(blank->Flat());
    EXPECT_TRUE(WayOn::Open());
    Press("Next");
    EXPECT_FALSE(WayOn::Open());
    Press("Previous");
    EXPECT_TRUE(WayOn::Open());
}

TEST_F(Coloring, TheWorksheetIsThatOfTheDrawingShown)
{
    Open("Coloring_1");
    Press("Next");
    Press("Print");
    WaitUntil([] { return Files::Exists("Printed/coloring_house.pdf"); });
}

TEST_F(Coloring, OnlyAPictureThatWasSavedCountsAndEnds)
{
    OpenAsHomework("Coloring_1");
    Files::Write("Gallery", "no folder");
    Press("Save");
    Wait(1);
    Press("Ok");
    Wait(1);
    EXPECT_EQ(Settings::GetInt("imageNum"), 0);

    Files::Delete("Gallery");
    Press("Save");
    Wait(1);
    Press("Ok");
    EXPECT_TRUE(Files::Exists("Gallery/Qirelora/Qirel_1.jpg"));
    WaitUntil([] { return IsDoneAtSchool("Coloring_1"); });
}

TEST_F(Coloring, TheBooksPickerCoversTheDrawingAndGivesAFreshOne)
{
    Open("ColoringBook_1");
    for (int twice = 0; twice < 2; ++twice) {
        Tap("Browse");
        Press("Close");
    }
    for (const Pixel colour : {Red, Blue}) {
        Press("Browse");
        Look("picker");
        EXPECT_EQ(Seen("Grid").ChildCount(), 8);
        Press("Grid/Thumbnail");
        EXPECT_TRUE(Middle().Matches(DrawableTextureContainer::WHITE));
        Press("Paper");
        EXPECT_TRUE(Middle().Matches(colour));
        Press("Crayon#7");
    }
    Look("book");
}
