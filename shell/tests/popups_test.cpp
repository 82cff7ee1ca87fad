#include "backend/client/app_calls.h"
#include "backend/client/servers.h"
#include "core/extensions/login_parameters.h"
#include "engine/device/device.h"
#include "engine/net/http.h"
#include "engine/scene/scenes.h"
#include "engine/sound/speaker.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/input.h"
#include "shell/header/app_header_new.h"
#include "shell/language/localized_text.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/popups/other_popups.h"
#include "shell/popups/parental_lock_ui.h"
#include "shell/popups/permission_popup.h"
#include "shell/popups/qirel_utility.h"
#include "shell/popups/qirelora_academy_ad_ui.h"
#include "shell/popups/time_up_popup.h"
#include "shell/popups/two_button_popup.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_manager.h"
#include "shell/tests/on_screen.h"
#include <map>
#include <sstream>

namespace {

class Popups : public OnScreen {
protected:
    Popups()
    {
        QirelUtility::_internetConnectionAttemptsCount = 0;
        Device::Did.Add(&*_screens, [this](std::string_view what) { _opened += what.starts_with("opens"); });
    }
    /// Presses retry and waits until the button can be pressed again or the popup is gone.
    void Retry()
    {
        Tap("Retry");
        EXPECT_FALSE(InFront("Retry")->Get<Button>()->IsUsable()) << "a second press would ask twice";
        RunUntilAnswered();
        Run(0.02f);
    }
    int _opened = 0; // how often the device's settings or an address were opened
};

}

TEST_F(Popups, AMessageRunsItsActionAndGoes)
{
    int pressed = 0;
    QirelUtility::ShowOneButtonPopup("KEY_API_ISSUE", "KEY_OK", [&] { ++pressed; });
    EXPECT_EQ(Says("Message"), Localized("KEY_API_ISSUE"));
    EXPECT_NE(Says("Message"), "KEY_API_ISSUE");
    Tap("Ok");
    Tap("Ok"); // while it shrinks
    Run(0.5f);
    EXPECT_EQ(pressed, 1);
    EXPECT_EQ(Count<OneButtonPopup>(), 0u);
}

TEST_F(Popups, ALongMessageLeavesItsTitleAndButtonFree)
{
    std::string files;
    for (int n = 0; n < 10; ++n) // the files of one page, which its author hasn't uploaded yet
        files += "صورة الأرنب الصغير في الغابة.png, ";
    QirelUtility::ShowOneButtonPopup("The school has no file " + files);
    Run(0.5f);
    Text& message = *InFront("Message")->Get<Text>();
    EXPECT_LE(message.Layout()._extent._y, message.Owner().Size()._y);
    Tap("Ok");
    Run(0.5f);
}

TEST_F(Popups, APageThatFailsCanAlwaysBeLeft)
{
    std::string done;
    const auto fail = [&](ErrorType error) {
        QirelUtility::ShowPageFailure(error, [&] { done += "again "; }, [&] { done += "left "; });
    };
    for (const ErrorType error : {ErrorType::HttpError, ErrorType::None, ErrorType::NoNetwork}) {
        fail(error);
        Tap("Cross");
        Run(0.5f);
    }
    EXPECT_EQ(done, "left left left ");
    fail(ErrorType::HttpError);
    Tap("Ok");
    EXPECT_EQ(done, "left left left again ");

    QirelUtility::ShowOneButtonPopup("KEY_API_ISSUE"); // the same popup once more
    EXPECT_FALSE(UIManager::GetUI<OneButtonPopup>()->HearBack()) << "a plain message has its button";
    Tap("Ok");
    Run(0.5f);
}

TEST_F(Popups, SomeCanBeSkippedAndTheAcademysPageOpensBehindTheGate)
{
    QirelUtility::ShowOneButtonPopup("KEY_API_ISSUE");
    UIManager::GetUI<OneButtonPopup>()->skipButton();
    UIManager::LoadUI<TimeUpPopup>().skipButton();
    Run(0.5f);
    EXPECT_EQ(Count<OneButtonPopup>() + Count<TimeUpPopup>(), 0u);
    QirelUtility::OpenDeviceSettings();
    EXPECT_EQ(_opened, 1);
    EXPECT_LT(QirelUtility::AvailableMemory(), Device::MemorySize());

    auto& academy = UIManager::LoadUI<QireloraAcademyAdUI>();
    Servers servers = Servers::Current();
    servers._addresses["academy"] = "https://academy.test";
    Servers::Use(servers);
    academy.OnClickContactUs();
    EXPECT_EQ(_opened, 1);
    UIManager::GetUI<ParentalLockUI>()->_successAction();
    Run(0.1f);
    EXPECT_EQ(_opened, 2);
    EXPECT_EQ(Count<ParentalLockUI>(), 0u);
    EXPECT_EQ(Count<QireloraAcademyAdUI>(), 1u);
    UIManager::DestroyUI<QireloraAcademyAdUI>();
}

// The second message must neither vanish with the first popup nor be closed by the first one's button.
TEST_F(Popups, AMessageThatComesWhileAPopupClosesStays)
{
    QirelUtility::ShowOneButtonPopup("KEY_API_ISSUE");
    Tap("Ok");
    Run(0.1f);
    QirelUtility::ShowOneButtonPopup("KEY_DATA_ISSUE", "KEY_OK",
                                     [] { QirelUtility::ShowOneButtonPopup("KEY_SOMETHING_WRONG"); });
    Run(1);
    EXPECT_EQ(Says("Message"), Localized("KEY_DATA_ISSUE"));
    Tap("Ok"); // its action has something new to say
    Run(1);
    EXPECT_EQ(Count<OneButtonPopup>(), 1u);
    EXPECT_EQ(Says("Message"), Localized("KEY_SOMETHING_WRONG"));
}

TEST_F(Popups, TheAppIsTooOldWhateverElseIsSaid)
{
    AppCalls::Call(AppCalls::ShowForceUpdate);
    AppCalls::Call(AppCalls::ShowForceUpdate);
    QirelUtility::ShowOneButtonPopup("KEY_API_ISSUE");
    Tap("Ok");
    UIManager::DestroyUI<OneButtonPopup>();
    Run(0.5f);
    EXPECT_EQ(Count<OneButtonPopup>(), 1u);
    EXPECT_EQ(Says("Message"), Localized("KEY_UPDATE_REQUIRED"));
    Tap("Ok");
    EXPECT_EQ(_opened, 0) << "a grown-up opens the store";
    UIManager::GetUI<ParentalLockUI>()->_successAction();
    EXPECT_EQ(_opened, 1);
}

TEST_F(Popups, AQuestionHasTwoAnswersAndMaybeACross)
{
    std::string answers;
    const auto ask = [&](bool cross) {
        QirelUtility::ShowTwoButtonsPopup(
            "KEY_GAME_EXIT_MSG", "KEY_YES", [&] { answers += "yes "; }, "KEY_NO", [&] { answers += "no "; },
            "KEY_GAME_LEAVE", true, false, cross);
    };
    for (const char* button : {"First", "Second", "Cross"}) {
        ask(std::string_view(button) == "Cross");
        Tap(button);
        Run(0.5f);
        EXPECT_EQ(Count<TwoButtonPopup>(), 0u) << button;
    }
    EXPECT_EQ(answers, "yes no ");
}

TEST_F(Popups, AChildWhoStaysAtAPopupHearsItAgain)
{
    const auto timesHeard = [](const Object& popup, float seconds) {
        int times = 0;
        bool spoke = false;
        for (const double end = Time::Real() + seconds; Time::Real() < end; Run(0.1f)) {
            const bool speaks = popup.GetBelow<Speaker>()->IsPlaying();
            times += speaks && !spoke;
            spoke = speaks;
        }
        return times;
    };
    QirelUtility::ShowOneButtonPopup("KEY_API_ISSUE");
    const Object& message = UIManager::GetUI<OneButtonPopup>()->Owner();
    EXPECT_EQ(timesHeard(message, 25), 2);
    EXPECT_TRUE(message.Find("Popup/Panel/Ok/TapHand"));
    for (int i = 0; i < 6; ++i) // three taps make the popup speak; taps while it speaks don't count
        Hand::Tap({20, 20});
    EXPECT_EQ(timesHeard(message, 8), 1);
    auto& gate = UIManager::LoadUI<ParentalLockUI>();
    gate.Show({});
    EXPECT_EQ(timesHeard(message, 20), 0) << "something lies over it";
    for (int i = 0; i < 4; ++i)
        Tap("9"); // the gate never asks for a nine
    EXPECT_EQ(timesHeard(gate.Owner(), 6), 1);
    gate.DestroyGameObject();
    Tap("Ok");
    Run(0.5f);
}

TEST_F(Popups, TheGateHearsTheKeyboardsDigits)
{
    const std::map<std::string, char> digits = {{"ONE", '1'},  {"TWO", '2'}, {"THREE", '3'}, {"FOUR", '4'},
                                                {"FIVE", '5'}, {"SIX", '6'}, {"SEVEN", '7'}, {"EIGHT", '8'}};
    bool isOpen = false;
    UIManager::LoadUI<ParentalLockUI>().Show([&] { isOpen = true; });
    Run(0.5f);
    std::stringstream words(Says("Question"));
    for (std::string word; std::getline(words, word, '-');) {
        EXPECT_FALSE(isOpen);
        for (const bool isDown : {true, false}) {
            Input::InjectKey(Key(digits.at(word)), isDown);
            Run(0.05f);
        }
    }
    EXPECT_TRUE(isOpen);
}

TEST_F(Popups, AHandOnOneGoesWhenAnotherLiesOverIt)
{
    QirelUtility::ShowOneButtonPopup("KEY_API_ISSUE");
    const Object& button = *UIManager::GetUI<OneButtonPopup>()->Find("Popup/Panel/Ok");
    Run(20);
    EXPECT_TRUE(button.Find("TapHand"));
    auto& gate = UIManager::LoadUI<ParentalLockUI>();
    gate.Show({});
    Run(0.5f);
    EXPECT_FALSE(button.Find("TapHand"));
    gate.DestroyGameObject();
    Tap("Ok");
    Run(0.5f);
}

TEST_F(Popups, WithoutInternetItStaysUntilARetryWorks)
{
    std::string ran;
    QirelUtility::ShowNoWifiPopup([&] { ran += "old "; });
    QirelUtility::ShowNoWifiPopup([&] { ran += "new "; }); // adds its action to the open popup
    EXPECT_EQ(Count<NoInternetPopup>(), 1u);

    Http::PretendOffline = true;
    for (const int wifiSettingsOpened : {0, 1, 2}) {
        Retry();
        EXPECT_EQ(_opened, wifiSettingsOpened);
        EXPECT_TRUE(InFront("Retry")->Get<Button>()->IsUsable());
    }
    Http::PretendOffline = false;
    Retry();
    Run(0.5f);
    EXPECT_EQ(ran, "old new ");
    EXPECT_EQ(Count<NoInternetPopup>(), 0u);
    EXPECT_EQ(QirelUtility::_internetConnectionAttemptsCount, 0);
}

TEST_F(Popups, WithoutInternetBackLeadsOutWhereNothingIsLost)
{
    std::string ran;
    const auto goBack = [] {
        Input::InjectKey(Key::Escape, true);
        Run(0.02f);
        Input::InjectKey(Key::Escape, false);
        Run(0.5f);
    };
    QirelUtility::ShowNoWifiPopup([&] { ran += "opened "; }, [&] { ran += "left "; });
    Tap("Retry"); // the answer comes too late
    goBack();
    RunUntilAnswered();
    EXPECT_EQ(Count<NoInternetPopup>(), 0u);
    EXPECT_EQ(ran, "left ");

    QirelUtility::ShowNoWifiPopup();
    Tap("Cross"); // tablets have no back key
    Run(0.5f);
    EXPECT_EQ(Count<NoInternetPopup>(), 0u);

    QirelUtility::ShowNoWifiPopup([&] { ran += "sent "; });
    QirelUtility::ShowNoWifiPopup([&] { ran += "opened "; }, [&] { ran += "left "; });
    goBack();
    EXPECT_EQ(Count<NoInternetPopup>(), 1u) << "a result still waits for the school";
    EXPECT_FALSE(UIManager::GetUI<NoInternetPopup>()->Find("Popup/Panel/Cross")->IsOn());
    Retry();
    EXPECT_EQ(ran, "left left sent ");
}

TEST_F(Popups, TheGateOpensForThoseWhoReadNumbers)
{
    static const std::vector<std::string> Words{"", "ONE", "TWO", "THREE", "FOUR", "FIVE", "SIX", "SEVEN", "EIGHT"};
    int opened = 0;
    UIManager::LoadUI<ParentalLockUI>().Show([&] { ++opened; });
    const std::string question = Says("Question");
    std::vector<std::string> digits;
    for (size_t from = 0; from < question.size() + 1; from = question.find('-', from) + 1) {
        const std::string word = question.substr(from, question.find('-', from) - from);
        digits.push_back(std::to_string(std::find(Words.begin(), Words.end(), word) - Words.begin()));
        if (question.find('-', from) == question.npos)
            break;
    }
    ASSERT_EQ(digits.size(), 4u) << question;

    for (int i = 0; i < 4; ++i)
        Tap("9"); // the gate never asks for a nine
    EXPECT_EQ(opened, 0);
    EXPECT_EQ(Says("Question"), question);
    for (const std::string& digit : digits)
        Tap(digit);
    Tap("1");
    EXPECT_EQ(opened, 1);
    Tap("Back");
    Run(0.02f);
    EXPECT_EQ(Count<ParentalLockUI>(), 0u);
}

TEST_F(Popups, AnUnknownChildIsSignedOut)
{
    Pack("Scenes/LoginScene", "[]");
    bool isForgotten = false;
    QirelUtility::_studentForgotten.Add(&*_screens, [&] { isForgotten = true; });
    UIManager::LoadUI<AppHeaderNew>();
    QirelUtility::StudentRecordNotFound();
    Tap("Ok");
    EXPECT_TRUE(isForgotten);
    Run(0.5f);
    EXPECT_EQ(Count<AppHeaderNew>() + Count<OneButtonPopup>(), 0u);
    EXPECT_EQ(Count<LoadingUI>(), 1u);
    EXPECT_EQ(Scenes::Current(), "LoginScene");
}

TEST_F(Popups, TheWinScreenGoesOnOnce)
{
    for (const float tappedAfter : {2.0f, 0.0f}) { // 0: never
        int went = 0;
        UIManager::LoadUI<WinScreenUI>().Show([&] { ++went; });
        Run(2);
        EXPECT_EQ(went, 0);
        if (tappedAfter > 0)
            Tap("Next");
        Run(5);
        EXPECT_EQ(went, 1);
        EXPECT_EQ(Count<WinScreenUI>(), 0u);
    }
}

TEST_F(Popups, ARecordingsTimeIsOver)
{
    for (const int limit : {125, -1}) {
        QirelUtility::ShowTimeEndPopup(limit);
        EXPECT_EQ(Says("Title"), limit > 0 ? "02:05" : Localized("KEY_TIME_UP_TITLE"));
        Tap("Ok");
        Run(0.5f);
        EXPECT_EQ(Count<TimeUpPopupUI>(), 0u);
    }
}

TEST_F(Popups, ATapBesideItClosesItWhereThatIsAllowed)
{
    for (const bool isAllowed : {false, true}) {
        Pack("Popup", std::string(R"({ "ContentPlayPopup": {}, "DismissPopupOnSideTouches": {
            "shouldDismissPopupOnSideTouches": )") +
                          (isAllowed ? "true" : "false") + "} }");
        Copy(*Packed("Popup"), &_screens->Owner()).Get<DismissPopupOnSideTouches>()->HidePopup();
        Run(0.1f);
        EXPECT_EQ(Count<ContentPlayPopup>(), isAllowed ? 0u : 1u);
        UIManager::DestroyUI<ContentPlayPopup>();
    }
}

TEST_F(Popups, AShortMessageGoesByItself)
{
    Pack("Toast",
         R"({ "QirelMessagePopUP": { "text": "Words" }, "children": [ { "name": "Words", "RtlText": {} } ] })");
    Object& toast = Copy(*Packed("Toast"), nullptr);
    const auto say = [&](const char* key) { toast.Get<QirelMessagePopUP>()->EnableQirelPopUp(key); };
    EXPECT_EQ(toast.Scale()._x, 0);
    say("KEY_OK");
    Run(3);
    say("KEY_IMAGE_SAVED");
    Run(1);
    EXPECT_EQ(toast.Scale()._x, 1);
    EXPECT_EQ(toast.Find<Text>("Words")->Written(), Localized("KEY_IMAGE_SAVED"));
    Run(1);
    EXPECT_EQ(toast.Scale()._x, 0);
    say("KEY_OK");
    Run(0.5f);
    EXPECT_EQ(toast.Scale()._x, 1);
    toast.Destroy();
}

TEST(Addresses, TellNamesAndValues)
{
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"https://a.b/c?code=YWJj&station=1", "code=YWJj station=1 ", "two"},
        {"https://a.b/c?code=YWI=", "code=YWI= ", "the fill of Base64 at the end"},
        {"https://a.b/c?a=1#top", "a=1 ", "up to the mark"},
        {"https://a.b/c?k=a%20b+c", "k=a b+c ", "blanks"},
        {"https://a.b/c?flag&a=1&=2", "a=1 ", "parts without name or value"},
        {"https://a.b/c?a=1&a=2", "", "twice the same name"},
        {"https://a.b/c", "", "none"},
    };
    for (const auto& [address, expected, what] : cases) {
        std::string found;
        for (const auto& [name, value] : QirelUtility::UrlToParamDictionary(address))
            found += name + "=" + value + " ";
        EXPECT_EQ(found, expected) << what;
    }
}

// In the second address, the Base64 padding "==" isn't at the end, and is lost. The code can be decoded all the same.
TEST(Addresses, ACodeIsReadWhereverItStands)
{
    for (const char* address : {"https://a.b/?code=c3R1ZGVudD00Mg==", "https://a.b/?code=c3R1ZGVudD00Mg==&station=1"}) {
        const auto login = EncodeDecodeUtility::DecodeBase64(QirelUtility::UrlToParamDictionary(address));
        ASSERT_TRUE(login) << address;
        EXPECT_EQ(*login->Find("student"), "42") << address;
    }
}

TEST_F(Popups, TheCameraIsAskedForOnceAtATimeAndNeverCanBeTakenBack)
{
    std::string heard;
    const auto ask = [&](Permission permission) {
        Permissions::Ask(nullptr, permission, [&](PermissionAnswer answer) { heard += "ynN"[int(answer)]; });
        Run(0.1f);
    };
    const auto answer = [&](std::string_view button) {
        EXPECT_EQ(Count<PermissionPopup>(), 1u);
        Tap(button);
        Run(0.5f);
        return std::exchange(heard, {});
    };
    Permissions::SetAnswer(Permission::Camera, {});
    Permissions::SetAnswer(Permission::Microphone, {});
    ask(Permission::Camera);
    ask(Permission::Camera); // a second press
    ask(Permission::Microphone);
    EXPECT_EQ(Says("Message"), Localized("KEY_MAY_USE_CAMERA"));
    EXPECT_EQ(answer("NotNow"), "nn");
    EXPECT_EQ(Says("Message"), Localized("KEY_MAY_USE_MIC"));
    EXPECT_EQ(answer("Yes"), "y");
    EXPECT_TRUE(Permissions::IsGranted(Permission::Microphone));

    ask(Permission::Camera);
    EXPECT_EQ(answer("Never"), "N");
    ask(Permission::Camera);
    EXPECT_EQ(std::exchange(heard, {}), "N") << "and nobody is asked";
    EXPECT_EQ(Count<PermissionPopup>(), 0u);

    QirelUtility::ShowPermissionDeniedPopup("KEY_GIVE_CAMERA_PERMISSION");
    Tap("Ok");
    Run(0.1f);
    EXPECT_EQ(Count<PermissionPopup>(), 0u) << "no child gets past the gate";
    UIManager::GetUI<ParentalLockUI>()->_successAction();
    Run(0.5f);
    answer("Yes");
    EXPECT_TRUE(Permissions::IsGranted(Permission::Camera));
}
