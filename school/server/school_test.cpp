#include "engine/net/address.h"
#include "engine/storage/digests.h"
#include "school/server/asking.h"
#include "tests/real_names.h"

using namespace school;

TEST_F(SchoolTest, EveryAccountAnswersAsItsNameSays)
{
    const struct {
        const char* code;
        int status;
        size_t profiles;
    } cases[] = {
        {"MARYAM000001", 200, 1}, {"FAMILY000003", 200, 3}, {"BASELINE0001", 200, 1},
        {"NOPROFILE001", 200, 0}, {"REFUSED00306", 306, 0}, {"REFUSED00434", 434, 0},
        {"UPDATENOW409", 409, 0}, {"UNKNOWN00000", 581, 0}, {"../classmates", 581, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.code);
        const Got got = Ask("POST", "student-login-uuid", std::string("{\"_uuidCode\": \"") + c.code + "\"}");
        EXPECT_EQ(got._statusCode, c.status);
        if (c.status == 200)
            EXPECT_EQ(Entity<LoginInfo>(got)._profiles.size(), c.profiles);
    }
    EXPECT_EQ(Ask("POST", "student-login", R"({"station": "1", "_student": "MARYAM000001"})")._statusCode, 200);
    EXPECT_EQ(Ask("GET", "no/such/request")._statusCode, 400);
}

TEST_F(SchoolTest, OutlivesABodyThatNestsWithoutEnd)
{
    const std::string deep = std::string(100000, '[') + std::string(100000, ']');
    for (const std::string& body :
         {deep.substr(0, 100000), deep, R"({"_uuidCode": "MARYAM000001", "more": )" + deep + "}"})
        EXPECT_NE(Ask("POST", "student-login-uuid", body)._statusCode, 200);
    EXPECT_EQ(Ask("POST", "student-login-uuid", R"({"_uuidCode": "MARYAM000001"})")._statusCode, 200);
}

TEST_F(SchoolTest, OnlyItsOwnAccountIsToldAboutAChild)
{
    const std::string note = R"({"_studentId": 1001, "_deliverableId": "Lesson_9", "_assessmentId": "Assessment_1"})";
    const std::array<std::string, 3> aboutMaryam[] = {
        {"GET", "student/1001/deliverables"},
        {"GET", "student/1001/free-play-content-group"},
        {"GET", "student/p1001/notifications"},
        {"GET", "student/1001/content/Reading_2/assets"},
        {"GET", "lesson/Lesson_9/contents"},
        {"GET", "play/1001/screen-time"},
        {"PUT", "profile/p1001/update", "{}"},
        {"POST", "student/deliverable", R"({"_payload": )" + note + "}"},
        {"PUT", "assessment-question-student-progress", R"([{"_payload": )" + note + "}]"},
        {"POST", "student-file-upload-signed-url", note},
    };
    const auto digestOf = [](std::string user) {
        return With("authorizationrequest", HexText(Md5(user + "small-school"), HexLetters::Capital));
    };
    const TextMap<std::string> own = _headers;
    for (const auto& stranger : {TextMap<std::string>(), With("authorization", "sample-token-5"),
                                 With("authorization", "0"), digestOf("503"), digestOf("501")}) {
        _headers = stranger;
        for (const auto& [method, path, body] : aboutMaryam)
            EXPECT_EQ(Ask(method, path, body)._statusCode, 401) << path;
    }
    EXPECT_FALSE(std::filesystem::exists(_kept + "/1001.json"));
    _headers = own;
    for (const auto& [method, path, body] : aboutMaryam)
        EXPECT_EQ(Ask(method, path, body)._statusCode, 200) << path;

    _headers = digestOf("503"); // an account without a token
    EXPECT_EQ(Ask("GET", "student/1032/deliverables")._statusCode, 200);
    EXPECT_EQ(Ask("GET", "student/4711/deliverables")._statusCode, 270) << "a child that has left the school";
}

TEST_F(SchoolTest, BooksAndWorksheetsStandBesideTheLessons)
{
    const auto all = Entity<BackendResponse::Deliverables>(Ask("GET", "student/1001/deliverables"));
    EXPECT_EQ(all._incompleteDeliverables.at(0)._title,
              _school.FindAccount("MARYAM000001")->_students[0]._weeks[0]._title);
    std::string first;
    for (const auto& task : all._incompleteDeliverables.at(0)._contents)
        first += task._contentId + " ";
    for (const char* id : {"Lesson_9 ", "GRBook_1 ", "Worksheet_1 "})
        EXPECT_NE(first.find(id), first.npos) << first;
    const auto sheets = Entity<BackendResponse::Deliverables>(Ask("GET", "student/1001/worksheet-deliverables"));
    EXPECT_EQ(sheets._incompleteDeliverables.at(0)._contents.at(0)._contentId, "Worksheet_1");
}

TEST_F(SchoolTest, ACityStandsAsItsChildLeftIt)
{
    EXPECT_EQ(Ask("GET", "cb-items")._statusCode, 200);
    EXPECT_EQ(Ask("GET", "student/1001/cbmap")._statusCode, 200) << "nothing is built yet";
    EXPECT_EQ(Ask("POST", "student/buy-cbitem", R"({"_studentId": 1001, "_itemId": 8})")._statusCode, 200);
    Ask("POST", "student/cbmap", R"({"_studentId": 1001, "_cbState": {"well": [3, 4]}})");
    EXPECT_EQ(Ask("GET", "student/1001/cbmap")._entity._text, R"({"well": [3, 4]})");
}

TEST_F(SchoolTest, WorkDoneIsThereNextTime)
{
    using namespace BackendResponse;
    const char* lesson = "lesson/Lesson_9/contents";
    DeliverableEntity entity = Entity<DeliverableEntity>(Ask("GET", lesson));
    for (DeliverableContent& content : entity._deliverableContents) {
        EXPECT_EQ(content._status, ContentProgress::PENDING);
        const std::string report =
            "{\"_completedStatus\": \"COMPLETED\", \"_payload\": " + content._payload._text + "}";
        EXPECT_EQ(Ask("PUT", "lesson-content-student-status/", report)._statusCode, 200);
    }
    for (DeliverableContent& content : Entity<DeliverableEntity>(Ask("GET", lesson))._deliverableContents)
        EXPECT_EQ(content._status, ContentProgress::COMPLETED);

    const Deliverables all = Entity<Deliverables>(Ask("GET", "student/1001/deliverables"));
    ASSERT_EQ(all._completedDeliverables.size(), 2u); // one was finished before
    EXPECT_EQ(all._completedDeliverables[0]._contents[0]._contentId, "Lesson_9");
    EXPECT_EQ(all._completedDeliverables[0]._contents[0]._starsScored, 3);
    EXPECT_EQ(Entity<Rewards>(Ask("GET", "student/1001/rewards"))._currentMonthStars, 3);

    const std::string before = all._completedDeliverables[1]._contents[0]._contentId;
    for (DeliverableContent& content :
         Entity<DeliverableEntity>(Ask("GET", "lesson/" + before + "/contents"))._deliverableContents)
        EXPECT_EQ(content._status, ContentProgress::COMPLETED);
}

TEST_F(SchoolTest, ABooksTimeCountsOnce)
{
    const std::string book = R"(, "_payload": {"_studentId": 1001, "_deliverableId": "GRBook_1", "_contentId": "x"}})";
    Ask("PUT", "student/guided-reading/content/feedback-progress", R"({"_feedBack": 1, "_timeSpent": 60)" + book);
    Ask("PUT", "student/guided-reading/content-status", R"({"_timeSpent": 90)" + book);
    EXPECT_EQ(_school.KeptOf(1001)._tasks["GRBook_1"]._contents["x"]._seconds, 90);
}

TEST_F(SchoolTest, EnrichmentLeavesALessonFinished)
{
    const auto done = [&] {
        return ToJson(
            Entity<BackendResponse::Deliverables>(Ask("GET", "student/1001/deliverables"))._completedDeliverables);
    };
    const std::string before = done();
    EXPECT_NE(before.find("Lesson_12"), before.npos);
    Ask("POST", "student/deliverable",
        R"({"_status": "STARTED", "_payload": {"_studentId": 1001, "_deliverableId": "Lesson_12"}})");
    EXPECT_EQ(done(), before);
}

TEST_F(SchoolTest, StarsOfAnAssessmentAreEarned)
{
    _headers = With("authorization", "sample-token-4");
    const auto stars = [&] {
        return Entity<BackendResponse::ABAssessment>(Ask("GET", "student/assessment-bank/1041"))
            ._assessments.at(0)
            ._stars;
    };
    EXPECT_EQ(stars(), 0);
    Call questions;
    questions._method = "GET";
    questions._path = "student/assessment-bank/questions";
    questions._headers = _headers;
    questions._query["studentId"] = "1041";
    questions._query["assessmentId"] = "AB-1";
    Got got;
    ASSERT_TRUE(FromJson(_school.Answer(questions), got));
    for (const auto& question : Entity<BackendResponse::AssessmentEntity>(got)._questions)
        Ask("POST", "student/assessment-bank/question-progress",
            R"({"_studentId": 1041, "_assessmentId": "AB-1", "_payload": {"_answerCorrect": true, "_questionId": ")" +
                question._questionId + "\"}}");
    EXPECT_EQ(stars(), 3);
}

TEST_F(SchoolTest, GamesUseUpTheDay)
{
    using namespace qirelora::games::rewards;
    std::filesystem::create_directories(_school.UploadFolder() + "/bucket/bundles/Android/GP0020"); // the school has it
    Ask("PUT", "play/1001/GP0020/game-progress", R"({"_coinsCollected": 40, "_timeSpent": 20, "_currentLevel": 2})");
    Ask("PUT", "play/1001/GP0020/game-progress", R"({"_coinsCollected": 10, "_timeSpent": 10, "_currentLevel": 1})");
    EXPECT_EQ(Entity<AllowedScreenTime>(Ask("GET", "play/1001/screen-time"))._availableScreenTime, 30);
    const AGame game = Entity<AllGames>(Ask("GET", "play/1001/all-games"))._allTermGames[0]._games[0];
    EXPECT_EQ(game._gameId, "GP0020");
    EXPECT_EQ(game._coins, 40);
    EXPECT_EQ(game._currentLevel, 2);
}

TEST_F(SchoolTest, AChosenPictureShowsAmongTheBestToo)
{
    Ask("PUT", "profile/p1001/update", R"({"_avatar": "new.png"})");
    const auto board = Entity<qirelora::games::rewards::StarScores>(Ask("GET", "leaderboard/1001/stars"));
    EXPECT_EQ(std::ranges::count(board._currentMonthLeaderboard, "new.png",
                                 &BackendResponse::AMonthLeaderboard::_profileIcon),
              1);
}

TEST_F(SchoolTest, ToolsKeepTheirRecordsHere)
{
    EXPECT_EQ(_school.Templates("Books"), "{}");
    for (const char* body :
         {R"([{"id": "B1", "pages": 1}])", R"({"_id": "B2"})", R"({"B1": {"id": "B1", "pages": 2}})"})
        EXPECT_TRUE(_school.ChangeTemplates("Books", body)) << body;
    EXPECT_FALSE(_school.ChangeTemplates("Books", "[1]"));
    TextMap<OpaqueJson> books;
    EXPECT_TRUE(FromJson(_school.Templates("Books"), books));
    EXPECT_EQ(books.Count(), 2u);
    EXPECT_EQ(books["B1"]._text, R"({"id": "B1", "pages": 2})");
}

/// Older tools escape an id once, and not every server unescapes headers.
TEST_F(SchoolTest, AChangeIsWeighedByWhatItsAuthorHasSeenWhateverTheRecordIsCalled)
{
    const auto digest = [](std::string_view text) { return engine::HexText(engine::Sha256(text)); };
    for (const std::string id : RealNames::All) {
        const std::string once = engine::EscapedValue(id), twice = engine::EscapedValue(once), text = R"({"n":1})";
        const auto isStillThere = [&](const std::string& sent, std::string_view seen) {
            return _school.IsUnchanged("Books/" + sent + " " + digest(seen));
        };
        for (const std::string& sent : {twice, once, id})
            EXPECT_TRUE(isStillThere(sent, "") && !isStillThere(sent, text)) << sent;
        Records records;
        records[id] = {text};
        ASSERT_TRUE(_school.ChangeTemplates("Books", ToJson(records)));
        for (const std::string& sent : {twice, once, id})
            EXPECT_TRUE(isStillThere(sent, text) && !isStillThere(sent, "")) << sent;
    }
}

/// The tools and the content program work on the same files, and neither undoes the other's work.
TEST_F(SchoolTest, DataSentByToolsOutlivesARestartAndTheContentProgram)
{
    const std::string folder = _kept + "/school", files = folder + "/files/templates/JSONs/";
    const auto versions = [](int mcq) {
        return R"({"_templatesJsonVersionMap": {"MCQ": )" + std::to_string(mcq) +
               R"(}, "_bundlesVersion": {"a": "1"}})";
    };
    WriteFile(files + "MCQ.txt", R"({"A": {"n":1}, "B": {"n":1}})");
    WriteFile(files + "TemplatesConfigV2.txt", versions(10));
    {
        const School before(folder, _kept);
        ASSERT_TRUE(before.ChangeTemplates("MCQ", R"({"B": {"n":2}})"));
        EXPECT_EQ(before.Published("MCQ"), "") << "children get only what is published";
        ASSERT_TRUE(before.Publish("MCQ", before.Templates("MCQ")));
        ASSERT_TRUE(before.Publish("TemplatesConfigV2", versions(11)));
        ASSERT_TRUE(before.Publish("TemplatesConfigV2", versions(3))) << "from a tool that is out of date";
    }
    WriteFile(files + "MCQ.txt", R"({"A": {"n":3}, "B": {"n":1}, "C": {"n":3}})");
    WriteFile(files + "TemplatesConfigV2.txt", versions(11));

    const School after(folder, _kept);
    for (const std::string& text : {after.Templates("MCQ"), after.Published("MCQ")}) {
        Records records;
        ASSERT_TRUE(FromJson(text, records));
        EXPECT_EQ(records["A"]._text + records["B"]._text + records["C"]._text, R"({"n":3}{"n":2}{"n":3})");
    }
    EXPECT_NE(after.Published("TemplatesConfigV2").find("\"MCQ\": 12"), std::string::npos);
}

TEST_F(SchoolTest, ANewBookComesIntoTheLibraryOnceItIsPublished)
{
    const auto library = [&] { return Ask("GET", "student/1001/free-play-content-group")._entity._text; };
    const std::string book = RealNames::Ampersand, page = RealNames::Question;
    ASSERT_TRUE(_school.ChangeTemplates("ProductionToolsData", R"([{"id": ")" + book + R"(", "toolType": 1,
        "_ebookPages": {"$type": "List", "$values": [{"_image": "owl.png"}]}, "_fileVersions": {"ImagesLibrary/owl.png": "7"}},
        {"id": ")" + page + R"(", "toolType": 0},
        {"id": "MYDOCUMENT", "toolType": 2}])"));
    EXPECT_EQ(library().find(book), std::string::npos);
    ASSERT_TRUE(_school.Publish("ProductionToolsData", _school.Templates("ProductionToolsData")));
    EXPECT_NE(library().find(book), std::string::npos);
    ASSERT_EQ(_school.AuthoredContents().size(), 2u);
    EXPECT_TRUE(_school.AuthoredContents()[0]._thumbUrl.ends_with("/owl.png?v=7")) << "its author may replace it";
    EXPECT_EQ(_school.ContentTypes()[page], ContentType::StaticToolTemplate);
    for (const std::string& inputs : {_school.Templates("InteractiveEbooks"), _school.Published("InteractiveEbooks")})
        EXPECT_NE(inputs.find("\"_coverPageImage\":\"owl.png\""), std::string::npos);

    // If an author gives a new book the id of an existing book, the existing book stays as it is.
    const std::string inputs = _school.Templates("InteractiveEbooks");
    ASSERT_TRUE(_school.Publish("ProductionToolsData", R"({"InteractiveEbooks_1": {"toolType": 1}})"));
    EXPECT_EQ(_school.Templates("InteractiveEbooks"), inputs);

    ASSERT_TRUE(_school.Publish("Interactive3DBooksOCRData",
                                R"({"IB001": {"_name": "duck", "_coverPageImage": "page-0.png", "_version": 3}})"));
    EXPECT_TRUE(_school.AuthoredContents().back()._thumbUrl.ends_with("/IB001_page-0.png?v=3"))
        << "an app keeps the picture of an address";
}

/// All contents that accounts and lessons refer to must be in the school's list of contents.
TEST_F(SchoolTest, EverythingAssignedIsThere)
{
    const TextMap<ContentType> types = _school.ContentTypes();
    if (types.IsEmpty())
        GTEST_SKIP() << "The school's files aren't made yet";
    const auto check = [&](const std::string& where, const Texts& ids) {
        for (const std::string& id : ids)
            EXPECT_TRUE(types.Has(id)) << where << " names " << id;
    };
    const auto checkLesson = [&](const std::string& id) {
        const std::optional<Lesson> lesson = _school.FindLesson(id);
        if (!lesson)
            return;
        check(id, lesson->_contents);
        check(id, lesson->_games);
        for (const auto& level : lesson->_enrichment)
            for (const auto& content : level._contents)
                check(id, {content._contentId});
    };
    for (const std::string& code : _school.StudentCodes()) {
        const std::optional<Account> account = _school.FindAccount(code);
        ASSERT_TRUE(account) << code;
        for (const Student& student : account->_students) {
            check(code, student.Assigned());
            std::ranges::for_each(student.Assigned(), checkLesson);
            for (const std::string& id : student._assessmentBank)
                for (const char* file : {"assessment_bank.json", "files/assessment_bank_questions.json"})
                    EXPECT_TRUE(_school.File(file).find('"' + id + '"') != std::string::npos)
                        << file << " lacks " << id;
            if (!student._baseline.empty())
                check(code, {student._baseline});
        }
    }
}
