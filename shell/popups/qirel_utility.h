#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/core.h"
#include "engine/storage/text_map.h"

/// Functions with which screens tell the child that something doesn't work, and others that many screens need. Pass
/// keys of the dictionary as texts. Any other text is shown as it is.
struct QirelUtility {
    // ---- popups ----

    // A button runs its action and then, with `removePopupOnClick`, closes the popup. Without `additive`, a popup that
    // is open already is used again, and gets the new texts and actions.

    static void ShowOneButtonPopup(std::string_view message, std::string_view buttonText = "KEY_OK",
                                   Action action = nullptr, std::string_view title = "KEY_OOPS",
                                   bool removePopupOnClick = true, bool additive = false);
    static void ShowTwoButtonsPopup(std::string_view message, std::string_view button1Text, Action button1Action,
                                    std::string_view button2Text, Action button2Action, std::string_view title,
                                    bool removePopupOnClick = true, bool additive = false,
                                    bool showCrossButton = false);
    static void ToolsTwoButtonPopup(std::string_view message, std::string_view button1Text, Action button1Action,
                                    std::string_view button2Text, Action button2Action, std::string_view title,
                                    bool removePopupOnClick = true, bool additive = false,
                                    bool showCrossButton = false); // as the authoring tools show it
    /// Asks before the child leaves content that isn't done yet.
    static void AskBeforeLeaving(Action stay, Action leave);
    /// Shows a popup that stays until a retry finds the internet, then runs the action. Without an action, the back key
    /// closes the popup.
    static void ShowNoWifiPopup(Action action = nullptr, bool shouldShowUntilNoWifi = true, bool additive = false);
    /// Also lets the child give up: the back key runs `leave`. Use this where nothing is lost by giving up.
    static void ShowNoWifiPopup(Action action, Action leave);
    /// Tells the child that a page can't fetch what it shows. "Ok" runs `again`. As that may never help, the cross and
    /// the back key run `leave`, which should lead to a place where the child can go on.
    static void ShowPageFailure(ErrorType error, Action again, Action leave);
    /// Shows these words instead of the usual ones, unless the network is missing.
    struct Words {
        const char *_message, *_title;
    };
    static void ShowPageFailure(ErrorType error, Action again, Action leave, Words words);
    static void ShowTimeEndPopup(int timeLimitInSeconds); // with -1, the message names no limit
    static void ShowPermissionDeniedPopup(std::string_view msgKey, Action callback = nullptr);

    // ---- the internet. The actions are called in a later frame ----

    static void CheckInternetConnection(Function<void(bool isConnected)> action); // LeaveEverything cancels this
    /// Runs `action` if there is internet, otherwise `without`, which by default tells the child. Nothing happens once
    /// `host` is destroyed.
    static void IfConnected(const Component& host, Action action, Action without = [] { ShowNoWifiPopup(); });

    // ---- signing out ----

    static void StudentRecordNotFound(); // tells the child that the school doesn't know it any more, then signs out
    static void SignOut();               // also shows the sign-in scene

    /// Immediately ends everything that runs for the child: the scene, the content, headers, popups and sounds. What
    /// the child has done is reported as if the child had pressed Back. Then the loading picture is shown.
    static void LeaveEverything();
    /// Does what LeaveEverything does, and also makes the app forget the signed-in child. This is the only function
    /// that may do so.
    static void ForgetStudent();
    /// Raised when code must drop everything that it keeps about the signed-in child. A ThisChild<T> does so by itself.
    static inline Event<> _studentForgotten;

    // ---- the device's own settings ----

    static void OpenWifiSettings();
    static void OpenDeviceSettings();
    static void OpenAndroidSettings(); // those for this app, such as its permissions

    static engine::TextMap<std::string> UrlToParamDictionary(std::string_view uri);
    static int AvailableMemory(); // megabytes

    static inline int _internetConnectionAttemptsCount = 0; // failed attempts since the last one that worked
};
