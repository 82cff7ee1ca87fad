#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "engine/net/http.h"
#include "engine/scene/scenes.h"
#include "shell/header/app_header_new.h"
#include "shell/header/header_parts.h"
#include "shell/screens/scene_manager.h"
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

// It once asked again in every frame.
TEST_F(Header, UnreadBooksAreAskedForNowAndThenWhileOffline)
{
    Pack("Unread", R"({ "UnreadGRCount": { "unreadCountText": "Badge/Number", "unreadCountObject": "Badge" },
                        "children": [ { "name": "Badge", "children": [ { "name": "Number", "Text": {} } ] } ] })");
    IStudentService& student = ServiceFactory::instance().StudentService();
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
