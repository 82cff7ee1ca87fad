#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/core.h"
#include "engine/storage/text_map.h"

/// What most screens need to tell the child when something doesn't work. Texts are keys of the dictionary; a text that
/// is none is shown as it is.
struct QirelUtility {
    // ---- popups. Their buttons run the action, then close the popup if `removePopupOnClick` says so. Without
    // `additive`, one that shows already is given the new texts and actions. ----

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
    /// For contents that aren't done yet.
    static void AskBeforeLeaving(Action stay, Action leave);
    /// Stays until a retry finds the internet; then it runs the action. The back key only closes it if there is none.
    static void ShowNoWifiPopup(Action action = nullptr, bool shouldShowUntilNoWifi = true, bool additive = false);
    /// The same where nothing is lost by giving up: the back key runs `leave`.
    static void ShowNoWifiPopup(Action action, Action leave);
    /// For every page that can't get what it shows. "Ok" asks again, which may never help: the cross and the back key
    /// `leave` for a place where a child can go on.
    static void ShowPageFailure(ErrorType error, Action again, Action leave);
    /// The same with words of its own, unless it is the network that is missing.
    struct Words {
        const char *_message, *_title;
    };
    static void ShowPageFailure(ErrorType error, Action again, Action leave, Words words);
    static void ShowTimeEndPopup(int timeLimitInSeconds); // -1: no limit is told
    static void ShowPermissionDeniedPopup(std::string_view msgKey, Action callback = nullptr);

    // ---- what needs the internet. The answer comes in a later frame ----

    static void CheckInternetConnection(Function<void(bool isConnected)> action); // unless all was left meanwhile
    /// Without internet the child is told so, and may tap again, unless `without` is done instead. Once the host is
    /// gone, nothing happens.
    static void IfConnected(const Component& host, Action action, Action without = [] { ShowNoWifiPopup(); });

    // ---- signing out ----

    static void StudentRecordNotFound(); // the school doesn't know the child any more: says so, then signs out
    static void SignOut();               // and shows the page to sign in

    /// All that runs for the child ends now, wherever it is: the scene, what plays or still waits for its files,
    /// headers, popups, sounds. What it has done is reported as if it had pressed Back. Then the loading picture shows.
    static void LeaveEverything();
    /// The same, and nobody is signed in any more. There is no other way to forget a child.
    static void ForgetStudent();
    /// Whoever keeps something about the signed-in child lets go of it. A value does so by itself as a ThisChild<T>.
    static inline Event<> _studentForgotten;

    // ---- the device's own settings ----

    static void OpenWifiSettings();
    static void OpenDeviceSettings();
    static void OpenAndroidSettings(); // of this app: permissions

    static engine::TextMap<std::string> UrlToParamDictionary(std::string_view uri);
    static int AvailableMemory(); // megabytes

    static inline int _internetConnectionAttemptsCount = 0; // failed ones since the last that worked
};
