#include "engine/ui/groups.h"
#include "engine/ui/lists/recycled.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/mask.h"
#include "engine/ui/touching.h"

namespace engine {

namespace {
/// Writes each cell's number into its name.
class Numbers final : public RecycledGrid {
public:
    int _made = 0, _filled = 0;

protected:
    void CellMade(Object& cell, Object&) override
    {
        ++_made;
        cell.Get<Button>()->_click.Add(this, [this, &cell] { _tapped = cell.NameText(); });
    }
    void FillCell(Object& cell, int index) override
    {
        ++_filled;
        cell._name = std::string_view(std::to_string(index));
    }

public:
    std::string _tapped;
    DESCRIBE(Numbers, RecycledGrid)
};
COMPONENT(Numbers);

/// Each row is 10 units taller than the row before. The list learns a row's size only when it fills the row.
class Stairs final : public RecycledList {
    void FillRow(Object& row, int index) override { row.SetSize({500, 100 + 10 * float(index)}); }
    DESCRIBE(Stairs, RecycledList)
};
COMPONENT(Stairs);

struct Lists : Touching {
    Object& _view = Element("View", {100, 100, 800, 1000});
    Object& _content = Make("Content", &_view);
    ScrollView& _scroll = _view.Add<ScrollView>();
    Lists()
    {
        _content.SetRect({{0, 1}, {1, 1}, {0.5f, 1}, {}, {0, 3000}});
        _scroll._content = &_content;
    }
    Numbers& AddNumbers()
    {
        Object& cell = Element("Cell", {0, 0, 200, 200});
        cell.Add<Button>();
        cell.Hide();
        auto& numbers = _view.Add<Numbers>();
        numbers._cell = &cell;
        return numbers;
    }
};
}

TEST_F(Lists, AFingerMovesTheContentWhichGlidesOn)
{
    auto& button = Element("Button", {0, 0, 200, 200}, &_content).Add<Button>();
    button.Owner().SetWorldPosition({300, 600, 0});
    int clicks = 0;
    button._click.Add(&button, [&] { ++clicks; });
    EXPECT_FLOAT_EQ(_scroll.Upright(), 1);
    Down({300, 600});
    EXPECT_TRUE(button.IsPressed());
    for (float y = 600; y <= 900; y += 30)
        Move({300, y});
    EXPECT_FALSE(button.IsPressed());
    EXPECT_NEAR(_scroll.Upright(), 1 - (300 - Pointers::DragBegins) / 2000, 1e-3);
    Up();
    EXPECT_EQ(clicks, 0);
    const float from = _scroll.Upright(), speed = _scroll.Speed()._y;
    EXPECT_GT(speed, 500);
    Frames(20);
    EXPECT_LT(_scroll.Upright(), from);
    _scroll.Stop();
    const float stopped = _scroll.Upright();
    Frames(5);
    EXPECT_EQ(_scroll.Upright(), stopped);

    _scroll.SetUpright(0);
    EXPECT_NEAR(_content.Position()._y, 500 + 2000, 0.1) << "its upper edge";
    _scroll.SetUpright(1);
    Down({300, 900});
    Move({300, 400});
    EXPECT_GT(_scroll.Upright(), 1) << "pulled beyond the end";
    Up();
    Frames(60);
    EXPECT_NEAR(_scroll.Upright(), 1, 1e-3) << "and back";
}

TEST_F(Lists, AnEntryComesToTheMiddle)
{
    Object& entry = Element("Entry", {0, 0, 100, 100}, &_content);
    const struct {
        float _at, _wanted;
    } rows[] = {{1500, 600}, {2950, 1050}, {100, 200}}; // entries near the ends can't reach the middle
    for (const auto& [at, wanted] : rows) {
        entry.SetAnchored({0, at});
        _scroll.SetUpright(0.3f);
        _scroll.CentreOn(entry, 0.2f);
        Frames(20);
        EXPECT_NEAR(entry.WorldPosition()._y, wanted, 1) << at;
    }
}

TEST_F(Lists, AFewCellsServeAThousandNumbers)
{
    Numbers& numbers = AddNumbers();
    numbers._columns = 4;
    numbers.SetCellCount(1002);
    numbers.SetPosition(0);
    Frames();
    EXPECT_EQ(numbers.ShownCell(0), nullptr);
    ASSERT_NE(numbers.ShownCell(1001), nullptr);
    EXPECT_LE(numbers._made, 48);
    Tap({400, 150});
    EXPECT_EQ(numbers._tapped, "1001") << "the last row has two";

    numbers.SetPosition(1);
    numbers.ScrollToCell(500, 0.2f);
    Frames(20);
    const Object* wanted = numbers.ShownCell(500);
    ASSERT_NE(wanted, nullptr);
    EXPECT_NEAR(wanted->WorldPosition()._y, 600, 1);
    EXPECT_LE(numbers._made, 56);

    // Mirrored for right to left: the first cell of a row lies on the right, and what is tapped is what lies there.
    _view.SetScale({-1, 1, 1});
    Frames();
    EXPECT_NEAR(wanted->WorldPosition()._x, 800, 1);
    Tap({800, 600});
    EXPECT_EQ(numbers._tapped, "500");
    Down({800, 600});
    for (float y = 600; y <= 800; y += 40)
        Move({800, y});
    EXPECT_NEAR(wanted->WorldPosition()._y, 800 - Pointers::DragBegins, 1);
    Up();
}

TEST_F(Lists, ATurnedTabletHasAsManyCellsInARowAsFit)
{
    Numbers& numbers = AddNumbers();
    numbers.SetCellCount(100);
    Frames();
    for (const float width : {450.f, 1010.f, 800.f}) {
        _view.SetSize({width, 1000});
        Frames();
        const int inRow = int(width / 200);
        ASSERT_TRUE(numbers.ShownCell(inRow));
        EXPECT_EQ(numbers.ShownCell(inRow)->NameText(), std::to_string(inRow)) << "the next row begins with it";
        EXPECT_EQ(numbers.ShownCell(0)->Parent()->ChildCount(), size_t(inRow));
    }
}

TEST_F(Lists, RowsOfUnknownSizes)
{
    auto& stairs = _view.Add<Stairs>();
    stairs.SetCount(50);
    float last = 0;
    for (const int item : {0, 40, 20, 49}) {
        stairs.ScrollTo(item, 0, 0, 0);
        Frames();
        const Object* row = stairs.ShownRow(item);
        ASSERT_NE(row, nullptr) << item;
        const Rectangle own = row->LocalRect();
        last = row->ToWorld({0, own._y + own._height, 0})._y;
        if (item < 49)
            EXPECT_NEAR(last, 1100, 2) << item;
    }
    const Object *lower = stairs.ShownRow(49), *upper = stairs.ShownRow(48);
    ASSERT_TRUE(lower && upper);
    const float distance = upper->ToWorld({0, upper->LocalRect()._y, 0})._y - last;
    EXPECT_NEAR(distance, 0, 1) << "without gaps";
}

TEST_F(Lists, APartThatAMaskCutsOffIsNotTapped)
{
    _view.Add<Mask>();
    auto& button = Element("Button", {0, 0, 200, 200}, &_content).Add<Button>();
    int clicks = 0;
    button._click.Add(&button, [&] { ++clicks; });
    button.Owner().SetWorldPosition({300, 1100, 0});
    Tap({300, 1150});
    EXPECT_EQ(clicks, 0);
    Tap({300, 1050});
    EXPECT_EQ(clicks, 1);
}

}
