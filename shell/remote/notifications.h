#pragma once
#include "engine/storage/json.h"
#include "engine/storage/one_of.h"

/// What a push message asks the app to do.
struct NotificationsData {
    virtual ~NotificationsData() = default;
    virtual void PerformNotificationAction() const = 0;
};

/// Opens a screen by the name of its class, and can call one of its functions. Only the few screens and functions in
/// queued_actions.cpp are allowed.
struct NotifyDisplayScreen : NotificationsData {
    std::string _screenName;
    std::string _methodName;
    OpaqueJson _parameters;
    void PerformNotificationAction() const override;
    DESCRIBE_RECORD(NotifyDisplayScreen, _screenName, _methodName, _parameters)
};
struct NotifyOpenURL : NotificationsData {
    std::string _url;
    void PerformNotificationAction() const override;
    DESCRIBE_RECORD(NotifyOpenURL, _url)
};
/// Calls one of the functions of NotifyDataPresenter.
struct NotifyCustomCall : NotificationsData {
    std::string _methodName;
    OpaqueJson _parameters;
    void PerformNotificationAction() const override;
    DESCRIBE_RECORD(NotifyCustomCall, _methodName, _parameters)
};
/// Carries out another notification. Its JSON is the value of the key `_firebaseKey` in the remote configuration.
struct OpenFirebaseAction : NotificationsData {
    std::string _firebaseKey;
    void PerformNotificationAction() const override;
    DESCRIBE_RECORD(OpenFirebaseAction, _firebaseKey)
};
struct OpenControlledInterstitial : NotificationsData {
    void PerformNotificationAction() const override {}
    DESCRIBE_RECORD(OpenControlledInterstitial)
};
struct OpenSceneNotif : NotificationsData {
    std::string _scene;
    void PerformNotificationAction() const override;
    DESCRIBE_RECORD(OpenSceneNotif, _scene)
};

/// A JSON object whose "$type" names one of these kinds.
using Notification = OneOf<NotificationsData, NotifyDisplayScreen, NotifyOpenURL, NotifyCustomCall, OpenFirebaseAction,
                           OpenControlledInterstitial, OpenSceneNotif>;

/// Reads a Notification from JSON and does what it says. Does nothing if `json` is any other text.
void PerformNotification(std::string_view json);
