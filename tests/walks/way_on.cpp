// Tests whether a child can go on with a lesson if an item of the lesson is broken: its files are missing or damaged,
// or the school doesn't answer as it should. A child tries the broken item twice, and the app is killed after each try.
// Then the next item must be open, and the broken item must not count as done. Once the item works again, the child
// must be able to do it.
//
// The test tries one content of each kind that a lesson can contain. You can choose with environment variables:
// - SHARE=2/4 tries every fourth kind, beginning with the second.
// - ONLY=MCQ tries one kind, ONLY=MCQ_1 one content.
// - WAY=Silent breaks every item in the way "Silent", WAY=all in each of the five `Ways`. Without WAY, each item is
//   broken in one way only.
#include "content/assets/activity_download_progress.h"
#include "tests/driver/sample_play.h"
#include "tests/driver/share.h"
#include "tests/walks/learner.h"
#include <filesystem>
#include <fstream>
#include <set>

namespace {

constexpr const char* Lesson = "Lesson_9"; // the first one on the child's home screen
constexpr const char* Next = "MCQ_1";
constexpr int64_t Maryam = 1001;
constexpr const char* Ways[] = {"Missing", "Nonsense", "Cut", "Refused", "Silent"};
constexpr const char* Addresses[] = {"/bucket/", "/films/", "/uploads", "/assessment", "student/asset"};

// ---- a child's visit to the app, run in a process of its own ----

std::string Setting(const char* name)
{
    const char* value = std::getenv(name);
    return value ? value : "";
}

/// One visit of a child to the app. Each visit finds the data that earlier visits have stored.
class Visit {
public:
    Visit() : _school(Setting("FOLDER") + "/app", Setting("FOLDER"))
    {
        if (!_school.Open() || !MainLoop::Open(1024, 768, false))
            throw std::runtime_error("the app doesn't start");
        Do({"microphone school/files/Qirelora-VO/Stories/shy_duck.mp3", "camera school/files/videos/sun.mp4",
            "scene " + Scenes::All().front()});
        WaitFor([] { return Reachable("Field") || Reachable("TopStars"); }, 60);
        if (Reachable("Field"))
            Do({"wait 0.1", "tap Field", "type MARYAM000001", "tap Enter"});
        Do({"until TopStars showing", "until LoadingUI gone", "wait 2", "tap Card", "until \"Content 0\" showing",
            "wait 4"});
    }

    /// Solves the item. If that isn't possible, takes any way out that there is.
    void TryFirstItem(bool isBroken)
    {
        constexpr int ManyMoves = 100, TooMany = 400;
        Do({"tap \"Content 0/Disc\"", "wait 1"});
        Learner learner(Learner::Manner::AllRight);
        int moves = 0;
        for (int waiting = 0; !Reachable("Content 1") && !Reachable("TopStars"); SteppedClock::Wait(1.5)) {
            if (++moves > TooMany)
                return void(ADD_FAILURE() << "it doesn't end, and a child can't leave it");
            const bool isLoading = Onlooker::Find("LoadingUI") || Onlooker::Find("BufferingAnimationUI") ||
                                   All<ActivityDownloadProgress>().Count();
            waiting = isLoading ? waiting + 1 : 0;
            if (Onlooker::Find("OneButtonPopup") || Onlooker::Find("NoInternetPopup")) {
                _wasTold = true;
                TapAny({"Ok", "Cross"});
            } else if (_wasTold || waiting > 8) {
                TapWayOut();
            } else if (!isBroken && moves == ManyMoves) {
                SamplePlay::BringToItsEnd(); // the learner can't solve every kind
            } else if (!isLoading && !TapIfThere("Begin")) {
                learner.Move();
            }
        }
        Do({"wait 4"});
    }

    /// Opens the item and leaves it after `seconds`. Does this six times, like a child who sees nothing happen and
    /// loses patience.
    void TapBackAfter(double seconds)
    {
        for (int tries = 0; tries < 6; ++tries) {
            Do({"tap \"Content 0/Disc\"", "until Controls showing", fmt::format("wait {}", seconds), "tap Back",
                "until \"Content 1\" showing", "wait 3"});
        }
    }

    void Leave()
    {
        for (int taps = 0; taps < 10 && !Reachable("Content 1"); ++taps, SteppedClock::Wait(1.5))
            TapWayOut();
        Do({"wait 4"});
    }

    void Do(std::initializer_list<std::string> commands)
    {
        for (const std::string& command : commands)
            _driver.Do(command);
    }
    int TimesDone(const std::string& item)
    {
        const school::Kept kept = _school.School().KeptOf(Maryam);
        const school::KeptTask* lesson = kept._tasks.Find(Lesson);
        const school::KeptContent* done = lesson ? lesson->_contents.Find(item) : nullptr;
        return done ? done->_times : 0;
    }
    bool _wasTold = false;

private:
    static void TapAny(std::initializer_list<const char*> ways) { (void)std::ranges::any_of(ways, TapIfThere); }
    static void TapWayOut()
    {
        TapAny({"ContentDiscardPopUp/Popup/Panel/First", "TwoButtonPopup/Popup/Panel/Second", "Leave", "Back"});
    }

    OwnSchool _school;
    Driver _driver{&_school.Door()};
};

/// Ends the program without tidying up or storing anything.
[[noreturn]] void Kill()
{
    if (testing::Test::HasFailure())
        Driver::SavePicture(fmt::format("out/way_on/{}_{}.png", Setting("ITEM"), Setting("WAY")));
    std::fflush(nullptr);
    std::_Exit(testing::Test::HasFailure());
}

}

TEST(DISABLED_Visit, InVain)
{
    Visit visit;
    // Before a frame, the clock waits up to 20 s for the school's answers. Here they never come, so 0.1 s is enough.
    if (Setting("WAY") == "Silent")
        SteppedClock::Patience /= 200;
    for (const char* address : Addresses)
        visit.Do({fmt::format("spoil {} {} 100000", address, Setting("WAY"))});
    visit.TryFirstItem(true);
    EXPECT_FALSE(visit._wasTold && visit.TimesDone(Setting("ITEM"))) << "the item was broken, but counts as done";
    Kill();
}

TEST(DISABLED_Visit, Mended)
{
    Visit visit;
    const std::string item = Setting("ITEM");
    EXPECT_TRUE(Onlooker::Find("Content 1/Next")) << "the next item is locked";
    if (!visit.TimesDone(item)) {
        visit.TryFirstItem(false);
        EXPECT_EQ(visit.TimesDone(item), 1) << "the item is whole again, but can't be done";
    }
    Kill();
}

TEST(DISABLED_Visit, WithoutPatience)
{
    Visit visit;
    visit.TapBackAfter(1);
    EXPECT_FALSE(Onlooker::Find("Content 1/Next")) << "leaving a film early must not open the next item";
    SteppedClock::Patience /= 200;
    for (const char* address : Addresses)
        visit.Do({fmt::format("spoil {} Silent 100000", address)});
    visit.TapBackAfter(6.5);
    EXPECT_TRUE(Onlooker::Find("Content 1/Next")) << "if the film never comes, the next item must be open";
    Kill();
}

TEST(DISABLED_Visit, WithoutEnd)
{
    Visit visit;
    visit.Do({"tap \"Content 0/Disc\"", "wait 8"});
    visit.Leave();
    EXPECT_TRUE(Onlooker::Find("Content 1/Next"));
    EXPECT_EQ(visit.TimesDone(Setting("ITEM")), 0);
    Kill();
}

// ---- the tests ----

namespace {

/// Makes a copy of the sample school whose first lesson contains only this item and one after it.
void MakeSchool(const std::filesystem::path& folder, const std::string& item)
{
    namespace fs = std::filesystem;
    fs::create_directories(folder / "lessons");
    for (const auto& entry : fs::directory_iterator("school"))
        if (entry.path().filename() != "lessons")
            fs::create_symlink(fs::absolute(entry.path()), folder / entry.path().filename());
    for (const auto& entry : fs::directory_iterator("school/lessons"))
        if (entry.path().stem() != Lesson)
            fs::create_symlink(fs::absolute(entry.path()), folder / "lessons" / entry.path().filename());
    std::ofstream(folder / "lessons" / fmt::format("{}.json", Lesson))
        << fmt::format(R"({{"_contents": ["{}", "{}"]}})", item, Next);
}

std::vector<std::string> Items(const std::string& only)
{
    const std::string folder = std::filesystem::temp_directory_path();
    std::vector<std::string> items;
    std::set<ContentType> met;
    for (const ContentMetadata& content : school::School("school", folder + "/way_on").Contents()) {
        const ContentType type = content._contentType;
        const bool isPath = IsLesson(type) || IsGuidedReading(type);
        if (isPath || type == ContentType::MiniGames || type == ContentType::WordsGames ||
            !SamplePlay::CanBePlayed(content))
            continue;
        if (content._id == only || ((only.empty() || NameOfType(type) == only) && met.insert(type).second))
            items.push_back(content._id);
    }
    return items;
}

/// Runs these visits one after the other, each in a program of its own, at a school that MakeSchool() has made.
void Visits(std::initializer_list<const char*> visits, const std::string& item, const std::string& way)
{
    SCOPED_TRACE(item + ", " + way);
    std::filesystem::create_directories("out/way_on");
    std::string folder = (std::filesystem::temp_directory_path() / "way_onXXXXXX").string();
    folder = mkdtemp(folder.data());
    MakeSchool(folder + "/school", item);
    const std::string program = std::filesystem::proximate("/proc/self/exe");
    for (const char* visit : visits) {
        const std::string log = fmt::format("out/way_on/{}_{}.log", item, way);
        const int result =
            std::system(fmt::format("SCHOOL={0}/school FOLDER={0} ITEM={1} WAY={2} timeout -k 5 280 './{3}' "
                                    "--gtest_also_run_disabled_tests --gtest_filter=*Visit.{4} > {5} 2>&1",
                                    folder, item, way, program, visit, log)
                            .c_str());
        EXPECT_EQ(result, 0) << visit << ": " << "see " << log;
        if (result)
            return;
    }
    std::filesystem::remove_all(folder);
}

}

TEST(WayOn, NoBrokenItemHoldsAChild)
{
    const std::string share = Setting("SHARE"), way = Setting("WAY");
    const Share mine(share.empty() ? "all" : share);
    const std::vector<std::string> items = Items(Setting("ONLY"));
    EXPECT_FALSE(items.empty()) << "there is no such content";
    for (size_t i = 0; i < items.size(); ++i)
        for (size_t each = 0; each < std::size(Ways); ++each)
            if (mine.Has(int(i)) && (way.empty() ? i % std::size(Ways) == each : way == "all" || way == Ways[each]))
                Visits({"InVain", "InVain", "Mended"}, items[i], Ways[each]);
}

TEST(WayOn, AChildWithoutPatienceGetsOnOnlyWhereNothingComes)
{
    if (Setting("SHARE").empty() || Setting("SHARE").starts_with("1/"))
        Visits({"WithoutPatience"}, "Video_1", "Impatient");
}

TEST(WayOn, AnActivityWithoutAnEndHoldsNobodyUp)
{
    if (Setting("SHARE").empty() || Setting("SHARE").starts_with("1/"))
        for (const char* item : {"DrawingPad_1", "TileBoard_1", "CubeBoard_1", "MatchShapes_2", "PBookWords_1"})
            Visits({"WithoutEnd"}, item, "Endless");
}
