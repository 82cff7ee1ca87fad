#pragma once
#include "core/extensions/login_parameters.h"
#include "core/single/persistent_singleton.h"

/// Decides who is signed in when the app starts. If a sign-in link has opened the app, this is the child to whom the
/// link belongs. Otherwise it is the child who was signed in last. If there is none, the sign-in scene opens. If
/// another sign-in link is opened later, the link's child is signed in instead of the present one.
class DeeplinkHandler final : public PersistentSingleton<DeeplinkHandler> {
public:
    static void Init();

private:
    void OnCreate() override;
    void OnDeeplinkClick(const std::string& address);
    void DeeplinkListener(const std::optional<LoginParameters>& login);

    DESCRIBE(DeeplinkHandler, PersistentSingleton<DeeplinkHandler>)
};
