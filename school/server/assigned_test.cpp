#include "engine/scene/time.h"
#include "school/server/asking.h"

using namespace school;
using namespace BackendResponse;

namespace {

/// A plan of four weeks, each with a lesson of two contents and a worksheet; the first has a book too.
class FourWeeks : public SchoolTest {
protected:
    FourWeeks() : SchoolTest(testing::TempDir() + "four_weeks_" + std::to_string(getpid()))
    {
        Account account;
        account._sample = "CHILD";
        account._user._authToken = "sample-token-1";
        Student& child = account._students.emplace_back();
        child._studentId = 1001;
        child._earlier = "earlier";
        child._books = {{"week 1", {"Book"}}};
        std::vector<ContentMetadata> known{{"Book", ContentType::GRBook, ""}};
        for (const std::string week : {"1", "2", "3", "4"}) {
            known.emplace_back("Lesson" + week, ContentType::Lesson, "");
            known.emplace_back("Sheet" + week, ContentType::Worksheet, "");
            child._lessons.push_back({"week " + week, {"Lesson" + week + " "}}); // teachers may type a space
            child._worksheets.push_back({"week " + week, {"Sheet" + week}});
            WriteFile(Folder() + "/lessons/Lesson" + week + ".json", R"({"_contents": ["a", " b"], "_stars": 3})");
        }
        WriteFile(Folder() + "/files/templates/JSONs/ContentMetadata.txt", ToJson(known));
        Assign(account);
        engine::Time::SetUtc(December);
    }
    ~FourWeeks() override
    {
        engine::Time::SetUtc(engine::Time::UnscaledNow()); // the real date
        std::filesystem::remove_all(Folder());
    }
    void Assign(const Account& account) { WriteFile(Folder() + "/accounts/CHILD.json", ToJson(account)); }
    void AssignWeeks(std::vector<Section> weeks, const std::string& begins = "")
    {
        Account account = *_school.FindAccount("CHILD");
        Student& child = account._students[0];
        child._weeks = std::move(weeks);
        child._begins = begins;
        Assign(account);
    }
    std::string Folder() const { return _school.BucketFolder() + "/.."; }

    void Report(const std::string& task, const char* status)
    {
        Ask("POST", "student/deliverable",
            R"({"_status": ")" + std::string(status) + R"(", "_payload": {"_studentId": 1001, "_deliverableId": ")" +
                task + "\"}}");
    }
    void Play(const std::string& lesson, const char* content)
    {
        const std::string note = R"({"_studentId": 1001, "_deliverableId": ")" + lesson + R"(", "_contentId": ")";
        Ask("PUT", "lesson-content-student-status", R"({"_payload": )" + note + content + "\"}}");
    }
    void Answer(const std::string& question) // answers a question of "Book", which these tests use as an assessment
    {
        const std::string note = R"({"_studentId": 1001, "_assessmentId": "Book", "_questionId": ")" + question;
        Ask("PUT", "assessment-question-student-progress", R"([{"_payload": )" + note + "\"}}]");
    }
    static std::string Names(const std::vector<DeliverableCategory>& sections)
    {
        std::string names;
        for (const DeliverableCategory& section : sections) {
            names += section._title + ":";
            for (const DeliverableDTO& task : section._contents)
                names += " " + task._id;
            names += ". ";
        }
        return names;
    }
    std::string ToDo() { return Names(All()._incompleteDeliverables); }
    std::string Done() { return Names(All()._completedDeliverables); }
    Deliverables All() { return Entity<Deliverables>(Ask("GET", "student/1001/deliverables")); }
    Rewards Stars() { return Entity<Rewards>(Ask("GET", "student/1001/rewards")); }

    static constexpr double December = 1'796'600'000, Day = 86'400; // in seconds; December 7th, 2026
};

}

TEST_F(FourWeeks, TheNextOneComesWhetherOrNotWorksheetsArePrinted)
{
    EXPECT_EQ(ToDo(), "week 1: Lesson1 Book Sheet1. week 2: Lesson2 Sheet2. ");
    EXPECT_EQ(Done(), "");
    Report("Lesson1", "FINISHED");
    EXPECT_EQ(ToDo(), "week 1: Book Sheet1. week 2: Lesson2 Sheet2. ") << "the book waits for the child itself";
    Report("Book", "FINISHED");
    EXPECT_EQ(ToDo(), "week 2: Lesson2 Sheet2. week 3: Lesson3 Sheet3 Sheet1. ");
    Report("Lesson2", "FINISHED");
    Report("Sheet1", "FINISHED");
    EXPECT_EQ(ToDo(), "week 3: Lesson3 Sheet3. week 4: Lesson4 Sheet4 Sheet2. ");
    Report("Lesson3", "FINISHED");
    Report("Lesson4", "FINISHED");
    EXPECT_EQ(ToDo(), "") << "the rest needs her parents";
    EXPECT_EQ(Done(), "week 4: Lesson4. earlier: Lesson3 Lesson2 Sheet1 Book Lesson1 Sheet4 Sheet2 Sheet3. ")
        << "the home shows two sections";
}

TEST_F(FourWeeks, AnItemThatCantBeDoneHoldsNoWeekUp)
{
    Report("Book", "FINISHED");
    Play("Lesson1", "b"); // "a" has no file
    EXPECT_EQ(ToDo(), "week 2: Lesson2 Sheet2. week 3: Lesson3 Lesson1 Sheet3 Sheet1. ");
}

TEST_F(FourWeeks, UnfinishedWorkIsStillThereInTheMorning)
{
    WriteFile(Folder() + "/lessons/Lesson2.json", R"({"_contents": ["a", "b", "c"]})");
    Report("Lesson1", "FINISHED");
    Report("Book", "STARTED");
    Play("Lesson2", "a");
    const std::string same = "week 1: Book Sheet1. week 2: Lesson2 Sheet2. ";
    EXPECT_EQ(ToDo(), same);
    for (int days : {1, 1, 20, 1}) { // a holiday, too
        engine::Time::SetUtc(engine::Time::Utc() + days * Day);
        EXPECT_EQ(ToDo(), same);
    }
    engine::Time::SetUtc(engine::Time::Utc() + Day);
    EXPECT_EQ(ToDo(), "week 3: Lesson3 Sheet3. week 4: Lesson4 Book Lesson2 Sheet4 Sheet1 Sheet2. ")
        << "after a week at school, perhaps they can't be done";
    Play("Lesson2", "b");
    EXPECT_EQ(ToDo(), "week 2: Lesson2 Sheet2. week 3: Lesson3 Book Sheet3 Sheet1. ") << "it can";
}

TEST_F(FourWeeks, ATestMayTakeLongerThanAWeek)
{
    AssignWeeks({{"one", {"Book"}}, {"two", {"Lesson2"}}, {"three", {"Lesson3"}}, {"four", {"Book"}}});
    (void)ToDo();
    Report("Book", "STARTED");
    for (int day = 0; day < 8; ++day) {
        Answer(std::to_string(day));
        engine::Time::SetUtc(engine::Time::Utc() + Day);
        EXPECT_EQ(ToDo(), "one: Book. two: Lesson2. ");
    }
}

TEST_F(FourWeeks, ATestThatStandsInBothWeeksIsAnsweredTwice)
{
    AssignWeeks({{"one", {"Book"}}, {"two", {"Book"}}});
    (void)ToDo();
    const auto finish = [&](const std::string& card) {
        Ask("POST", "student/deliverable",
            R"({"_status": "FINISHED", "_payload": {"_studentId": 1001, "_contentId": "Book", "_deliverableId": ")" +
                card + "\"}}");
        return _school.KeptOf(1001)._assessments;
    };
    Report("Book.2", "STARTED");
    engine::Time::SetUtc(December + 10);
    Answer("1"); // the answer doesn't tell which of the two cards is open
    EXPECT_TRUE(finish("Book.2").Has("Book.2"));
    EXPECT_FALSE(finish("Book.2").Has("Book")) << "the first card's questions are still open";
    Answer("1");
    EXPECT_EQ(finish("Book").Count(), 2u);
}

/// Yesterday a child finished the first lesson and began the second one, which is still open on her tablet. Today her
/// teacher changes the plan several times. The home screen must only depend on the last plan, whether or not she opens
/// it between the changes.
TEST_F(FourWeeks, AFinishedLessonStaysFinishedHoweverThePlanChanges)
{
    using Weeks = std::vector<Section>;
    const Weeks usual = {{"one", {"Lesson1"}}, {"two", {"Lesson2"}}, {"three", {"Lesson3"}}};
    const std::string today = DayOf(int64_t(December + Day)), tomorrow = DayOf(int64_t(December + 2 * Day));
    const char* Usual = "two: Lesson2. three: Lesson3. ";
    const struct {
        const char* name;
        std::vector<Weeks> edits;
        const char *toDo, *done, *afterLesson2;
    } cases[] = {
        {"nothing changes", {usual}, Usual, "one: Lesson1. ", "three: Lesson3. "},
        {"weeks of her own for a while", {{{"hers", {"Lesson4"}}}, usual}, Usual, "one: Lesson1. ", "three: Lesson3. "},
        {"the next weeks written over them, and put back",
         {{{"four", {"Lesson4"}}}, usual},
         Usual,
         "one: Lesson1. ",
         "three: Lesson3. "},
        {"misspelt and mended",
         {{{"one", {"Lessn1"}}, usual[1], usual[2]}, usual},
         Usual,
         "one: Lesson1. ",
         "three: Lesson3. "},
        {"cut, saved, and pasted elsewhere",
         {{{"one", {}}, usual[1], usual[2]}, {{"one", {}}, {"two", {"Lesson2", "Lesson1"}}, usual[2]}},
         Usual,
         "two: Lesson1. ",
         "three: Lesson3. "},
        {"other titles",
         {{{"first", {"Lesson1"}}, {"second", {"Lesson2"}}, {"third", {"Lesson3"}}}},
         "second: Lesson2. third: Lesson3. ",
         "first: Lesson1. ",
         "third: Lesson3. "},
        {"a forgotten lesson at the top",
         {{{"new", {"Lesson4"}}, usual[0], usual[1]}},
         "new: Lesson4. two: Lesson2. ",
         "one: Lesson1. ",
         "new: Lesson4. "},
        {"past weeks deleted", {{usual[1], usual[2]}}, Usual, "", "three: Lesson3. "},
        {"twice in one week",
         {{{"one", {"Lesson1", "Lesson2", "Lesson1"}}}},
         "one: Lesson2 Lesson1.2. ",
         "one: Lesson1. ",
         "one: Lesson1.2. "},
        {"revision below",
         {{usual[0], usual[1], {"again", {"Lesson1", "Lesson2"}}}},
         "two: Lesson2. again: Lesson1.2 Lesson2.2. ",
         "one: Lesson1. ",
         "again: Lesson1.2 Lesson2.2. "},
        {"revision above: what was done first counts first",
         {{{"again", {"Lesson1"}}, usual[0], usual[1]}},
         "one: Lesson1.2. two: Lesson2. ",
         "again: Lesson1. ",
         "one: Lesson1.2. "},
        {"revision above, from today on",
         {{{"again", {"Lesson1"}, today}, usual[0], usual[1]}},
         "again: Lesson1.2. two: Lesson2. ",
         "one: Lesson1. ",
         "again: Lesson1.2. "},
        {"revision in place of past weeks, from today on",
         {{{"again", {"Lesson1"}, today}, usual[1]}},
         "again: Lesson1.2. two: Lesson2. ",
         "",
         "again: Lesson1.2. "},
        {"revision from tomorrow on",
         {{usual[1], {"again", {"Lesson1", "Lesson4"}, tomorrow}}},
         "two: Lesson2. ",
         "",
         ""},
        {"what she has open is given again", {{{"again", {"Lesson2"}, today}}}, "again: Lesson2.2. ", "", ""},
    };
    for (const auto& c : cases)
        for (const bool comesHome : {true, false}) {
            SCOPED_TRACE(c.name + std::string(comesHome ? ", and she comes home" : ""));
            std::filesystem::remove_all(_kept + "/1001.json");
            engine::Time::SetUtc(December);
            AssignWeeks(usual);
            (void)ToDo();
            Report("Lesson1", "FINISHED");
            Play("Lesson2", "a");
            engine::Time::SetUtc(December + Day);
            for (const Weeks& edit : c.edits) {
                AssignWeeks(edit);
                if (comesHome)
                    (void)ToDo();
            }
            EXPECT_EQ(ToDo(), c.toDo);
            EXPECT_EQ(Done(), c.done);
            Play("Lesson2", "b");
            EXPECT_EQ(ToDo(), c.afterLesson2);
            AssignWeeks(usual);
            EXPECT_EQ(ToDo(), "three: Lesson3. ") << "back again";
        }
}

/// A lesson is assigned twice. The child finishes the second one first, and then the first one's week is deleted.
TEST_F(FourWeeks, ALessonAssignedTwiceCanBeDoneInAnyOrder)
{
    for (const std::string& begins : {std::string(), DayOf(int64_t(December + Day))}) {
        std::filesystem::remove_all(_kept + "/1001.json");
        engine::Time::SetUtc(December);
        const Section again{"again", {"Lesson1"}, begins};
        AssignWeeks({{"one", {"Lesson1"}}, again});
        Play("Lesson1", "a");
        engine::Time::SetUtc(December + Day);
        Play("Lesson1.2", "a");
        EXPECT_EQ(ToDo(), "one: Lesson1. again: Lesson1.2. ");
        Play("Lesson1.2", "b");
        EXPECT_EQ(ToDo(), "one: Lesson1. ");
        EXPECT_EQ(Done(), "again: Lesson1.2. ");
        AssignWeeks({again});
        EXPECT_EQ(ToDo(), "");
        EXPECT_EQ(Done(), "again: Lesson1.2. ");
    }
}

TEST_F(FourWeeks, ANewYearBeginsWithNothingDone)
{
    AssignWeeks({{"one", {"Lesson1"}}, {"two", {"Lesson2"}}});
    (void)ToDo();
    Report("Lesson1", "FINISHED");
    Play("Lesson2", "a");
    AssignWeeks({{"one", {"Lesson1"}}, {"two", {"Lesson2"}}}, "2027-09-01");
    EXPECT_EQ(ToDo(), "two: Lesson2. ") << "until then";
    engine::Time::SetUtc(December + 300 * Day);
    EXPECT_EQ(ToDo(), "one: Lesson1.2. two: Lesson2.2. ");
    Report("Lesson1.2", "FINISHED");
    EXPECT_EQ(ToDo(), "two: Lesson2.2. ");
    EXPECT_EQ(Stars()._previousMonthsStars + Stars()._currentMonthStars, 3 + 1 + 3) << "those of last year stay";
}

TEST_F(FourWeeks, ANewYearBeginsWithItsFirstTest)
{
    WriteFile(Folder() + "/files/templates/JSONs/Assessment.txt",
              R"({"Test": {"_assesmentQuestions": [{"_questionId": "1"}]}})");
    Account account = *_school.FindAccount("CHILD");
    account._students[0]._baseline = "Test";
    Assign(account);
    const auto isDue = [&] { return Ask("GET", "student/1001/ba")._statusCode == 200; };
    const auto answer = [&] {
        const auto test = Entity<AssessmentEntity>(Ask("GET", "assessment/content/Test/questions"));
        Ask("PUT", "assessment-question-student-progress",
            R"([{"_payload": )" + test._questions.at(0)._payload._text + "}]");
    };
    EXPECT_TRUE(isDue());
    answer();
    EXPECT_FALSE(isDue());
    AssignWeeks({{"one", {"Lesson1"}}}, "2027-09-01");
    EXPECT_FALSE(isDue()) << "until then";
    engine::Time::SetUtc(December + 300 * Day);
    EXPECT_TRUE(isDue());
    answer();
    EXPECT_FALSE(isDue());
    EXPECT_EQ(_school.KeptOf(1001)._assessments.Count(), 2u) << "last year's stays";
}

TEST_F(FourWeeks, ALessonThatIsBegunKeepsItsPlaceToo)
{
    AssignWeeks({{"one", {"Lesson1"}}, {"again", {"Lesson1"}}});
    Play("Lesson1.2", "a");
    AssignWeeks({{"again", {"Lesson1"}}});
    EXPECT_EQ(ToDo(), "again: Lesson1.2. ");
}

/// The child's group begins with the sample year, and then gets weeks of its own that contain the same test.
TEST_F(FourWeeks, TheFirstTestOfAllIsntTakenForALaterOne)
{
    Answer("1");
    engine::Time::SetUtc(December + Day);
    Report("Lesson1", "FINISHED");
    AssignWeeks({{"one", {"Lesson1", "Book"}}});
    EXPECT_EQ(ToDo(), "one: Book.2. ");
    Report("Book.2", "STARTED");
    engine::Time::SetUtc(December + 2 * Day);
    Answer("1");
    Report("Book.2", "FINISHED");
    EXPECT_EQ(Done(), "one: Book.2 Lesson1. ");
}

TEST_F(FourWeeks, AChildThatJoinsAnotherGroupGoesOnWhereItWas)
{
    AssignWeeks({{"one", {"Lesson1"}}, {"two", {"Lesson2"}}});
    (void)ToDo();
    Report("Lesson1", "FINISHED");
    Play("Lesson2", "a");
    WriteFile(_kept + "/plans/fast.json", R"({"_weeks": [{"_title": "1", "_contents": ["Lesson3", "Lesson1"]},
                                                         {"_title": "2", "_contents": ["Lesson2", "Lesson1"]}]})");
    WriteFile(Folder() + "/accounts/CHILD.json", R"({"_sample": "CHILD", "_user": {"_authToken": "sample-token-1"},
                                                     "_students": [{"_studentId": 1001, "_learns": "fast"}]})");
    EXPECT_EQ(ToDo(), "1: Lesson3. 2: Lesson2 Lesson1.2. ");
    AssignWeeks({{"one", {"Lesson1"}}, {"two", {"Lesson2"}}});
    EXPECT_EQ(ToDo(), "two: Lesson2. ") << "and back";
}

TEST_F(FourWeeks, ABookThatIsAssignedAgainIsOpen)
{
    WriteFile(Folder() + "/lessons/Book.json", R"({"_contents": ["a"]})");
    AssignWeeks({{"one", {"Book"}}, {"again", {"Book"}}});
    Account account = *_school.FindAccount("CHILD");
    account._students[0]._finished = {"Book"}; // the child read it before the school had the app
    Assign(account);
    EXPECT_EQ(ToDo(), "again: Book.2. ");
    const auto path = Entity<DeliverableEntity>(Ask("GET", "student/1001/guided-reading/Book"));
    EXPECT_EQ(path._deliverableContents.at(0)._status, ContentProgress::PENDING);
}

/// A file as it is on the disk after years: older versions began a lesson anew when its week was deleted.
TEST_F(FourWeeks, WorkFromAFormerYearCounts)
{
    WriteFile(_kept + "/1001.json", R"({"_tasks": {
        "Lesson1": {"_status": "FINISHED", "_finishedAt": 1790000000},
        "Lesson1.3": {"_status": "FINISHED", "_finishedAt": 1792000000},
        "Lesson2": {"_status": "STARTED", "_begunAt": 1790000000},
        "Lesson2.3": {"_status": "FINISHED", "_begunAt": 1790000000, "_finishedAt": 1791000000}},
        "_places": [{"_week": "one", "_content": "Lesson1", "_work": "Lesson1.2"}], "_learns": "class"})");
    AssignWeeks({{"one", {"Lesson1"}}, {"two", {"Lesson2"}}, {"again", {"Lesson1"}}});
    EXPECT_EQ(ToDo(), "");
    EXPECT_EQ(Done(), "again: Lesson1.3. earlier: Lesson2.3 Lesson1. ");
}

/// If a child joins late, or was ill, her file can list what she needn't do.
TEST_F(FourWeeks, ALessonThatAChildNeedntDoCountsAsDoneWhereItIsAssignedFirst)
{
    const auto letOff = [&](const Texts& ids) {
        Account account = *_school.FindAccount("CHILD");
        account._students[0]._finished = ids;
        Assign(account);
    };
    letOff({"Lesson1 ", "Book", "Lesson2"});
    EXPECT_EQ(ToDo(), "week 3: Lesson3 Sheet3. week 4: Lesson4 Sheet4 Sheet1 Sheet2. ");
    const std::string lastWeek = "2026-11-30", today = DayOf(int64_t(December)), year = "2026-09-01";
    const struct {
        std::string begins;
        std::vector<Section> weeks;
        const char *toDo, *afterAYear; // afterAYear: what is left if she did Lesson1 200 days ago
    } rows[] = {
        {"", {{"1", {"Lesson1"}}, {"2", {"Lesson2", "Lesson3"}}}, "2: Lesson3. ", "2: Lesson3. "},
        {"", {{"1", {"Lesson1"}, lastWeek}, {"2", {"Lesson2", "Lesson3"}, today}}, "2: Lesson3. ", "2: Lesson3. "},
        {year, {{"1", {"Lesson1"}}, {"2", {"Lesson2", "Lesson3"}}}, "2: Lesson3. ", "2: Lesson3. "},
        {"", {{"1", {"Lesson1"}}, {"again", {"Lesson1"}}}, "again: Lesson1.2. ", "again: Lesson1.2. "},
        {"", {{"1", {"Lesson1"}, lastWeek}, {"again", {"Lesson1"}, today}}, "again: Lesson1.2. ", "again: Lesson1.3. "},
        {year, {{"1", {"Lesson1"}}, {"again", {"Lesson1"}}}, "again: Lesson1.2. ", "again: Lesson1.3. "},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.begins + ToJson(row.weeks));
        std::filesystem::remove(_kept + "/1001.json");
        AssignWeeks(row.weeks, row.begins);
        EXPECT_EQ(ToDo(), row.toDo);
        engine::Time::SetUtc(December - 200 * Day);
        Report("Lesson1", "FINISHED");
        engine::Time::SetUtc(December);
        EXPECT_EQ(ToDo(), row.afterAYear);
    }
    letOff({"Lesson1", "Lesson1"});
    EXPECT_EQ(ToDo(), "") << "both times";
    letOff({});
    EXPECT_EQ(ToDo(), "1: Lesson1.2. again: Lesson1.3. ") << "a child who repeats a year begins it anew";
}

TEST_F(FourWeeks, AMisspeltLessonHoldsNothingUp)
{
    Account account = *_school.FindAccount("CHILD");
    account._students[0]._weeks[0]._contents.push_back("Lessen1");
    account._students[0]._weeks[1]._contents = {"Lessen2", "Sheet2"};
    Assign(account);
    Report("Lesson1", "FINISHED");
    Report("Book", "FINISHED");
    EXPECT_EQ(ToDo(), "week 3: Lesson3 Sheet3. week 4: Lesson4 Sheet4 Sheet1 Sheet2. ");
}

TEST_F(FourWeeks, AForgottenWeekCanBePutFirst)
{
    AssignWeeks({{"new", {"Lesson3"}}, {"week 1", {"Sheet1", "Book", "Lesson1"}}, {"week 2", {"Lesson2", "Sheet2"}}});
    EXPECT_EQ(ToDo(), "new: Lesson3. week 1: Lesson1 Book Sheet1. ");
}

TEST_F(FourWeeks, NeitherDoesALessonWithoutItems)
{
    WriteFile(Folder() + "/lessons/Lesson1.json", R"({"_contents": []})");
    Report("Book", "FINISHED");
    EXPECT_EQ(ToDo(), "week 2: Lesson2 Sheet2. week 3: Lesson3 Sheet3 Sheet1. ");
}

TEST_F(FourWeeks, AllThatIsDoneStaysInSightTheNewestFirst)
{
    double day = December;
    for (const char* task : {"Lesson2", "Lesson1", "Lesson3", "Book"}) {
        engine::Time::SetUtc(day += Day);
        Report(task, "FINISHED");
    }
    EXPECT_EQ(Done(), "week 1: Book Lesson1. earlier: Lesson3 Lesson2. ");
    Report("Lesson2", "STARTED");
    EXPECT_EQ(Done(), "week 1: Book Lesson1. earlier: Lesson3 Lesson2. ") << "what is finished stays so";
}

TEST_F(FourWeeks, StarsOfTheMonthBeginAnew)
{
    const auto expect = [&](int before, int thisMonth) {
        const Rewards stars = Stars();
        EXPECT_EQ(stars._previousMonthsStars, before);
        EXPECT_EQ(stars._currentMonthStars, thisMonth);
    };
    Play("Lesson1", "a");
    Play("Lesson1", "b");
    Play("Lesson2", "a");
    expect(0, 4);
    engine::Time::SetUtc(December + 30 * Day);
    expect(4, 0);
    Play("Lesson2", "b");
    Play("Lesson1", "a"); // again
    expect(4, 2);
}
