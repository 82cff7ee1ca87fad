#include "backend/services/student_service.h"
#include "engine/net/http.h"
#include "engine/scene/scenes.h"
#include "engine/ui/toggle.h"
#include "shell/header/app_header.h"
#include "shell/header/app_header_new.h"
#include "shell/header/header_parts.h"
#include "shell/screens/scene_loaders.h"
#include "shell/tests/on_screen.h"

namespace {

class Header : public OnScreen {
protected:
    Header()
    {
        SignInAs(1001);
        for (const char* scene : {"DeliverablesScene", "FreeplayCategories", "GamesPathScene"})
            Pack(std::string("Scenes/") + scene, "[]");
        _header = &UIManager::LoadUI<AppHeaderNew>();
        _errorsExpected = ErrorCount(); // the header has components from home/, which this test lacks
        Run(0.02f);
    }

    std::string Seen() const
    {
        std::string seen;
        for (const char* part : {"Bar", "Bar/Tabs", "Bar/Right/Child", "Bar/Stars", "Bar/Right/Back"})
            if (const Object* object = _header->Find(part); object->IsShown())
                seen += std::string(object->NameText()) + " ";
        return seen;
    }
    /// The tab that can't be pressed because it is open.
    std::string OpenTab() const
    {
        std::string open;
        for (const char* tab : {"Learn", "Qirelora", "Play"})
            if (!_header->Find<Button>("Bar/Tabs/" + std::string(tab))->_usable)
                open += tab;
        return open;
    }
    Ref<AppHeaderNew> _header;
};

}

TEST_F(Header, ShowsWhatBelongsOnEachScreen)
{
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"DeliverablesScene", "Bar Tabs Child Stars ", "Learn"},
        {"FreeplayCategories", "Bar Tabs Child Stars ", "Qirelora"},
        {"FreeplayContents", "Bar Child Back ", "Qirelora"},
        {"GamesPathScene", "Bar Tabs ", "Play"},
        {"DeliverablesReportScene", "Bar Child Stars ", "Play"},
        {"GuidedReadingScene", "Bar Child ", "Play"},
        {"WorksheetScene", "Bar Child ", "Play"},
        {"TemplateScene", "", "Play"},
    };
    for (const auto& [scene, seen, tab] : cases) {
        Scenes::Loaded.Raise(scene);
        EXPECT_EQ(Seen(), seen) << scene;
        EXPECT_EQ(OpenTab(), tab) << scene;
    }
}

TEST_F(Header, TabsLeadToTheirScreensAndStarsAreCounted)
{
    const std::pair<const char*, const char*> tabs[] = {
        {"Play", "GamesPathScene"}, {"Qirelora", "FreeplayCategories"}, {"Learn", "DeliverablesScene"}};
    Scenes::Loaded.Raise("DeliverablesScene");
    for (const auto& [tab, scene] : tabs) {
        Tap(tab);
        Run(0.04f);
        EXPECT_EQ(Scenes::Current(), scene);
        EXPECT_EQ(OpenTab(), tab);
    }
    RunUntilAnswered();
    EXPECT_GT(_header->_totalEarnedStars, 0);
    EXPECT_EQ(_header->Find<Text>("Bar/Stars/Number")->Written(), std::to_string(_header->_totalEarnedStars));
}

// Without a network, the header once asked for unread books again in every frame.
TEST_F(Header, UnreadBooksAreAskedForNowAndThenWhileOffline)
{
    Pack("Unread", R"({ "UnreadGRCount": { "unreadCountText": "Badge/Number", "unreadCountObject": "Badge" },
                        "children": [ { "name": "Badge", "children": [ { "name": "Number", "Text": {} } ] } ] })");
    _errorsExpected = ErrorCount(); // the packed object above lacks parts that only decorate
    IStudentService& student = School();
    int answers = 0;
    student._grDeliverableReceiveEvent.Add(&*_header, [&](auto&&...) { ++answers; });
    Http::PretendOffline = true;
    Object& unread = Copy(*Packed("Unread"), nullptr);
    Run(9);
    EXPECT_EQ(answers, 2);
    Http::PretendOffline = false;
    Run(2);
    RunUntilAnswered();
    EXPECT_EQ(answers, 3);
    EXPECT_EQ(unread.Find("Badge")->IsShown(), unread.Find<Text>("Badge/Number")->Written() != "0");
    unread.Destroy();
}

TEST_F(Header, TheOlderOneFoldsOutItsTabs)
{
    for (const char* scene : {"GuidedReadingScene", "WorksheetScene", "DeliverablesReportScene"})
        Pack(std::string("Scenes/") + scene, "[]");
    _header->DestroyGameObject();
    SceneManager::_instance().PushScene(StudentScene());
    auto& header = UIManager::LoadUI<AppHeader>();
    _errorsExpected = ErrorCount(); // this header, too, has a component from home/
    Run(0.1f);
    const Object& panel = *header.Find("View/Dropdown");
    EXPECT_TRUE(header.Find("View")->IsShown());
    EXPECT_TRUE(header.Find("View/Bar/Bell")->IsShown());
    EXPECT_FLOAT_EQ(panel.Size()._y, 70);
    header.Find<Button>("View/Bar/Open")->Click();
    Run(0.5f);
    EXPECT_FLOAT_EQ(panel.Size()._y, 390);

    const std::pair<const char*, const char*> tabs[] = {{"Archives", "FreeplayCategories"},
                                                        {"GuidedReading", "GuidedReadingScene"},
                                                        {"ProgressReport", "DeliverablesReportScene"},
                                                        {"Worksheet", "WorksheetScene"},
                                                        {"Deliverables", "DeliverablesScene"}};
    for (const auto& [tab, scene] : tabs) {
        header.Find<Toggle>("View/Dropdown/Tabs/" + std::string(tab))->Set(true);
        Run(0.1f);
        EXPECT_EQ(Scenes::Current(), scene);
    }
    EXPECT_TRUE(header.Find("View/Bar/Title/Logo")->IsShown());
    header.Find<Button>("View/Bar/Close")->Click();
    Run(0.5f);
    EXPECT_FLOAT_EQ(panel.Size()._y, 70);
    Scenes::Loaded.Raise("FreeplayContents");
    EXPECT_TRUE(header.Find("View/Bar/Back")->IsShown());
    EXPECT_FALSE(header.Find("View/Bar/Bell")->IsShown());
    int backs = 0;
    header._backButtonListener = [&] { ++backs; };
    header.Find<Button>("View/Bar/Back")->Click();
    EXPECT_EQ(backs, 1);
}
