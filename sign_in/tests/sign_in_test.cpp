#include "backend/analytics/analytics_service.h"
#include "backend/client/servers.h"
#include "backend/services/login_service.h"
#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "core/vocabulary/content_play_info.h"
#include "engine/capture/device_camera.h"
#include "engine/capture/qr_code.h"
#include "engine/device/device.h"
#include "engine/device/messages.h"
#include "engine/draw/texture.h"
#include "engine/net/http.h"
#include "engine/scene/scenes.h"
#include "engine/scene/time.h"
#include "engine/storage/digests.h"
#include "engine/storage/files.h"
#include "shell/language/localized_text.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/popups/parental_lock_ui.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/tests/on_screen.h"
#include "sign_in/flow/deeplink_handler.h"
#include "sign_in/flow/login_resolver.h"
#include "sign_in/flow/multiple_profiles_ui.h"
#include "sign_in/flow/student_resolver.h"
#include "sign_in/screens/qr_scanner.h"
#include <ZXing/BitMatrix.h>
#include <ZXing/MultiFormatWriter.h>
#include <fmt/format.h>

namespace {

struct Notebook final : AnalyticEventListener {
    explicit Notebook(std::string& text) : _text(text) {}
    void ReportEvent(const AnalyticParamGroup& event, const std::vector<AnalyticParam>&) override
    {
        _text.append(event._eventName).append(" ");
        for (const AnalyticParam& param : event._paramList)
            if (param._keyParam == "Source" || param._keyParam == "Status")
                _text.append(param._value).append(" ");
    }
    std::string& _text;
};

class SignIn : public OnScreen {
protected:
    SignIn()
    {
        LoginResolver::Init();
        ServiceFactory::instance().AnalyticsService()._analyticsPlatforms.push_back(std::make_unique<Notebook>(_noted));
        Pack("Scenes/DeliverablesScene", R"([{ "name": "Home" }])");
        SceneManager::_instance().PushScene(QRInfoScene());
        Run(0.02f);
    }
    ~SignIn() override
    {
        StudentResolver::PlayBaseline = nullptr;
        LoginResolver::instance()->Owner().DestroyNow();
        if (DeeplinkHandler::instance())
            DeeplinkHandler::instance()->Owner().DestroyNow();
    }
    void EnterCode(const std::string& code)
    {
        LoginResolver::Login(code, AnalyticParam::VAL_SOURCE_STUDENT_CODE);
        RunUntilAnswered();
    }
    static constexpr int64_t Maryam = 1001;
    static std::string Way() { return SceneManager::_instance().Peek()->_sceneName; }
    std::string _noted;
};

}

TEST_F(SignIn, EveryRefusalHasItsWordsAndLeadsBack)
{
    const struct {
        const char* _code;
        const char* _message;
        bool _staysKnown; // whether the app keeps the code of the last sign-in
        const char* _noted;
    } rows[] = {
        {"REFUSED00306", "KEY_INVALID_QRCODE_DATA", false, "NotaValidQRC"},
        {"REFUSED00400", "KEY_PLS_CHECK_SCHOOL_ADMINISTRATOR", false, "ServerFailure"},
        {"REFUSED00430", "KEY_LEADER_EMAIL_INCORRECT", true, "LeaderEmailIsIncorrect"},
        {"REFUSED00431", "KEY_LEADER_MOBILE_INCORRECT", true, "LeaderMobileIsIncorrect"},
        {"REFUSED00432", "KEY_LEADER_ACCOUNT_DELETED_DEACTIVATED", true, "LeaderAccountIsDeletedorDeactivated"},
        {"REFUSED00433", "KEY_STUDENT_ACCOUNT_DELETED_DEACTIVATED", true, "StudentAccountIsDeletedorDeactivated"},
        {"REFUSED00434", "KEY_SCHOOL_RESTRICTED", true, "SchoolIsRestricted"},
        {"UNKNOWN00000", "KEY_INVALID_UDID", false, "InvalidStudentCode"},
        {"NOPROFILE001", "KEY_PLS_CHECK_SCHOOL_ADMINISTRATOR", true, ""},
    };
    for (const auto& row : rows) {
        LoginPrefs::Set({{}, "LASTTIME0001"});
        _noted.clear();
        EnterCode(row._code);
        EXPECT_EQ(Says("Message"), Localized(row._message)) << row._code;
        const std::string error = *row._noted ? std::string("ReportedError ") + row._noted + " " : "";
        EXPECT_EQ(_noted, error + "StudentLogin StudentCode " + (*row._noted ? "Failure " : "Success "));
        Tap("Ok");
        Run(1);
        EXPECT_EQ(LoginPrefs::Get()._studentCode, row._staysKnown ? "LASTTIME0001" : "") << row._code;
        EXPECT_EQ(Scenes::Current(), "LoginScene");
        EXPECT_EQ(Count<LoadingUI>() + Count<OneButtonPopup>(), 0u) << row._code;
    }
}

TEST_F(SignIn, AnAnswerThatMeansNothingIsAnErrorToo)
{
    for (const char* answer : {"[]", "<html>", R"({"_status": 200, "_statusCode": 200, "_entity": null})",
                               R"({"_status": 200, "_statusCode": 999, "_entity": {}})"}) {
        _door.Say("student-login", answer);
        EnterCode("MARYAM000001");
        EXPECT_EQ(Says("Message"), Localized("KEY_UNSUPPORTED_MESSAGE")) << answer;
        Tap("Ok");
        Run(1);
    }
}

TEST_F(SignIn, AfterManyWrongCodesTheChildHearsThatItMustWait)
{
    _door.Say("student-login", R"({"_status": 200, "_statusCode": 429, "_entity": null})");
    EnterCode("MARYAM000001");
    EXPECT_EQ(Says("Message"), Localized("KEY_API_ISSUE"));
    Tap("Ok");
    Run(1);
    EXPECT_EQ(Scenes::Current(), "LoginScene");
}

TEST_F(SignIn, AChildGetsHomeAndIsKnownNextTime)
{
    EnterCode("MARYAM000001");
    EXPECT_EQ(Way(), "DeliverablesScene");
    EXPECT_EQ(School()._currentStudent->_studentId, 1001);
    EXPECT_FALSE(_school.KeptOf(1001)._device._text.empty());
    EXPECT_EQ(LoginPrefs::Get()._studentCode, "MARYAM000001");

    _noted.clear();
    DeeplinkHandler::Init();
    RunUntilAnswered();
    EXPECT_EQ(_noted, "StudentLogin AutoLogin Success ");

    QirelUtility::ForgetStudent();
    EXPECT_EQ(LoginPrefs::Get()._studentCode, "");
    EXPECT_FALSE(ServiceFactory::instance().LoginService()._user);
    EXPECT_FALSE(School()._currentStudent);
    DeeplinkHandler::Init(); // runs again whenever the first scene is loaded again
    Run(0.02f);
    EXPECT_EQ(Way(), "LoginScene");
}

TEST_F(SignIn, AFamilyChoosesWhoLearns)
{
    EnterCode("FAMILY000003");
    EXPECT_FALSE(School()._currentStudent);
    std::vector<ProfileUI*> children = _screens->Owner().GetAllBelow<ProfileUI>();
    ASSERT_EQ(children.size(), 3u);
    children[1]->OnClickProfile();
    RunUntilAnswered();
    EXPECT_EQ(School()._currentStudent->_studentId, 1032);
    EXPECT_EQ(Way(), "DeliverablesScene");
    EXPECT_EQ(Count<MultipleProfilesUI>(), 0u);
}

TEST_F(SignIn, OnlyAChildWhoHasJustTypedTheCodeCanLeaveWithoutAGrownUp)
{
    using P = AnalyticParam;
    constexpr double AtOnce = 10, NextDay = 86400;
    const struct {
        std::string_view _source;
        double _after;
        bool _isFree;
    } rows[] = {{P::VAL_SOURCE_STUDENT_CODE, AtOnce, true},
                {P::VAL_SOURCE_STUDENT_CODE, NextDay, false},
                {P::VAL_SOURCE_STUDENT_CODE, -NextDay, false},
                {P::VAL_SOURCE_AUTOLOGIN, AtOnce, false},
                {P::VAL_SOURCE_QRCODE, AtOnce, false}};
    for (const auto& row : rows) {
        SCOPED_TRACE(fmt::format("{} {}", row._source, row._after));
        const auto leave = [&] {
            Tap("Leave");
            Run(0.1f);
            EXPECT_EQ(UIManager::IsShowingUI<ParentalLockUI>(), !row._isFree);
            EXPECT_EQ(LoginPrefs::Get()._studentCode.empty(), row._isFree);
            QirelUtility::SignOut();
            Run(0.1f);
        };
        LoginResolver::Login("FAMILY000003", row._source);
        RunUntilAnswered();
        Time::SetUtc(Time::Utc() + row._after);
        UIManager::GetUI<MultipleProfilesUI>()->OnBackButton();
        leave();

        LoginResolver::Login("MARYAM000001", row._source);
        RunUntilAnswered();
        Time::SetUtc(Time::Utc() + row._after);
        LoginResolver::studentResolver().AskWhoIsThere(); // as the first assessment's button for another child does
        leave();
    }
}

TEST_F(SignIn, AChildWhoOnlyTriesATypedCodeAgainTheNextDayNeedsAGrownUpToLeave)
{
    _door.Spoil(school::Fault::Cut, "student-login");
    LoginResolver::Login("FAMILY000003", AnalyticParam::VAL_SOURCE_STUDENT_CODE);
    RunUntilAnswered();
    Time::SetUtc(Time::Utc() + 86400);
    Tap("Retry");
    RunUntil([] { return UIManager::IsShowingUI<MultipleProfilesUI>(); });
    UIManager::GetUI<MultipleProfilesUI>()->OnBackButton();
    Tap("Leave");
    Run(0.1f);
    EXPECT_TRUE(UIManager::IsShowingUI<ParentalLockUI>());
}

// ---- the first assessment ----

static std::string played;

TEST_F(SignIn, TheFirstAssessmentComesBeforeTheHome)
{
    Metadata().Initialize(*_client);
    RunUntilAnswered();
    Run(0.1f);
    StudentResolver::PlayBaseline = [](const ContentMetadata& content, const ContentPlayInfo& info) {
        played = content._id + ", " + info.source + ", " + info.type;
    };
    EnterCode("BASELINE0001");
    EXPECT_EQ(played, "Assessment_1, , Baseline Assessment");
    EXPECT_NE(Way(), "DeliverablesScene");
    LoginResolver::studentResolver().CheckDeeplinkContentPlayRequired();
    EXPECT_EQ(Way(), "DeliverablesScene");

    played.clear();
    SceneManager::_instance().PushScene(QRInfoScene());
    _door.Say("/ba",
              R"({"_status": 200, "_statusCode": 200, "_entity": {"_baselineAssessment": {"_contentId": "gone"}}})");
    EnterCode("BASELINE0001");
    EXPECT_EQ(played, "");
    EXPECT_EQ(Way(), "DeliverablesScene");
}

TEST_F(SignIn, NobodyPassesTheFirstAssessmentWithoutAnAnswer)
{
    _door.Spoil(school::Fault::Nonsense, "/ba");
    EnterCode("MARYAM000001");
    EXPECT_EQ(Says("Message"), Localized("KEY_HTTP_ERROR_BASELINE"));
    _door.Spoil(school::Fault::Cut, "/ba");
    Tap("Ok");
    EXPECT_EQ(Count<LoadingUI>(), 1u);
    RunUntilAnswered();
    EXPECT_EQ(Count<NoInternetPopup>(), 1u);
    EXPECT_EQ(Count<LoadingUI>(), 0u);
    Tap("Retry");
    RunUntil([] { return Way() == "DeliverablesScene"; });
}

TEST_F(SignIn, AChildWhoCannotOpenTheFirstAssessmentMakesRoomForOthers)
{
    _door.Spoil(school::Fault::Page, "/ba", 2);
    EnterCode("MARYAM000001");
    Tap("Cross");
    Run(0.5f);
    EXPECT_EQ(Way(), "LoginScene");
    EXPECT_FALSE(School()._currentStudent);
    EXPECT_EQ(LoginPrefs::Get()._studentCode, "MARYAM000001") << "the next start tries again";

    EnterCode("FAMILY000003");
    UIManager::GetUI<MultipleProfilesUI>()->Owner().GetAllBelow<ProfileUI>()[0]->OnClickProfile();
    RunUntilAnswered();
    Tap("Cross");
    Run(0.5f);
    EXPECT_EQ(Count<MultipleProfilesUI>(), 1u) << "a brother or sister may go on";
}

/// When the app starts again, it signs the child in by itself. Here one of its requests to the school fails once.
TEST_F(SignIn, AChildWhoCannotGetInAtOnceNeedsAGrownUpToLeave)
{
    const struct {
        const char* _address;
        school::Fault _fault;
        const char* _again;
    } rows[] = {{"student-login", school::Fault::Cut, "Retry"},
                {"student-login", school::Fault::Page, "Ok"},
                {"/ba", school::Fault::Cut, "Retry"},
                {"/ba", school::Fault::Page, "Ok"}};
    for (const auto& row : rows) {
        SCOPED_TRACE(row._address);
        const auto tapCross = [&] {
            _door.Spoil(row._fault, row._address);
            LoginResolver::Login("MARYAM000001", AnalyticParam::VAL_SOURCE_AUTOLOGIN);
            RunUntilAnswered();
            Tap("Cross");
            Run(0.5f);
            ASSERT_TRUE(UIManager::IsShowingUI<ParentalLockUI>());
        };
        tapCross();
        UIManager::GetUI<ParentalLockUI>()->OnBackButton();
        Run(0.5f);
        Tap(row._again);
        RunUntil([] { return Way() == "DeliverablesScene"; });
        tapCross();
        UIManager::GetUI<ParentalLockUI>()->_successAction();
        Run(0.5f);
        EXPECT_EQ(Way(), "LoginScene");
        EXPECT_EQ(Count<ParentalLockUI>() + Count<NoInternetPopup>() + Count<OneButtonPopup>(), 0u);
    }
}

// ---- links and pictures ----

TEST_F(SignIn, ALinkSignsSomebodyElseIn)
{
    EnterCode("MARYAM000001");
    DeeplinkHandler::Init();
    RunUntilAnswered();
    _noted.clear();
    Links::Open("https://link.school.test/BASELINE0001"); // the link service knows who that is
    RunUntil([] { return School()._currentStudent && School()._currentStudent->_studentId == 1041; });
    RunUntilAnswered();
    EXPECT_EQ(_noted, "StudentLogout Success StudentLogin Deeplink Success ");
    EXPECT_EQ(*LoginPrefs::Get()._parameters->Find("student"), "BASELINE0001");

    Links::Open("https://link.school.test/about-us"); // no sign-in link: the child stays
    RunUntilAnswered();
    Run(0.02f);
    RunUntilAnswered();
    EXPECT_EQ(School()._currentStudent->_studentId, 1041);
}

TEST_F(SignIn, ALinkThatCannotBeLookedUpSignsNobodyInWithoutAWord)
{
    EnterCode("MARYAM000001");
    DeeplinkHandler::Init();
    RunUntilAnswered();
    const struct {
        school::Fault _fault;
        const char* _button;
        int64_t _student;
    } rows[] = {{school::Fault::Page, "Ok", 1041},
                {school::Fault::Nonsense, "Ok", 1041},
                {school::Fault::Cut, "Retry", 1041},
                {school::Fault::Page, "Cross", 1001},
                {school::Fault::Missing, nullptr, 1001}}; // no such link
    for (const auto& row : rows) {
        Links::Open("https://link.school.test/?station=1&student=MARYAM000001");
        RunUntil([] { return School()._currentStudent && School()._currentStudent->_studentId == Maryam; });
        RunUntilAnswered();
        Run(0.5f);
        _noted.clear();
        _door.Spoil(row._fault, "link-service");
        Links::Open("https://link.school.test/BASELINE0001");
        RunUntilAnswered();
        Run(0.5f);
        EXPECT_EQ(_noted.find("StudentLogin") == _noted.npos, row._button != nullptr);
        if (row._button)
            Tap(row._button);
        Run(0.5f);
        RunUntil([&] { return School()._currentStudent && School()._currentStudent->_studentId == row._student; });
        RunUntilAnswered();
        Run(0.5f);
    }
}

static Texture Sheet(const std::string& code)
{
    const auto dots = ZXing::MultiFormatWriter(ZXing::BarcodeFormat::QRCode).setMargin(4).encode(code, 400, 400);
    std::vector<uint32_t> pixels;
    for (int y = dots.height(); y-- > 0;) // the lowest row first
        for (int x = 0; x < dots.width(); ++x)
            pixels.push_back(dots.get(x, y) ? 0xFF000000 : 0xFFFFFFFF);
    return Texture::FromPixels(dots.width(), dots.height(), reinterpret_cast<const uint8_t*>(pixels.data()));
}
/// The camera sees this code on a sheet of paper.
static void Hold(const std::string& code)
{
    ASSERT_TRUE(Sheet(code).Save(DataFolder() + "seen.png"));
    DeviceCamera::UseFiles({DataFolder() + "seen.png"});
}

TEST_F(SignIn, EveryPrintedCodeCanBeRead)
{
    for (const std::string& student : _school.StudentCodes()) {
        const Texture sheet = Sheet(_school.LinkOf(student));
        EXPECT_EQ(ReadQrCode(sheet.Pixels().data(), sheet.Width(), sheet.Height()), _school.LinkOf(student));
    }
}

TEST_F(SignIn, TheCameraFindsTheSchoolsCode)
{
    const std::string ofLastYear = "https://link.school.test/?code=" + ToBase64("station=Login&student=MARYAM000001");
    for (const std::string& card : {_school.LinkOf("MARYAM000001"), ofLastYear}) {
        SCOPED_TRACE(card);
        Hold("https://shop.test/juice");
        Scenes::Load("QRScanScene");
        RunUntil([&] { return Count<OneButtonPopup>() == 1; });
        EXPECT_EQ(Says("Message"), Localized("KEY_NON_QIRELORA_QR"));
        Hold(card);
        Tap("Ok");
        RunUntil([] { return School()._currentStudent.has_value(); });
        RunUntilAnswered();
        EXPECT_EQ(_noted, "StudentLogin QRCode Success ");
        QirelUtility::ForgetStudent();
        _noted.clear();
    }
    DeviceCamera::UseFiles({});
}

TEST_F(SignIn, WithoutACameraTheCodeCanBeTyped)
{
    for (const std::string camera : {"none", "README.md"}) { // the second is there, but gives no picture
        SCOPED_TRACE(camera);
        DeviceCamera::UseFiles({camera});
        FindObject("Scan")->Get<Button>()->Click();
        RunUntil([&] { return Count<OneButtonPopup>() == 1; });
        EXPECT_EQ(Says("Message"), Localized("KEY_NO_CAMERA_FOUND"));
        Run(0.5f);
        Tap("Ok");
        RunUntil([&] { return Way() == "LoginScene" && Count<OneButtonPopup>() + Count<LoadingUI>() == 0; });
        Run(3);
    }
    DeviceCamera::UseFiles({});
    EnterCode("MARYAM000001");
    EXPECT_TRUE(School()._currentStudent);
}

TEST_F(SignIn, TheSchoolsPapersLieBehindTheGateForGrownUps)
{
    std::string opened;
    constexpr std::string_view Opens = "opens ";
    Device::Did.Add(LoginResolver::instance(), [&](std::string_view what) { opened = what; });
    for (const std::string button : {"Terms", "Privacy"}) {
        SCOPED_TRACE(button);
        opened.clear();
        FindObject(button)->Get<Button>()->Click();
        Run(0.1f);
        ASSERT_TRUE(UIManager::IsShowingUI<ParentalLockUI>());
        EXPECT_EQ(opened, "");
        UIManager::GetUI<ParentalLockUI>()->_successAction();
        Run(0.1f);
        EXPECT_FALSE(UIManager::IsShowingUI<ParentalLockUI>());

        ASSERT_TRUE(opened.starts_with(Opens)) << opened;
        std::string page;
        Http::Send(nullptr, {._address = opened.substr(Opens.size())}, [&](HttpAnswer& got) { page = got._body; });
        RunUntilAnswered();
        EXPECT_NE(page.find("<h1>"), page.npos) << opened;
    }
    EXPECT_NE(_noted.find("TermsAndConditionsClick "), _noted.npos);
}

TEST_F(SignIn, ControlsOfTheScanSceneGiveLightAndMayLeadOn)
{
    Hold("juice");
    Scenes::Load("QRScanScene");
    Run(0.1f);
    FindObject("Scan")->Send("toggleTorch");
    EXPECT_TRUE(FindObject("Scan")->GetBelow<DeviceCamera>()->IsTorchOn());
    FindObject("Scan")->Send("GotoNextScene", std::string("LoginScene"));
    Run(0.1f);
    EXPECT_EQ(Scenes::Current(), "LoginScene");
    DeviceCamera::UseFiles({});
}

TEST_F(SignIn, ThePlainScannerTellsOneCodeAfterAnother)
{
    std::string seen;
    Pack("Scanner", R"({ "DeviceCamera": {}, "CodeScanner": {}, "QRScanner": {} })");
    Hold("juice");
    Object& scanner = Copy(*Packed("Scanner"), nullptr);
    QRScanner::_textDetectEvent.Add(scanner.Get<QRScanner>(), [&](std::string_view text) { seen += text; });
    RunUntil([&] { return seen == "juice"; });
    Run(1.1f);
    Hold("milk");
    scanner.Get<DeviceCamera>()->Begin(0);
    RunUntil([&] { return seen == "juicemilk"; });
    scanner.Get<QRScanner>()->OnBackButton();
    EXPECT_EQ(Way(), "LoginScene");
    scanner.DestroyNow();
    DeviceCamera::UseFiles({});
}
