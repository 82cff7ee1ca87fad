#include "activities/page/common/tests/playing_pages.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "content/activity/activity_base.h"
#include "content/engines/common_game_handler.h"
#include "content/progress/content_play_progress_handler.h"
#include "engine/app/main_loop.h"
#include "engine/scene/scenes.h"
#include "engine/scene/screen.h"
#include "engine/text/text.h"
#include "home/free_play/archives_card.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/scene_manager.h"
#include "tests/driver/driver.h"
#include "tests/driver/onlooker.h"
#include "tests/driver/own_school.h"
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <fmt/format.h>

using namespace qirelora::content::freeplay;

namespace {
constexpr int64_t Maryam = 1001;
constexpr const char* Homework = "Lesson_1";

OwnSchool* ownSchool;
Driver* driver;

const ContentMetadata& ContentOf(const std::string& id)
{
    const ContentMetadata* content = Metadata().GetContentMetadata(id);
    return content ? *content : throw std::runtime_error("the school has no " + id);
}

Object* CardOf(const ContentMetadata& content)
{
    for (ArchivesCard& card : All<ArchivesCard>())
        for (const Text* text : card.Owner().GetAllBelow<Text>())
            if (text->Written() == content._contentName && Hand::CanReach(card.Owner()))
                return &card.Owner();
    return nullptr;
}

void WaitForScreen(std::string_view part)
{
    driver->Do(fmt::format("until \"{}\" showing", part));
    driver->Do("until LoadingUI gone");
}

/// Returns the index of the shelf with this id that contains this content, or -1 if there is none. Several shelves may
/// have the same id.
int TileOf(const FreePlayDTO& library, const std::string& shelf, const std::string& content)
{
    for (size_t tile = 0; tile < library._category.size(); ++tile)
        for (const auto& section : library._category[tile]._contentsDetail)
            if (library._category[tile]._id == shelf &&
                std::ranges::find(section._contents, content, &ContentData::_contentId) != section._contents.end())
                return int(tile);
    return -1;
}

bool IsPlaying()
{
    const auto templates = All<ActivityBase>();
    return templates.begin() != templates.end() ||
           (CommonGameHandler::instance() && CommonGameHandler::instance()->curgame);
}
}

// ---- the way in ----

void PlayingPages::Open(const std::string& content, const std::string& shelf)
{
    int tile = -1;
    auto& library = School()._archiveReceiveEvent;
    const uint32_t listening = library.Add(nullptr, [&](bool, const FreePlayDTO* shelves, ErrorType) {
        tile = shelves ? TileOf(*shelves, shelf, content) : -1;
    });
    SceneManager::_instance().PushScene(FreeplayCategoriesScene());
    Wait(0.1);
    WaitForScreen("Shelves/" + shelf);
    library.Remove(listening);
    if (tile < 0)
        throw std::runtime_error(content + " is on no shelf " + shelf);
    Wait(0.1);
    const Object& chosen = Seen("Shelves").Child(tile);
    for (int swipes = 0; swipes < 20 && !Hand::CanReach(chosen); ++swipes)
        Hand::Drag({Screen::Width() / 2, 700}, {Screen::Width() / 2, 1000});
    Wait(1); // the list comes to rest
    Hand::Tap(Hand::Middle(chosen));
    WaitForScreen("Shelf");
    Wait(0.3);
    for (int swipes = 0; !CardOf(ContentOf(content)); ++swipes) {
        if (swipes > 200)
            throw std::runtime_error(content + " is not on the shelf");
        const Point list = Hand::Middle(Seen("Below/List"));
        Hand::Press(list - Point{0, 250});
        Hand::MoveTo(list + Point{0, 250}, 0.1f);
        Wait(0.15);
        Hand::Release();
    }
    for (int taps = 0; taps < 3 && !ContentPlayProgressHandler::IsPlaying(); ++taps) { // the first tap only fetches it
        Hand::Tap(Hand::Middle(*CardOf(ContentOf(content))));
        for (int frames = 0; frames < 180 && !ContentPlayProgressHandler::IsPlaying(); ++frames)
            SteppedClock::Step();
    }
    WaitUntil(IsPlaying);
    Do("until LoadingUI gone");
}

void PlayingPages::OpenAsHomework(const std::string& content)
{
    const auto note = [](std::string_view type, std::string_view id) {
        return fmt::format(R"({{"_deliverableId":"{}","_type":"{}","_studentId":{},"_contentId":"{}"}})", Homework,
                           type, Maryam, id);
    };
    BackendResponse::DeliverableDTO lesson;
    lesson._id = lesson._contentId = Homework;
    lesson._deliverableStatus = BackendResponse::DeliverableStatus::ASSIGNED;
    lesson._payload._text = note("LESSON", Homework);
    BackendResponse::DeliverableContent item;
    item._contentId = content;
    item._contentTypeId = int32_t(ContentOf(content)._contentType);
    item._payload._text = note("CONTENT", content);

    SceneManager::_instance().PushScene(NormalDeliverableContentsScene(lesson, {}));
    Wait(0.1);
    WaitForScreen("Content 0");
    ContentPlayProgressHandler::GetHandler(lesson, item, {}).Play();
    WaitUntil(IsPlaying);
    Do("until LoadingUI gone");
}

bool PlayingPages::IsDoneAtSchool(const std::string& content)
{
    const school::Kept kept = ownSchool->School().KeptOf(Maryam);
    const school::KeptTask* task = kept._tasks.Find(Homework);
    const school::KeptContent* done = task ? task->_contents.Find(content) : nullptr;
    return done && done->_status == ContentProgress::COMPLETED;
}

// ---- playing ----

void PlayingPages::Do(const std::string& command) { driver->Do(command); }

double PlayingPages::WaitUntil(Function<bool()> holds)
{
    const double start = Time::UnscaledNow();
    while (!holds()) {
        if (Time::UnscaledNow() - start > 60)
            throw std::runtime_error("waited for a minute in vain");
        SteppedClock::Step();
    }
    return Time::UnscaledNow() - start;
}

void PlayingPages::Look(const std::string& name)
{
    if (const char* folder = std::getenv("PICTURES"))
        Driver::SavePicture(fmt::format("{}/{}.png", folder, name));
}

bool PlayingPages::Shows(std::string_view path) { return Onlooker::Find(path); }

Object& PlayingPages::Seen(std::string_view path)
{
    Object* found = Onlooker::Find(path);
    return found ? *found : throw std::runtime_error(fmt::format("no \"{}\" is showing", path));
}

void PlayingPages::Drag(const Object& thing, Point to)
{
    Hand::Press(Hand::Middle(thing));
    Hand::MoveTo(to, 0.2f);
    Wait(0.3);
    Hand::Release();
    Wait(0.25);
}

// ---- the way out ----

void PlayingPages::ExpectEnding()
{
    Do("until WinScreen showing");
    const Ref<CommonGameHandler> host = CommonGameHandler::instance();
    const auto anywhere = [] { return Point{Random::Number(0, Screen::Width()), Random::Number(0, 1200)}; };
    for (int touches = 0; touches < 4; ++touches) {
        Hand::Tap(anywhere());
        Hand::Drag(anywhere(), anywhere(), 0.15f);
    }
    EXPECT_TRUE(Shows("WinScreen"));
    Look("ending");
    WaitUntil([host] { return !host || host->_gameState != GameplayState::Running; });
    EXPECT_TRUE(host && host->_gameState == GameplayState::Complete);
    WaitUntil([host] { return !host && !ContentPlayProgressHandler::IsPlaying(); });
}

void PlayingPages::TearDown()
{
    if (HasFailure())
        Look("failed");
    for (const int finger : {0, 1})
        if (Hand::IsPressing(finger))
            Hand::Release(finger);
    Input::AllowSeveralTouches(false);
    if (CommonGameHandler* host = CommonGameHandler::instance())
        host->onQuit();
    WaitUntil([] { return !ContentPlayProgressHandler::IsPlaying(); });
    Wait(0.5);
    EXPECT_EQ(driver->Errors(), 0) << "errors in the log";
    Do("forgive");
}

/// The app starts once for all tests of a program.
int main(int count, char** words)
{
    testing::InitGoogleTest(&count, words);
    Random::Seed(1);
    int width = 1024, height = 768;
    if (const char* size = std::getenv("SIZE"))
        std::sscanf(size, "%dx%d", &width, &height);
    OwnSchool school;
    if (!school.Open() || !MainLoop::Open(width, height, false))
        return 1;
    Driver child(&school.Door());
    ownSchool = &school, driver = &child;
    child.Do("scene " + Scenes::All().front());
    child.Do("child MARYAM000001");
    const int result = RUN_ALL_TESTS();
    MainLoop::Close();
    school.Forget();
    std::fflush(nullptr);
    std::_Exit(result); // closing the school's door would wait for idle connections
}
