#include "engine/draw/solid.h"
#include "engine/scene/data.h"
#include "engine/text/text.h"
#include "games/host/testing/hosted.h"
#include "games/rolling_balls/framework.h"
#include "games/rolling_balls/lists.h"

using namespace rolling_balls;

class NumberRow final : public ListItem {
    void Setup(const std::any& data) override
    {
        Owner()._name = Name("Row" + std::to_string(std::any_cast<int>(data)));
    }
    DESCRIBE(NumberRow, ListItem)
};
class BallEvents final : public EventManager {
    DataTypes GetEventDataTypes() const override { return {{"out", {typeid(int)}}}; }
    DESCRIBE(BallEvents, EventManager)
};
COMPONENT(NumberRow);
COMPONENT(BallEvents);

static Routine CountLater(int* count)
{
    co_await Seconds(0.2f);
    ++*count;
}

using RollingFramework = Hosted;

TEST_F(RollingFramework, EarlyEventsWaitAndALoneRoutineTidiesUp)
{
    BallEvents& events = Make("Events", nullptr).Add<BallEvents>();
    int heard = 0;
    events.RegisterEventHandler("out", &events, [&](const std::string&, const EventManager::Data& data) {
        heard += std::any_cast<int>(data[0]);
    });
    events.SendEvent("out", {3});
    CoroutineStarter::Run(CountLater(&heard));
    EXPECT_EQ(heard, 0);
    Run(0.5f);
    EXPECT_EQ(heard, 4);
    EXPECT_FALSE(FindObject("routine"));

    const uint32_t second = events.RegisterEventHandler(
        "out", &events, [&](const std::string&, const EventManager::Data&) { heard += 100; });
    events.UnRegisterEventHandler("out", second);
    events.SendEvent("out", {1});
    EXPECT_EQ(heard, 5);
}

TEST_F(RollingFramework, OneRowOfALongListGrowsAtATime)
{
    Object& screen = Copy(*Pack("List", R"({"Canvas": {}, "order": 900, "children": [
        {"name": "View", "rect": [800, 1000], "ScrollView": {"content": "Content"}, "rolling_balls.ExpandableListHandler": {"row": "Row"},
         "Shape": {}, "rolling_balls.ColorBackground": {"colors": ["Sun", "Sky"], "animationCurve": [[0, 0], [1, 1]]},
         "children": [{"name": "Content", "rect": {"top": 0, "height": 100}}]},
        {"name": "Row", "hidden": true, "rect": [800, 200], "Shape": {}, "Button": {}, "NumberRow": {}},
        {"use": "Kit/Title", "name": "Result", "rolling_balls.LevelResultPopup": {"levelNumberText": ".", "scoreText": ".", "ballIncreaseText": "More"},
         "children": [{"use": "Kit/Title", "name": "More"}]}]})"),
                          nullptr);
    ExpandableListHandler& list = *screen.GetBelow<ExpandableListHandler>();
    std::vector<std::any> numbers;
    for (int number = 0; number < 100; ++number)
        numbers.push_back(number);
    list.UpdateDataObjects(numbers);
    list.OnListItemClicked.Add(&list,
                               [&](const std::any& data) { list.ExpandListItem(std::any_cast<int>(data), 300); });
    Run(0.1f);
    for (const char* row : {"Row3", "Row4"}) {
        Touch(row);
        Run(0.6f);
    }
    EXPECT_EQ(list.ShownRow(3)->Size()._y, 200);
    EXPECT_EQ(list.ShownRow(4)->Size()._y, 500);
    EXPECT_NEAR(Hand::Middle(*list.ShownRow(4))._y, 768, 2);
    EXPECT_LT(All<ListItem>().Count(), 10u);
    list.CollapseListItem(4);
    Run(0.6f);
    EXPECT_EQ(list.ShownRow(4)->Size()._y, 200);

    screen.Find("Result")->Send("ShowResult", std::vector{2, 90, 0});
    EXPECT_FALSE(screen.Find("Result/More")->IsShown());
}

TEST_F(RollingFramework, AWallTakesTheGivenLook)
{
    Object& piece = Make("wall-piece", nullptr);
    const Solid& solid = piece.Add<Solid>();
    Material& look = Make("Look", nullptr).Add<Material>();
    piece.Add<WallPiece>().SetMaterial(&look);
    EXPECT_EQ(solid.GetMaterial(), &look);
}

TEST_F(RollingFramework, APooledWallHearsTheFingerOnlyWhileItIsInUse)
{
    Object& screen = Copy(*Pack("Screen", R"({"Canvas": {}, "order": 900})"), nullptr);
    OpacityPool pool(*Pack("Wall", R"({"rect": [400, 400], "Shape": {}, "rolling_balls.WallPiece": {},
        "rolling_balls.ToggleSliderHandle": {}})"),
                     screen);
    WallPiece& wall = *pool.GetObject().Get<WallPiece>();
    std::string heard;
    wall.OnMouseEnterPiece.Add(&wall, [&](WallPiece*) { heard += '('; });
    wall.OnMouseOverPiece.Add(&wall, [&](WallPiece*) { heard += heard.ends_with('-') ? "" : "-"; });
    wall.OnMouseExitPiece.Add(&wall, [&](WallPiece*) { heard += ')'; });
    for (int sweep = 0; sweep < 2; ++sweep) {
        Run(0.1f);
        Hand::Drag(Hand::Middle(wall.Owner()), Hand::Middle(wall.Owner()) + Point{600, 0});
        pool.ReturnObjectToPool(wall.Owner());
    }
    EXPECT_EQ(heard, "(-)");
    EXPECT_EQ(&pool.GetObject(), &wall.Owner());
    EXPECT_NE(&pool.GetObject(), &wall.Owner());
}
