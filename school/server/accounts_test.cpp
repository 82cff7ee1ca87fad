#include "engine/scene/time.h"
#include "school/server/asking.h"
#include "school/server/codes.h"
#include "tests/real_names.h"
#include <filesystem>
#include <set>

using namespace school;

namespace {

/// A teacher's own class, beside the samples.
class OwnClass : public SchoolTest {
protected:
    std::string File(const std::string& name) const { return _kept + "/" + name + ".json"; }
    void Write(const std::string& name, const std::string& text) { WriteFile(File(name), text); }
    std::vector<Account> Children() const { return _school.WithoutSamples().Accounts(); }
};

const std::string Sara = R"({"_name": "Sara"})";

}

TEST_F(OwnClass, AChildNeedsNoMoreThanAName)
{
    Write("children/sara", Sara);
    Write("children/omar", R"({"_learns": "spring"})");
    Write("children/LINA00000001", R"({"_name": "Lina"})");
    Write("plans/spring", R"({"_weeks": [{"_title": "this week", "_contents": ["Lesson_9"]}]})");
    const std::vector<Account> children = Children();
    ASSERT_EQ(children.size(), 3u);
    EXPECT_EQ(children[0]._code, "LINA00000001") << "a file may be named after a code";
    EXPECT_EQ(children[1]._students[0].Assigned(), Texts{"Lesson_9"});
    EXPECT_EQ(children[1]._students[0]._name, "omar") << "its card has the file's name, if it says no other";
    EXPECT_FALSE(children[2]._students[0]._weeks.empty()) << "a whole year, if nothing else is said";
    EXPECT_EQ(_school.Slips(), Texts());

    std::set<std::string> different;
    for (const Account& each : children) {
        different.insert({each._code, each._user._authToken, std::to_string(each._user._id), each._students[0]._id});
        const Got got = Ask("POST", "student-login-uuid", R"({"_uuidCode": ")" + each._code + "\"}");
        ASSERT_EQ(got._statusCode, 200);
        _headers = With("authorization", Entity<LoginInfo>(got)._user->_authToken);
        EXPECT_EQ(Ask("GET", "student/" + std::to_string(each._students[0]._studentId) + "/deliverables")._statusCode,
                  200);
    }
    EXPECT_EQ(different.size(), 12u);

    const School later("school", _kept);
    for (const Account& each : children)
        EXPECT_EQ(later.FindAccount(each._code)->_students[0]._studentId, each._students[0]._studentId);
}

TEST_F(OwnClass, ThePageOfCodesTellsTwoWithOneNameApart)
{
    Write("children/sara", R"({"_name": "Sara <3"})");
    Write("children/sara-2", R"({"_name": "Sara <3"})");
    const std::string page = PageOfCodes(_school);
    for (const Account& each : Children()) {
        const size_t code = page.find("<b>" + each._code + "</b>");
        ASSERT_NE(code, page.npos);
        const std::string card = page.substr(code, page.find("</div>", code) - code);
        EXPECT_NE(card.find("Sara &lt;3"), card.npos) << card;
        for (const std::string& file : {each._file, _school.WorkFile(each._students[0]._studentId)})
            EXPECT_NE(card.find(std::filesystem::path(file).filename().string()), card.npos) << card;
    }
}

TEST_F(OwnClass, ACopiedSampleIsAChildOfItsOwn)
{
    Write("children/AHMAD0000001", ReadFile("school/accounts/MARYAM000001.json"));
    Write("children/MARYAM000001", ReadFile("school/accounts/MARYAM000001.json"));
    const std::vector<Account> children = Children();
    ASSERT_EQ(children.size(), 2u);
    EXPECT_EQ(children[0]._code, "AHMAD0000001");
    EXPECT_NE(children[1]._code, "MARYAM000001") << "everybody knows that one";
    for (const Account& each : children) {
        EXPECT_NE(each._students[0]._studentId, 1001);
        EXPECT_NE(each._user._authToken, "sample-token-1");
    }
    EXPECT_NE(children[0]._students[0]._studentId, children[1]._students[0]._studentId);
}

TEST_F(OwnClass, AChildKeepsTheNumbersInItsFile)
{
    Write("children/AHMAD0000001", R"({"_user": {"_id": 701}, "_students": [{"_name": "Ahmad", "_studentId": 7010}]})");
    const auto ahmad = [&] { return Children().front(); };
    EXPECT_EQ(ahmad()._user._id, 701) << "what waits on a tablet is sent for that number";
    EXPECT_EQ(ahmad()._students[0]._studentId, 7010);
    Write("children/copy", R"({"_user": {"_id": 701}, "_students": [{"_name": "Copy", "_studentId": 7011}]})");
    EXPECT_EQ(ahmad()._user._id, 701);
    EXPECT_NE(Children().back()._user._id, 701);
}

TEST_F(OwnClass, SlipsAreNamedAndWhatIsDoubleIsRefused)
{
    const struct {
        const char* _text;
        const char* _slip;
    } rows[] = {
        {"{\n\"_name\": \"Sara\"\n\"_learns\": \"year\"}",
         "a comma, straight quote (\") or bracket is missing, or there is one too many, in line 3 or just before it"},
        {R"({"_name": "Sara", "_learns": "summer"})", "there is no plan \"summer\""},
        {R"({"_name": "Sara", "_learns": "Lesson_9, Lesson_10"})", "leave out \"_learns\""},
        {R"({"_name": "Sara", "_learns": ["Lesson_9", "Lesson_10"]})", "leave out \"_learns\""},
        {R"({"_name": "Sara", "_lerns": "year"})", "doesn't know \"_lerns\""},
        {R"({"_name": "Sara", "_weeks": [{"_title": "1", "_content": []}]})", "doesn't know \"_content\""},
        {R"({"_name": "Sara", "_weeks": [{"_title": "1", "_contents": ["Lessen_9"]}]})",
         "nothing called \"Lessen_9\" can be assigned"},
        {R"({"_name": "Sara", "_weeks": "Lesson_9"})", "_weeks: its value must be a list in [ ]"},
        {R"({"_name": "Sara", "_weeks": ["Lesson_9"]})", "_weeks[0]: its value must be in { }"},
        {R"({"_name": "Sara", "_gameMinutesADay": "60"})", "its value must be a whole number without quotes"},
        {R"({"_name": "Sara", "_begins": "1.9.2027"})", "\"_begins\" must be a day, written like 2027-09-01"},
        {R"({"_name": "Sara", "_begins": "2027-02-30"})", "\"_begins\" must be a day"},
        {R"({"_name": "Sara", "_begins": "2207-02-20"})", "at most a year from now"},
        {R"({"_name": "Sara", "_weeks": [{"_begins": "Monday", "_contents": ["Lesson_9"]}]})",
         "\"_begins\" must be a day"},
        {R"({"_name": "Sara", "_finished": ["Lessen_9"]})", "nothing called \"Lessen_9\" can be assigned"},
    };
    for (const auto& row : rows) {
        Write("children/sara", row._text);
        const Texts slips = _school.Slips();
        ASSERT_EQ(slips.size(), 1u) << row._slip;
        EXPECT_TRUE(slips[0].starts_with(File("children/sara") + ": ")) << slips[0];
        EXPECT_NE(slips[0].find(row._slip), std::string::npos) << slips[0];
    }

    Write("children/sara", Sara);
    WriteFile(File("children/omar") + ".txt", Sara);
    WriteFile(File("children/sara") + "~", Sara);
    EXPECT_EQ(_school.Slips(), Texts{File("children/omar") +
                                     ".txt: the school doesn't read this file, because its name doesn't end in .json"});
    std::filesystem::remove(File("children/omar") + ".txt");

    Write("children/sara", R"({"_name": "Sara", "_studentId": 77})");
    Write("children/omar", R"({"_name": "Omar", "_studentId": 77})");
    Write("children/lina", R"({"_name": "Lina", "_studentId": 78})");
    EXPECT_EQ(Children().size(), 1u);
    const Texts slips = _school.Slips();
    ASSERT_EQ(slips.size(), 1u);
    for (const char* file : {"children/sara", "children/omar"})
        EXPECT_NE(slips[0].find(File(file)), std::string::npos) << slips[0];
}

TEST_F(OwnClass, AChildGoesOnWhileItsFileIsCopied)
{
    Write("children/sara", R"({"_name": "Sara", "_studentId": 77})");
    ASSERT_EQ(Children().size(), 1u);
    for (const char* copy : {"Sara", "Omar"}) {
        Write("children/omar", R"({"_name": ")" + std::string(copy) + R"(", "_studentId": 77})");
        ASSERT_EQ(Children().size(), 1u);
        EXPECT_EQ(Children()[0]._file, File("children/sara"));
        EXPECT_EQ(_school.Slips().size(), 1u);
    }
    EXPECT_EQ(School("school", _kept).WithoutSamples().Accounts().size(), 1u) << "also next morning";
    Write("children/omar", R"({"_name": "Omar"})");
    EXPECT_EQ(Children().size(), 2u);
}

/// In Morocco clocks are set back for Ramadan.
TEST_F(OwnClass, AWeekMayBeginWhileClocksAreChanged)
{
    setenv("TZ", "<+01>-1<+00>0,M2.1.0,M3.2.0", 1);
    Write("children/sara", R"({"_name": "Sara", "_begins": "2026-02-20"})");
    EXPECT_EQ(_school.Slips(), Texts());
    unsetenv("TZ");
    tzset();
}

TEST_F(OwnClass, AFileHoldsAsItWasWhileSomebodyChangesItAlsoOverNight)
{
    const std::string plan = R"({"_weeks": [{"_title": "1", "_contents": ["Lesson_9"]}]})";
    Write("children/sara", R"({"_name": "Sara", "_learns": "spring"})");
    Write("plans/spring", plan);
    EXPECT_EQ(Children().size(), 1u);
    const auto expect = [&](const Texts& assigned) {
        for (const School& school : {_school, School("school", _kept)}) {
            const std::vector<Account> children = school.WithoutSamples().Accounts();
            ASSERT_EQ(children.size(), 1u);
            EXPECT_EQ(children[0]._students[0].Assigned(), assigned);
        }
    };
    for (const char* mistake :
         {"", R"({"_name": "Sa)", R"({"_name": "Sara", "_learns": "sprin"})", R"({"_weeks": 1})"}) {
        Write("children/sara", mistake);
        expect({"Lesson_9"});
    }
    for (const char* mistake :
         {"", R"({"_weeks": [)", R"({"_weks": []})", R"({"_weeks": [{"_contents": ["lesson_9"]}]})"}) {
        Write("plans/spring", mistake);
        expect({"Lesson_9"});
    }
    std::filesystem::rename(File("plans/spring"), File("plans/spring") + ".txt");
    expect({"Lesson_9"});
    Write("plans/spring", R"({"_weeks": [{"_contents": ["lesson_9", "Lesson_10"]}]})");
    expect({"lesson_9", "Lesson_10"}); // a plan is used as soon as one of its ids is correct

    std::filesystem::remove(File("children/sara"));
    EXPECT_EQ(Children().size(), 0u);
    EXPECT_EQ(ReadFile(_kept + "/last-right.json").find("Sara"), std::string::npos)
        << "the school forgets a child whose file is deleted";
}

/// A teacher changes the plan of two children, and the file of the child who has finished all lessons. The other child
/// hasn't finished any.
TEST_F(OwnClass, TeachersAreToldWhichChildrenHaveNothingLeftToDo)
{
    using Names = std::set<std::string>;
    engine::Time::SetUtc(1'799'400'000); // Friday, January 8th, 2027
    Write("plans/class", R"({"_weeks": [{"_contents": ["Lesson_9", "Lesson_10"]}]})");
    Write("children/O'Neill 2", R"({"_learns": "class"})");
    Write("children/\u0633\u0627\u0631\u0629", R"({"_learns": "class"})");
    const int64_t fast = Children()[0]._students[0]._studentId;
    Kept kept;
    for (const char* lesson : {"Lesson_9", "Lesson_10"}) {
        kept._tasks[lesson]._status = BackendResponse::DeliverableStatus::FINISHED;
        kept._tasks[lesson]._finishedAt = int64_t(engine::Time::Utc());
    }
    EXPECT_EQ(_school.NewlyDone(), Names());
    _school.Keep(fast, kept);
    EXPECT_EQ(_school.NewlyDone(), Names{"O'Neill 2.json"});

    const struct {
        const char *plan, *own;
        bool isTold;
    } edits[] = {
        {R"([{"_contents": ["Lesson_9", "Lesson_10", "Lesson_11"]}])", "", false},
        {R"([{"_contents": ["Lesson_9"]}, {"_contents": ["Lesson_10"]}])", "", true},
        {R"([{"_title": "a", "_contents": ["Lesson_9", "Lesson_10"]}])", "", false}, // the same lessons as before
        {R"([{"_contents": ["Lesson_9", "Lesson_10"]}, {"_contents": ["Lesson_9"], "_begins": "2027-01-09"}])", "",
         false},
        {R"([{"_contents": ["Lesson_9"]}, {"_contents": ["Lesson_10", "Worksheet_1"]}])", "", true},
        {R"([{"_contents": ["Lesson_9"]}, {"_contents": ["Lesson_9"]}])", "", false},
        {R"([{"_contents": ["Lesson_9"]}, {"_contents": ["Lesson_9"], "_begins": "2027-01-08"}])", "", false},
        {R"([{"_contents": ["Lesson_11"]}])", R"([{"_contents": ["Lesson_9"], "_begins": "2027-01-08"}])", true},
        {R"([{"_contents": ["Lesson_11"]}])", R"([{"_contents": ["Lesson_9"], "_begins": "2027-01-09"}])",
         true}, // the child's own weeks replace the plan's, and begin tomorrow
    };
    for (const auto& edit : edits) {
        Write("plans/class", R"({"_weeks": )" + std::string(edit.plan) + "}");
        Write("children/O'Neill 2",
              R"({"_learns": "class")" + (*edit.own ? R"(, "_weeks": )" + std::string(edit.own) : "") + "}");
        EXPECT_EQ(_school.Slips(), Texts());
        EXPECT_EQ(_school.NewlyDone(), edit.isTold ? Names{"O'Neill 2.json"} : Names()) << edit.plan << edit.own;
    }
    Write("plans/class", R"({"_weeks": [{"_contents": ["Lesson_10"]}]})");
    // Each change of "_finished" counts, even though Lesson_9 isn't in the plan.
    for (const char* letOff : {R"(["Lesson_9"])", "[]"}) {
        Write("children/O'Neill 2", R"({"_learns": "class", "_finished": )" + std::string(letOff) + "}");
        EXPECT_EQ(_school.NewlyDone(), Names{"O'Neill 2.json"}) << letOff;
    }
    const std::string work = _kept + "/" + std::to_string(fast) + ".json";
    std::filesystem::remove(work);
    std::filesystem::create_directory(work); // it can't be read, as on a broken disk
    EXPECT_EQ(_school.NewlyDone(), Names()) << "it doesn't close the school";
    engine::Time::SetUtc(engine::Time::UnscaledNow()); // the real date
}

TEST_F(OwnClass, OfABigClassTeachersAreToldBitByBit)
{
    const std::string tomorrow = DayOf(int64_t(engine::Time::Utc()) + 24 * 3600);
    Write("plans/class", R"({"_weeks": [{"_contents": ["Lesson_9"], "_begins": ")" + tomorrow + "\"}]}");
    for (int i = 0; i < 12; ++i)
        Write("children/" + std::to_string(i), R"({"_learns": "class"})");
    const std::set<std::string> first = _school.NewlyDone(), others = _school.NewlyDone();
    EXPECT_LT(first.size(), 12u) << "children who come home wait meanwhile";
    EXPECT_EQ(first.size() + others.size(), 12u);
    EXPECT_TRUE(_school.NewlyDone().empty());
}

/// The school stays open, whatever somebody writes into its files or puts into its folders.
TEST_F(OwnClass, NamesThatNoFileCanHaveAreTold)
{
    Write("children/omar", R"({"_name": "Omar"})");
    std::filesystem::create_symlink("loop.json", File("children/loop"));
    for (const std::string& name : {std::string(300, 'a'), std::string(5000, '/'), std::string("a\\u0000b")})
        for (const char* place : {R"("_learns": "{}")", R"("_baseline": "{}")", R"("_finished": ["{}"])",
                                  R"("_weeks": [{"_contents": ["{}", "Lesson_9"]}])"}) {
            Write("children/sara", "{" + Replaced(place, "{}", name) + "}");
            EXPECT_EQ(Children().size(), 2u) << place;
            EXPECT_EQ(_school.Slips().size(), 2u) << place;
        }
}

TEST_F(OwnClass, NamesOfPlansAreReadAsTheyAreMeant)
{
    const std::string lesson =
        R"({"_weeks": [{"_title": "1", "_contents": ["\u2068Lesson_9\u2069 "], "_begins": "2026-01-04 "}]})";
    const struct {
        const char *file, *name;
    } rows[] = {
        {"class", " class "},
        {"class", "\u200Fclass"},
        {"\u0635\u0641 \u0623\u0645 \u0643\u0644\u062B\u0648\u0645 \u0661",
         "\u202B\u0635\u0641 \u0623\u0645 \u0643\u0644\u062B\u0648\u0645 \u0661\u202C"},
        {"O'Neill's 2", "O'Neill's\u00A02"},
        {"\u200Fsecond ", "\u200Fsecond "}, // the same invisible character in both
        {"\u200Fthird", "third"},
    };
    for (const auto& row : rows) {
        Write("plans/" + std::string(row.file), lesson);
        Write("children/sara", R"({"_learns": ")" + std::string(row.name) + "\"}");
        EXPECT_EQ(_school.Slips(), Texts()) << row.name;
        EXPECT_EQ(Children().at(0)._students[0].Assigned(), Texts{"Lesson_9"}) << row.name;
        std::filesystem::remove(File("plans/" + std::string(row.file)));
        std::filesystem::remove(File("children/sara"));
    }
}

TEST_F(OwnClass, APlanThatWasNeverRightIsntTakenForDone)
{
    const auto learned = [&](const char* child) {
        const std::vector<Account> children = School("school", _kept).WithoutSamples().Accounts();
        const auto isIt = [&](const Account& each) { return each._file == File(child); };
        return std::ranges::find_if(children, isIt)->_students[0].Assigned();
    };
    Write("children/omar", R"({"_name": "Omar", "_weeks": [{"_contents": ["Lesson_9"]}]})");
    EXPECT_EQ(learned("children/omar"), Texts{"Lesson_9"});
    Write("children/omar", R"({"_name": "Omar", "_learns": "first"})");
    Write("children/sara", R"({"_name": "Sara", "_learns": "first"})");
    for (const char* mistake :
         {"", R"({"_weks": []})", R"({"_learns": "first", "_weeks": [{"_contents": ["lesson_9"]}]})"}) {
        Write("plans/first", mistake);
        EXPECT_EQ(learned("children/omar"), Texts{"Lesson_9"}) << "as before";
        EXPECT_GT(learned("children/sara").size(), 20u) << "a new child begins with the sample year";
    }
    Write("plans/first", R"({"_weeks": [{"_contents": ["Lesson_10"]}]})");
    EXPECT_EQ(learned("children/omar"), Texts{"Lesson_10"});
    EXPECT_EQ(learned("children/sara"), Texts{"Lesson_10"});
}

/// A teacher has written pages for the class, and assigns them before they are published.
TEST_F(OwnClass, APlanHoldsOnceItsPagesArePublished)
{
    Write("plans/class", R"({"_weeks": [{"_contents": ["MYPAGE"]}]})");
    Write("children/sara", R"({"_learns": "class"})");
    sleep(2); // nobody has changed a file for a while
    EXPECT_EQ(_school.Slips().size(), 1u);
    ASSERT_TRUE(_school.Publish("ProductionToolsData", R"({"MYPAGE": {"toolType": 0}})"));
    EXPECT_EQ(_school.Slips(), Texts());
    EXPECT_EQ(Children()[0]._students[0].Assigned(), Texts{"MYPAGE"});
}

/// Older tools left invisible characters in pasted ids. Children's work on such a page is saved under that id.
TEST_F(OwnClass, APageIsGivenByTheNameThatEverybodyReads)
{
    Records pages;
    for (const char* id : {RealNames::Pasted, RealNames::TwoWords}) {
        pages[id] = {R"({"toolType": 0})"};
        ASSERT_TRUE(_school.Publish("ProductionToolsData", ToJson(pages)));
        for (const std::string name : {RealNames::Pasted, RealNames::TwoWords}) {
            Write("children/sara",
                  R"({"_weeks": [{"_contents": [")" + name + R"("]}], "_finished": [")" + name + "\"]}");
            EXPECT_EQ(_school.Slips(), Texts());
            const Student sara = Children().at(0)._students[0];
            EXPECT_EQ(sara.Assigned(), Texts{id});
            EXPECT_EQ(sara._finished, Texts{id});
        }
    }
}

TEST_F(OwnClass, NobodyElseOnThisMachineCanRead)
{
    using enum std::filesystem::perms;
    const auto rights = [](const std::string& path) { return std::filesystem::status(path).permissions(); };
    EXPECT_EQ(rights(_kept), owner_all);
    EXPECT_EQ(rights(_kept + "/key"), owner_read | owner_write);
    std::filesystem::permissions(_kept, all);
    const School again("school", _kept);
    EXPECT_EQ(rights(_kept), owner_all);
}

TEST_F(OwnClass, StarsOfTheMonthAreThoseOfTheRealClass)
{
    using namespace qirelora::games::rewards;
    for (const char* name : {"sara", "omar", "lina"})
        Write(std::string("children/") + name, R"({"_name": ")" + std::string(name) + "\"}");
    Write("children/other", R"({"_name": "other", "_classId": 2})");
    const std::vector<Account> children = Children(); // lina, omar, other, sara
    const auto id = [&](size_t child) { return std::to_string(children[child]._students[0]._studentId); };
    for (size_t child : {1, 3}) {
        _headers = With("authorization", children[child]._user._authToken);
        EXPECT_EQ(Ask("POST", "student/deliverable",
                      R"({"_status": "FINISHED", "_payload": {"_deliverableId": "Lesson_9", "_studentId": )" +
                          id(child) + "}}")
                      ._statusCode,
                  200);
    }
    std::string names;
    for (const AMonthLeaderboard& each :
         Entity<StarScores>(Ask("GET", "leaderboard/" + id(3) + "/stars"))._currentMonthLeaderboard)
        names += each._studentName + " " + std::to_string(each._starsCount) + " ";
    EXPECT_EQ(names, "omar 3 sara 3 ");
    EXPECT_EQ(Ask("GET", "student/" + id(1) + "/rewards")._statusCode, 401) << "no more than that is told about others";
}

TEST_F(OwnClass, RecordingsMoveAlong)
{
    const std::string asset = R"({"_type": "AUDIO", "_url": "http://old:1/uploads/a.mp3"})";
    Ask("POST", "student/asset", R"({"_studentId": 1001, "_contentId": "Reading_2", "_assets": [)" + asset + "]}");
    _school._address = "http://new/";
    EXPECT_NE(Ask("GET", "student/1001/content/Reading_2/assets")._entity._text.find("\"http://new/uploads/a.mp3\""),
              std::string::npos);
}
