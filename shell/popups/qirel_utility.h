#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/core.h"
#include "engine/storage/text_map.h"

/// Functions that many screens need, above all to tell the child that something doesn't work. For a message, a title or
/// a button's text, pass a key of the app's dictionary, such as "KEY_OK". Any other text is shown as it is.
struct QirelUtility {
    // ---- popups ----

    // Some parameters mean the same in several functions:
    // - `removePopupOnClick`: if true, each button runs its action and then closes the popup. If false, the popup stays
    //   open.
    // - `additive`: if true, a new popup always opens. If false, and a popup of the same kind is already open, that
    //   popup shows the new message instead.

    static void ShowOneButtonPopup(std::string_view message, std::string_view buttonText = "KEY_OK",
                                   Action action = nullptr, std::string_view title = "KEY_OOPS",
                                   bool removePopupOnClick = true, bool additive = false);
    static void ShowTwoButtonsPopup(std::string_view message, std::string_view button1Text, Action button1Action,
                                    std::string_view button2Text, Action button2Action, std::string_view title,
                                    bool removePopupOnClick = true, bool additive = false,
                                    bool showCrossButton = false);
    /// Like ShowTwoButtonsPopup, but with the look of the authoring tools.
    static void ToolsTwoButtonPopup(std::string_view message, std::string_view button1Text, Action button1Action,
                                    std::string_view button2Text, Action button2Action, std::string_view title,
                                    bool removePopupOnClick = true, bool additive = false,
                                    bool showCrossButton = false);
    /// Asks before the child leaves content that isn't done yet.
    static void AskBeforeLeaving(Action stay, Action leave);
    /// Tells the child that there is no internet. The popup has a button to try again. If the internet is back by then,
    /// the popup closes and the action runs. If you pass no action, the child can also close the popup with a cross or
    /// the back key. `shouldShowUntilNoWifi` has no effect.
    static void ShowNoWifiPopup(Action action = nullptr, bool shouldShowUntilNoWifi = true, bool additive = false);
    /// Like the function above, but the child can also give up, with the cross or the back key. This runs `leave`. Use
    /// this where the child loses nothing by giving up.
    static void ShowNoWifiPopup(Action action, Action leave);
    /// Tells the child that the data for a screen can't be fetched. The button runs `again`, which should fetch the
    /// data again. As that may never work, the cross and the back key run `leave`, which should open a screen where the
    /// child can go on.
    static void ShowPageFailure(ErrorType error, Action again, Action leave);
    struct Words {
        const char *_message, *_title;
    };
    /// Like the function above, but with your own message and title. They aren't shown if `error` says that the network
    /// is missing. In that case, the popup of ShowNoWifiPopup() appears.
    static void ShowPageFailure(ErrorType error, Action again, Action leave, Words words);
    /// Tells the child that a recording has reached its longest time, and shows this time. If you pass -1, the popup
    /// shows the dictionary's message unchanged, which says 5 minutes.
    static void ShowTimeEndPopup(int timeLimitInSeconds);
    static void ShowPermissionDeniedPopup(std::string_view msgKey, Action callback = nullptr);

    // ---- the internet ----

    // Both functions return at once, and call the action in a later frame.

    /// Checks whether there is internet, and passes the answer to the action. The action isn't called if the child
    /// signs out during the check, or if LeaveEverything() is called for another reason.
    static void CheckInternetConnection(Function<void(bool isConnected)> action);
    /// Call this when the child taps something that needs the internet. If there is internet, this runs `action`,
    /// otherwise `without`. Neither runs if the child leaves the scene or `host` is destroyed in the meantime. A new
    /// call cancels the earlier call, as only the child's latest tap counts.
    static void IfConnected(const Component& host, Action action, Action without = [] { ShowNoWifiPopup(); });

    // ---- signing out ----

    static void StudentRecordNotFound(); // tells the child that this account is closed, then signs out
    static void SignOut();               // also opens the sign-in scene

    /// Immediately ends everything that runs for the child: the scene, the content, headers, popups and sounds. The
    /// school gets the same report as if the child had left the content with the Back button. Then the loading picture
    /// is shown.
    static void LeaveEverything();
    /// Calls LeaveEverything(), then makes the app forget the signed-in child by raising the event `_studentForgotten`.
    /// Don't raise this event anywhere else: what the child has done must be reported first.
    static void ForgetStudent();
    /// Add a listener to this event if your code keeps data that the next child mustn't get. The listener runs when a
    /// child signs out, and must delete this data. Variables of type ThisChild<T> (this_child.h) need no listener.
    static inline Event<> _studentForgotten;

    // ---- the device's own settings ----

    static void OpenWifiSettings();
    static void OpenDeviceSettings();
    static void OpenAndroidSettings(); // the device's settings for this app, such as its permissions

    static engine::TextMap<std::string> UrlToParamDictionary(std::string_view uri);
    static int AvailableMemory(); // megabytes

    /// How often the child has tried again in vain since the internet last worked.
    static inline int _internetConnectionAttemptsCount = 0;
};
