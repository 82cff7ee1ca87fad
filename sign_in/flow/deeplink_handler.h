#pragma once
#include "core/extensions/login_parameters.h"
#include "core/single/persistent_singleton.h"

/// Decides how the app begins. If a sign-in link has opened the app, it signs in the link's child. Otherwise it signs
/// in the child who was signed in last. If there is none, it opens the sign-in scene. When another link is opened
/// later, its child takes the place of the present one.
class DeeplinkHandler final : public PersistentSingleton<DeeplinkHandler> {
public:
    static void Init();

private:
    void OnCreate() override;
    void OnDeeplinkClick(const std::string& address);
    void DeeplinkListener(const std::optional<LoginParameters>& login);

    DESCRIBE(DeeplinkHandler, PersistentSingleton<DeeplinkHandler>)
};
