#include "engine/draw/effects/particles.h"
#include "engine/draw/line.h"
#include "engine/ui/groups.h"
#include "engine/ui/looks/keep_aspect.h"
#include "engine/ui/touching.h"

namespace engine {

struct Groups : Touching {
    /// Lower left corner and size, seen from the parent's lower left corner.
    static Rectangle PlaceOf(const Object& o)
    {
        const Rectangle own = o.LocalRect(), parent = o.Parent()->LocalRect();
        return {o.Position()._x + own._x - parent._x, o.Position()._y + own._y - parent._y, own._width, own._height};
    }
    static void ExpectAt(const Object& o, const Rectangle& want, const char* what = "")
    {
        const Rectangle at = PlaceOf(o);
        EXPECT_TRUE(std::abs(at._x - want._x) + std::abs(at._y - want._y) + std::abs(at._width - want._width) +
                        std::abs(at._height - want._height) <
                    0.01f)
            << what << " " << o.NameText() << ": " << at._x << " " << at._y << " " << at._width << " " << at._height
            << ", wanted " << want._x << " " << want._y << " " << want._width << " " << want._height;
    }
    std::vector<Object*> Fill(Object& group, int count, Point size = {100, 50})
    {
        std::vector<Object*> made;
        for (int i = 0; i < count; ++i)
            made.push_back(&Element("Child", {0, 0, size._x, size._y}, &group));
        return made;
    }
};

TEST_F(Groups, RowsAndColumns)
{
    Object& box = Element("Box", {100, 100, 1000, 400});
    auto& row = box.Add<Row>();
    row._padding = {10, 20, 30, 40};
    row._spacing = 5;
    const std::vector<Object*> children = Fill(box, 3);
    Frames();
    ExpectAt(*children[0], {10, 320, 100, 50});
    ExpectAt(*children[2], {220, 320, 100, 50});

    row.SetAlign(ChildAlign::Middle);
    children[1]->Hide();
    Frames();
    ExpectAt(*children[0], {10 + (970 - 205) / 2.0f, 40 + 140, 100, 50}, "hidden ones take no room");

    row.SetSpacing(-50);
    row._backwards = true;
    Frames();
    ExpectAt(*children[2], {10 + (970 - 150) / 2.0f, 180, 100, 50});

    row._stretch = row._stretchAcross = true;
    row.SetSpacing(10);
    Frames();
    ExpectAt(*children[2], {10, 40, 480, 330});
    children[1]->Show();
    Frames();
    ExpectAt(*children[2], {10, 40, 950 / 3.0f, 330}, "shared again");

    row.SwitchOn(false);
    auto& column = box.Add<Column>();
    column._fit = Fit::Height;
    column._spacing = 20;
    for (Object* child : children)
        child->SetSize({100, 50});
    Frames();
    EXPECT_FLOAT_EQ(box.Size()._y, 190);
    ExpectAt(*children[0], {0, 140, 100, 50});
    ExpectAt(*children[2], {0, 0, 100, 50});
}

TEST_F(Groups, AGridAndWhatStaysWhenItIsFrozen)
{
    Object& box = Element("Box", {0, 0, 700, 700});
    auto& grid = box.Add<Grid>();
    grid._cell = {200, 100};
    grid._spacing = {50, 10};
    std::vector<Object*> cells = Fill(box, 5);
    Frames();
    ExpectAt(*cells[2], {500, 600, 200, 100}, "three fit side by side");
    ExpectAt(*cells[3], {0, 490, 200, 100});
    grid._columns = 2;
    grid._fromRight = true;
    grid.LayOut();
    Frames();
    ExpectAt(*cells[0], {250, 600, 200, 100});
    ExpectAt(*cells[1], {0, 600, 200, 100});

    // A card under the finger: it is moved, then taken out.
    cells[1]->SetPosition({300, 0, 0});
    Frames();
    EXPECT_FLOAT_EQ(cells[1]->Position()._x, 300) << "not pulled back";
    grid.SwitchOn(false);
    const Rectangle last = PlaceOf(*cells[4]);
    cells[1]->SetParent(&_canvas, Keep::World);
    Frames(2);
    ExpectAt(*cells[4], last, "frozen");
    grid.SwitchOn(true);
    Frames();
    ExpectAt(*cells[4], {0, 490, 200, 100}, "closed up");
}

TEST_F(Groups, SizesGrowFromTheInside)
{
    Object& page = Element("Page", {0, 0, 1000, 100});
    auto& column = page.Add<Column>();
    column._fit = Fit::Height;
    column._stretchAcross = true;
    for (int i = 0; i < 2; ++i) {
        Object& line = Element("Line", {0, 0, 10, 10}, &page);
        auto& row = line.Add<Row>();
        row._fit = Fit::Height;
        row._padding._top = 5;
        Fill(line, 2, {100, 40.0f + 30 * float(i)});
    }
    LayoutGroup::LayOutNow(page);
    ExpectAt(page.Child(0), {0, 75, 1000, 45});
    ExpectAt(page.Child(1), {0, 0, 1000, 75});
    EXPECT_FLOAT_EQ(page.Size()._y, 120);
}

TEST_F(Groups, ARowGrowsWithWhatComesIntoItsChild)
{
    Object& outer = Element("Outer", {0, 0, 10, 100});
    Object& inner = Element("Inner", {0, 0, 10, 100}, &outer);
    for (Object* row : {&outer, &inner})
        row->Add<Row>()._fit = Fit::Width;
    LayoutGroup::LayOutNow(outer);
    Fill(inner, 1, {500, 50});
    LayoutGroup::LayOutNow(outer);
    EXPECT_FLOAT_EQ(inner.Size()._x, 500);
    EXPECT_FLOAT_EQ(outer.Size()._x, 500);
}

TEST_F(Groups, AShapeIsKept)
{
    Object& room = Element("Room", {0, 0, 800, 300});
    const std::pair<AspectRule, Point> rows[] = {{AspectRule::Inside, {600, 300}},
                                                 {AspectRule::Cover, {800, 400}},
                                                 {AspectRule::WidthFollows, {200, 100}},
                                                 {AspectRule::HeightFollows, {100, 50}}};
    for (const auto& [rule, size] : rows) {
        Object& board = Element("Board", {0, 0, 100, 100}, &room);
        auto& keep = board.Add<KeepAspect>();
        keep._ratio = 2;
        keep._rule = rule;
        Frames();
        EXPECT_EQ(board.Size(), size) << int(rule);
    }
}

TEST_F(Groups, EffectsLetTouchesThroughAndTheMouseIsFollowed)
{
    Object& card = Element("Card", {0, 0, 800, 300});
    Make("Sparks", &_canvas).Add<Particles>();
    Make("Ink", &_canvas).Add<Line>();
    Move({100, 120});
    EXPECT_EQ(Input::Pointer()._position, (Point{100, 120}));
    EXPECT_FALSE(Input::Pointer()._isDown);
    EXPECT_EQ(Input::UiBelow(), &card);
}

}
