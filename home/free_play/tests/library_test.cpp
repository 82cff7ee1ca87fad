#include "content/tests/playing.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "engine/ui/toggle.h"
#include "home/free_play/archives_card.h"
#include "home/free_play/freeplay_categories_ui.h"
#include "home/free_play/freeplay_content_filter.h"
#include "home/free_play/freeplay_content_list_adapter.h"
#include "home/free_play/freeplay_item.h"
#include "shell/header/app_header_new.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/screens/loading_ui.h"
#include <filesystem>
#include <fmt/format.h>

namespace {

void UseRealScene(const std::string& name)
{
    std::string file;
    ASSERT_TRUE(Files::Read(std::filesystem::absolute(AssetPath("Scenes/" + name + ".json")).string(), file));
    Pack("Scenes/" + name, file);
}

class Library : public Playing {
protected:
    Library()
    {
        UseRealScene("FreeplayCategories");
        UseRealScene("FreeplayContents");
    }
    ~Library() override
    {
        Http::PretendOffline = false;
        UIManager::DestroyAllUIs();
        UIManager::DestroyUI<AppHeaderNew>();
    }

    /// Makes the school offer these shelves. For example, "7: CWG_1 CWG_2, CWG_3; 9: Video_1" is a shelf with the id 7
    /// and two sections, and a shelf with the id 9 and one section. The sections of each shelf have the titles A, B, C.
    void Offer(std::string_view shelves)
    {
        std::string categories;
        for (const std::string& shelf : Split(shelves, ';')) {
            const size_t colon = shelf.find(':');
            std::string sections;
            char title = 'A';
            for (const std::string& ids : Split(shelf.substr(colon + 1), ',')) {
                std::string contents;
                for (const std::string& id : Split(ids, ' '))
                    contents += fmt::format(R"({}{{"_contentId":"{}","_gamesAvailable":{}}})",
                                            contents.empty() ? "" : ",", id, id == "CWG_9");
                sections += fmt::format(R"({}{{"_title":"{}","_subTitle":"","_contents":[{}]}})",
                                        sections.empty() ? "" : ",", title++, contents);
            }
            categories +=
                fmt::format(R"({}{{"_id":"{}","_text":"Shelf","_contentsDetail":[{}]}})", categories.empty() ? "" : ",",
                            Split(shelf.substr(0, colon), ' ').front(), sections);
        }
        _door.Say("free-play",
                  fmt::format(R"({{"_status":200,"_statusCode":200,"_entity":{{"_category":[{}]}}}})", categories));
    }
    static std::vector<std::string> Split(std::string_view text, char between)
    {
        std::vector<std::string> parts;
        for (size_t from = 0; from <= text.size();) {
            const size_t to = std::min(text.find(between, from), text.size());
            if (to > from || between != ' ')
                parts.emplace_back(text.substr(from, to - from));
            from = to + 1;
        }
        return parts;
    }

    void OpenLibrary()
    {
        SceneManager::_instance().PushScene(FreeplayCategoriesScene());
        RunUntilIn("FreeplayCategories");
        Run(0.1f);
        RunUntilAnswered();
        Run(0.1f);
    }
    void OpenShelf(std::string_view offered)
    {
        Offer(offered);
        OpenLibrary();
        At("List/Shelves")->GetBelow<Button>()->Click();
        RunUntilIn("FreeplayContents");
        Run(0.1f);
    }
    static Object* At(std::string_view path)
    {
        Object* screen = FindObject("Library") ? FindObject("Library") : FindObject("Shelf");
        return screen->Find(path);
    }
    static auto& List() { return *At("Below/List")->Get<FreeplayContentListAdapter>(); }
    static std::string Cards()
    {
        std::string names;
        for (int i = 0; const Object* card = List().ShownCell(i); ++i)
            if (card->IsShown())
                names += std::string(card->Find<Text>("Name")->Written()) + ";";
        return names;
    }
    static std::string NamesOf(std::string_view ids)
    {
        std::string names;
        for (const std::string& id : Split(ids, ' '))
            names += Metadata().GetContentMetadata(std::string_view(id))->_contentName + ";";
        return names;
    }
    static void TapCard(int card = 0)
    {
        Run(1.1f); // only one tap a second counts
        RunUntil([] { return !UIManager::IsShowingUI<LoadingUI>(); });
        List().ShownCell(card)->Get<Button>()->Click();
    }
};

}

TEST_F(Library, HasATileForEachShelf)
{
    Offer("7:CWG_1 CWG_2 CWG_3,CWG_4 CWG_5 CWG_6 CWG_7;9:Video_1");
    OpenLibrary();
    std::string counts;
    for (const FreeplayItem* tile : At("List/Shelves")->GetAllBelow<FreeplayItem>())
        counts += std::string(tile->Owner().Find<Text>("Count/Number")->Written()) + ";";
    EXPECT_EQ(counts, "7 \u0645\u062D\u062A\u0648\u0649;1 \u0645\u062D\u062A\u0648\u0649;");
    EXPECT_FALSE(UIManager::IsShowingUI<LoadingUI>());
    EXPECT_FALSE(At("NoCategories")->IsShown());
}

TEST_F(Library, SaysThatItIsEmpty)
{
    for (const char* answer :
         {R"({"_status":200,"_statusCode":270})", R"({"_status":200,"_statusCode":200,"_entity":{"_category":[]}})"}) {
        _door.Say("free-play", answer);
        OpenLibrary();
        EXPECT_TRUE(At("NoCategories")->IsShown());
        EXPECT_FALSE(UIManager::IsShowingUI<LoadingUI>());
    }
}

TEST_F(Library, AFailureCanBeTriedAgain)
{
    Http::PretendOffline = true;
    OpenLibrary();
    ASSERT_TRUE(UIManager::IsShowingUI<NoInternetPopup>());
    Http::PretendOffline = false;
    _door.Spoil(school::Fault::Page, "free-play");
    Tap("Retry");
    RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
    EXPECT_EQ(Message(), "KEY_API_ISSUE") << "a broken server is no reason to sign the child out";
    Offer("9:Video_1");
    PressOk();
    RunUntil([] { return !UIManager::IsShowingUI<LoadingUI>(); });
    EXPECT_TRUE(At("List/Shelves")->GetBelow<FreeplayItem>());
    EXPECT_TRUE(UIManager::IsShowingUI<AppHeaderNew>());
}

TEST_F(Library, LeadsHomeWhenItCannotBeShown)
{
    _door.Spoil(school::Fault::Page, "free-play", 2);
    OpenLibrary();
    PressOk(); // the school fails again
    Run(0.5f);
    RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
    Tap("Cross");
    RunUntilIn("DeliverablesScene");
}

TEST_F(Library, ContentPublishedMeanwhileIsShownToo)
{
    _door.Say("contentmetadata", R"({"_statusCode":200,"_entity":[
        {"_id":"Book_New","_contentType":"Ebook","_contentName":"Just published"}]})");
    OpenShelf("6:CWG_1 Book_New CWG_2 Unheard_Of");
    const std::string first = NamesOf("CWG_1"), last = NamesOf("CWG_2");
    RunUntil([&] { return Cards() == first + "Just published;" + last; });
}

TEST_F(Library, BooksHaveATabForEachAge)
{
    OpenShelf("7:CWG_1,,CWG_2 CWG_3 CWG_4 CWG_5 CWG_6 CWG_7 CWG_8 CWG_9 CWG_10 CWG_11 Video_1 Video_2 Video_3 Video_4");
    const Object& tabs = *At("Below/Tabs/Bar");
    EXPECT_EQ(tabs.Child(0).NameText(), "2") << "the first one stands at the right end";
    EXPECT_EQ(Cards(), NamesOf("CWG_1"));

    tabs.Find("1")->Get<Toggle>()->Set(true);
    EXPECT_EQ(Cards(), "");
    EXPECT_TRUE(At("Empty")->IsShown());

    tabs.Find("2")->Get<Toggle>()->Set(true);
    EXPECT_FALSE(At("Empty")->IsShown());
    List().SetPosition(0.2);
    Run(0.1f);
    const double place = List().Position();
    ContentPlayProgressHandler& play =
        ContentPlayProgressHandler::GetHandler(*Metadata().GetContentMetadata(std::string_view("CWG_2")), {});
    Begin(play);
    End(GameplayProgress::Complete);
    RunUntilIn("FreeplayContents");
    Run(0.1f);
    EXPECT_TRUE(At("Below/Tabs/Bar/2")->Get<Toggle>()->Value());
    EXPECT_NEAR(List().Position(), place, 0.01);

    At("Below/Tabs/Bar/0")->Get<Toggle>()->Set(true);
    EXPECT_EQ(Cards(), NamesOf("CWG_1"));
    At("Below/Tabs/Bar/2")->Get<Toggle>()->Set(true);
    OpenShelf("7:CWG_3,CWG_1");
    EXPECT_EQ(Cards(), NamesOf("CWG_3")) << "another visit begins at the first tab";
}

TEST_F(Library, LettersAreChosenFromAList)
{
    OpenShelf("8:CWG_1,,CWG_2");
    const auto header = UIManager::GetUI<AppHeaderNew>();
    EXPECT_EQ(At("Below/Letters/Chosen/Label")->Get<Text>()->Written(), "A");
    At("Below/Letters/Chosen")->Get<Button>()->Click();
    EXPECT_FALSE(header->IsShown());
    EXPECT_TRUE(At("Groups")->IsShown());

    At("Groups/Panel/List/1")->Get<Toggle>()->Flip();
    EXPECT_EQ(Cards(), NamesOf("CWG_1")) << "an empty group changes nothing";
    At("Groups/Panel/List/2")->Get<Toggle>()->Flip();
    EXPECT_EQ(Cards(), NamesOf("CWG_2"));
    EXPECT_EQ(At("Below/Letters/Chosen/Label")->Get<Text>()->Written(), "C");
    EXPECT_FALSE(At("Groups")->IsShown());
    EXPECT_TRUE(header->IsShown());

    At("Below/Letters/Chosen")->Get<Button>()->Click();
    EXPECT_TRUE(At("Groups")->IsShown());
    At("Groups/Panel/List/2")->Get<FreeplayContentFilterAlphabet>()->HearClick({});
    EXPECT_FALSE(At("Groups")->IsShown()) << "the chosen group again";
}

TEST_F(Library, ACardSaysWhatKindItIs)
{
    OpenShelf("6:CWG_1 Video_1 PhonicBook_1 Lesson_2 CWG_9 InteractiveVideoTemplate_1 MCQ_1");
    std::string kinds;
    for (int i = 0; const Object* card = List().ShownCell(i); ++i) {
        for (const char* kind : {"Video", "Book", "Practice", "Lesson", "Game"})
            if (card->Find("Kinds")->Find(kind)->IsShown())
                kinds += kind;
        kinds += ";";
        if (i == 6)
            break;
    }
    EXPECT_EQ(kinds, "Practice;Video;Book;Lesson;Game;Video;;");
}

TEST_F(Library, ATapPlays)
{
    OpenShelf("6:CWG_1 Lesson_2 GP0020");
    Http::PretendOffline = true;
    TapCard();
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    Http::PretendOffline = false;
    Tap("Retry");
    Run(0.5f);

    TapCard();
    RunUntil([] { return _task.has_value(); });
    EXPECT_EQ(_task->_metadata._id, "CWG_1");
    End(GameplayProgress::Quit);
    RunUntilIn("FreeplayContents");
    Run(0.1f);
    EXPECT_EQ(_reported, "") << "free play is nobody's business";

    const std::string emptyArchive = "PK\5\6" + std::string(18, '\0');
    Files::Write(_school.UploadFolder() + "/bucket/bundles/Android/GP0020", emptyArchive);
    const Object& cover = *List().ShownCell(2)->Find("Cover");
    EXPECT_TRUE(cover.IsShown());
    TapCard(2);
    RunUntil([&] { return !cover.IsShown(); });
    EXPECT_FALSE(ContentPlayProgressHandler::IsPlaying()) << "it plays at the next tap";

    TapCard(1);
    RunUntilIn("DeliverableContentsScene");
    EXPECT_EQ(SceneManager::_instance().Peek<NormalDeliverableContentsScene>()._deliverableDto._contentId, "Lesson_2");
}
