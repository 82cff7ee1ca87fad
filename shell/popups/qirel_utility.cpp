#include "shell/popups/qirel_utility.h"
#include "backend/analytics/analytics_service.h"
#include "backend/client/app_calls.h"
#include "backend/client/online.h"
#include "core/audio/audio_manager.h"
#include "core/extensions/addresses.h"
#include "engine/device/device.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/popups/this_child.h"
#include "shell/popups/time_up_popup.h"
#include "shell/popups/two_button_popup.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include <fmt/format.h>
#include <utility>

// ---- popups ----

/// What a button does: it runs its action, then closes the popup if it should.
static Action WithClosing(ShrinkingPopup& popup, Action action, bool removePopupOnClick)
{
    if (!removePopupOnClick)
        return action;
    return [popup = Ref<ShrinkingPopup>(&popup), action] { popup->RunAndClose(action); };
}

void QirelUtility::ShowOneButtonPopup(std::string_view message, std::string_view buttonText, Action action,
                                      std::string_view title, bool removePopupOnClick, bool additive)
{
    auto& popup = UIManager::LoadUI<OneButtonPopup>(additive);
    popup.ShowLocalizedTheseKeys(message, buttonText, WithClosing(popup, std::move(action), removePopupOnClick), title);
}

template <class Popup>
static void Ask(std::string_view message, std::string_view button1Text, Action button1Action,
                std::string_view button2Text, Action button2Action, std::string_view title, bool removePopupOnClick,
                bool additive, bool showCrossButton)
{
    auto& popup = UIManager::LoadUI<Popup>(additive);
    popup.Show(message, button1Text, WithClosing(popup, std::move(button1Action), removePopupOnClick), button2Text,
               WithClosing(popup, std::move(button2Action), removePopupOnClick), title);
    if (showCrossButton)
        popup.ShowCross();
}

void QirelUtility::ShowTwoButtonsPopup(std::string_view message, std::string_view button1Text, Action button1Action,
                                       std::string_view button2Text, Action button2Action, std::string_view title,
                                       bool removePopupOnClick, bool additive, bool showCrossButton)
{
    Ask<TwoButtonPopup>(message, button1Text, std::move(button1Action), button2Text, std::move(button2Action), title,
                        removePopupOnClick, additive, showCrossButton);
}
void QirelUtility::ToolsTwoButtonPopup(std::string_view message, std::string_view button1Text, Action button1Action,
                                       std::string_view button2Text, Action button2Action, std::string_view title,
                                       bool removePopupOnClick, bool additive, bool showCrossButton)
{
    Ask<ToolsQuitPopup>(message, button1Text, std::move(button1Action), button2Text, std::move(button2Action), title,
                        removePopupOnClick, additive, showCrossButton);
}

void QirelUtility::AskBeforeLeaving(Action stay, Action leave)
{
    ShowTwoButtonsPopup("KEY_POPUP_CONTENTPLAY_EXIT_MESSAGE", "KEY_POPUP_CONTENTPLAY_EXIT_CANCEL", std::move(stay),
                        "KEY_POPUP_CONTENTPLAY_EXIT_QUIT", std::move(leave), "KEY_CONTENT_QUIT", true, true);
}

void QirelUtility::ShowTimeEndPopup(int timeLimitInSeconds)
{
    auto& popup = UIManager::LoadUI<TimeUpPopupUI>(true);
    const Action close = WithClosing(popup, nullptr, true);
    if (timeLimitInSeconds == -1)
        return popup.ShowLocalizedTheseKeys("KEY_TIMER_UP", "", close, "KEY_OOPS");
    const std::string limit = fmt::format("{:02}:{:02}", timeLimitInSeconds / 60, timeLimitInSeconds % 60);
    popup.ShowTimeupLimitWithMessage("KEY_TIMER_UP", limit, close);
}

void QirelUtility::ShowPermissionDeniedPopup(std::string_view msgKey, Action callback)
{
    ShowOneButtonPopup(msgKey, "KEY_OK", [callback] {
        OpenAndroidSettings();
        if (callback)
            callback();
    });
}

// ---- no internet ----

static void Retry(const Ref<NoInternetPopup>& popup, const Action& action)
{
    popup->SetInteractableStatus(false);
    QirelUtility::CheckInternetConnection([popup, action](bool isConnected) {
        if (isConnected) {
            QirelUtility::_internetConnectionAttemptsCount = 0;
            if (popup && !popup->_isLeaving)
                popup->RunAndClose(action);
            else
                action();
            return;
        }
        if (popup)
            popup->SetInteractableStatus(true);
        if (++QirelUtility::_internetConnectionAttemptsCount > 1)
            QirelUtility::OpenWifiSettings();
    });
}

static void ShowNoWifi(NoInternetPopup::Waiting waiting, bool additive)
{
    auto& popup = UIManager::LoadUI<NoInternetPopup>(additive);
    if (waiting._goOn)
        popup._waiting->push_back(std::move(waiting));
    const Action goOn = [waiting = popup._waiting] {
        for (const NoInternetPopup::Waiting& next : std::exchange(*waiting, {}))
            next._goOn();
    };
    popup.Show([popup = Ref<NoInternetPopup>(&popup), goOn] { Retry(popup, goOn); });
    Statistics().ReportEventError(AnalyticParam::NETWORK_ERROR);
}

void QirelUtility::ShowNoWifiPopup(Action action, bool, bool additive)
{
    ShowNoWifi({std::move(action), {}}, additive);
}
void QirelUtility::ShowNoWifiPopup(Action action, Action leave)
{
    ShowNoWifi({std::move(action), std::move(leave)}, false);
}

void QirelUtility::ShowPageFailure(ErrorType error, Action again, Action leave)
{
    ShowPageFailure(error, std::move(again), std::move(leave),
                    {IsErrorHttp(error) ? "KEY_API_ISSUE" : "KEY_DATA_ISSUE", "KEY_OOPS"});
}
void QirelUtility::ShowPageFailure(ErrorType error, Action again, Action leave, Words words)
{
    if (IsErrorNetwork(error))
        return ShowNoWifiPopup(std::move(again), std::move(leave));
    auto& popup = UIManager::LoadUI<OneButtonPopup>();
    popup.ShowLocalizedTheseKeys(words._message, "KEY_OK", WithClosing(popup, std::move(again), true), words._title);
    popup.OfferWayOut(std::move(leave));
}

static int timesLeft = 0;

void QirelUtility::CheckInternetConnection(Function<void(bool)> action)
{
    ::CheckInternetConnection([action, before = timesLeft](bool isConnected) {
        if (before == timesLeft)
            action(isConnected);
    });
}

// ---- signing out ----

void QirelUtility::LeaveEverything()
{
    ++timesLeft;
    // Content that is playing sends its report now, while the child is still signed in.
    SceneManager::_instance().LeaveAll();
    if (UIManager* screens = UIManager::instance())
        screens->Clear();
    if (AudioManager* audio = AudioManager::instance())
        audio->Silence();
    for (Speaker& speaker : All<Speaker>())
        speaker.Stop();
}

static uint32_t childrenForgotten = 0;
static const uint32_t countsThem = QirelUtility::_studentForgotten.Add(nullptr, [] { ++childrenForgotten; });
uint32_t ChildrenForgotten() { return childrenForgotten; }

void QirelUtility::ForgetStudent()
{
    LeaveEverything();
    _studentForgotten.Raise();
}

void QirelUtility::SignOut()
{
    ForgetStudent();
    SceneManager::_instance().PushScene(QRInfoScene());
}

void QirelUtility::StudentRecordNotFound()
{
    ShowOneButtonPopup("KEY_STUDENT_ACCOUNT_DELETED_DEACTIVATED", "KEY_OK", &SignOut, "KEY_SOMETHING_WRONG");
}

static const bool isOffered = [] {
    AppCalls::StudentRecordNotFound = &QirelUtility::StudentRecordNotFound;
    AppCalls::ShowFailure = [](ErrorType error, const char* messageKey, Action again, Action goOn) {
        QirelUtility::ShowPageFailure(error, std::move(again), std::move(goOn), {messageKey, "KEY_OOPS"});
    };
    SceneManager::_instance()._sceneMissing.Add(nullptr,
                                                [] { QirelUtility::ShowOneButtonPopup("KEY_SOMETHING_WRONG"); });
    return true;
}();

// ---- the device ----

void QirelUtility::OpenWifiSettings() { Device::OpenSettings(Device::SettingsOf::Network); }
void QirelUtility::OpenDeviceSettings() { Device::OpenSettings(Device::SettingsOf::Device); }
void QirelUtility::OpenAndroidSettings() { Device::OpenSettings(Device::SettingsOf::App); }
int QirelUtility::AvailableMemory() { return Device::MemorySize() - Device::MemoryUsed(); }

// ---- addresses ----

/// Returns the value that begins at `from`. The value ends before the next '&', '=' or '#'. But "=" or "==" at the very
/// end of the address is Base64 padding, and part of the value.
static std::string_view ValueAt(std::string_view uri, size_t from)
{
    const size_t end = std::min(uri.find_first_of("&=#", from), uri.size());
    const std::string_view rest = uri.substr(end);
    return uri.substr(from, end - from + (rest == "=" || rest == "==" ? rest.size() : 0));
}

engine::TextMap<std::string> QirelUtility::UrlToParamDictionary(std::string_view uri)
{
    engine::TextMap<std::string> parameters;
    for (size_t at = uri.find_first_of("?&"); at != uri.npos; at = uri.find_first_of("?&", at + 1)) {
        const size_t equals = uri.find_first_of("&=", at + 1);
        if (equals == uri.npos || equals == at + 1 || uri[equals] != '=')
            continue;
        const std::string key = PercentDecoded(uri.substr(at + 1, equals - at - 1));
        if (parameters.Has(key)) {
            LogError("an address says \"{}\" twice, so none of it is believed", key);
            return {};
        }
        const std::string_view value = ValueAt(uri, equals + 1);
        parameters[key] = PercentDecoded(value);
        at = equals + value.size();
    }
    return parameters;
}
