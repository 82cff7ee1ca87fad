#include "content/tests/at_home.h"
#include "engine/draw/shape.h"
#include "engine/storage/settings.h"
#include "engine/ui/button.h"
#include "engine/ui/lists/scroll_view.h"
#include "home/archives/horizontal_scroll_view.h"
#include "home/archives/vertical_scroll_view.h"
#include "shell/screens/loading_ui.h"

using namespace student::archives;
using qirelora::content::freeplay::CategorySectionData;
using qirelora::content::freeplay::ContentData;

namespace {

class Archives : public AtHome {
protected:
    template <class List>
    static List& Open(std::string_view object)
    {
        Object& screen = Make("Screen", nullptr);
        screen.SetSize({2048, 1536});
        List& list = *Copy(*Packed(object), &screen).template Get<List>();
        Run(0.02f);
        return list;
    }
    static std::vector<ContentData> Items(int count)
    {
        std::vector<ContentData> items;
        for (int i = 1; i <= count; ++i)
            items.emplace_back()._contentId = "CWG_" + std::to_string(i);
        return items;
    }
};

}

TEST_F(Archives, CardsBeginOnTheRightWhereTheyWereLeft)
{
    auto& list = Open<HorizontalScrollView>("home/archives/Shelf");
    list.InitializeWithItems(Items(9), 3);
    Run(0.1f);
    ASSERT_TRUE(list.ShownRow(0) && list.ShownRow(1));
    EXPECT_GT(list.ShownRow(0)->WorldPosition()._x, list.ShownRow(1)->WorldPosition()._x);
    EXPECT_GT(list.ShownRow(0)->WorldScale()._x, 0) << "names can be read";

    list.RemoveItemsAndUpdate(2);
    list.AddItemsAndUpdate(Items(1));
    EXPECT_EQ(list.Count(), 8);
    list.SetPosition(0.5);
    list.Get<ScrollView>()->_dragEnded.Raise();
    EXPECT_NEAR(std::stod(Settings::GetText("3")), 0.5, 0.01);

    auto& again = Open<HorizontalScrollView>("home/archives/Shelf");
    again.InitializeWithItems(Items(8), 3);
    EXPECT_NEAR(again.Position(), 0.5, 0.01);
    again.InitializeWithItems(Items(8), 4);
    EXPECT_NEAR(again.Position(), 1, 0.01) << "never seen: the start";
}

TEST_F(Archives, ATapOpensALessonsPath)
{
    for (const char* object : {"home/archives/Shelf", "home/archives/List"}) {
        SceneManager::_instance().PushScene(StudentScene());
        RunUntilIn("DeliverablesScene");
        UIManager::DestroyUI<LoadingUI>(); // as the real home does
        Run(1.1f);                         // only one tap a second counts
        auto& list = Open<HorizontalCards>(object);
        ContentData lesson;
        lesson._contentId = "Lesson_1";
        list.InitializeWithItems({lesson}, 5);
        Run(0.1f);
        list.ShownRow(0)->Get<Button>()->Click();
        RunUntil([] { return SceneManager::_instance().Peek()->_sceneName == "DeliverableContentsScene"; });
        EXPECT_EQ(SceneManager::_instance().Peek<NormalDeliverableContentsScene>()._contentPlayInfo.source, "Qirelora");
    }
}

TEST_F(Archives, BandsDifferFromTheirNeighbours)
{
    auto& list = Open<VerticalScrollView>("home/archives/Bands");
    VerticalScrollView::_horizontalLayoutIndex = 1;
    CategorySectionData section;
    section._contents = Items(9);
    list.CustomStart(section);
    const auto shade = [&](int row) { return list.ShownRow(row)->Get<Shape>()->_colour._r; };
    EXPECT_NEAR(shade(0), 0.886f, 0.001f);
    EXPECT_NEAR(shade(1), 0.937f, 0.001f);
    EXPECT_EQ(list.ShownRow(1)->Find<Text>("Content Row Details/ContentTypeName")->Written(),
              Metadata().GetContentMetadata(std::string_view("CWG_2"))->_contentName);
}
