#pragma once
#include "core/extensions/login_parameters.h"
#include "core/single/persistent_singleton.h"

/// Signs a child in when the app starts. If a sign-in link has opened the app, the link says which child. Otherwise the
/// child who was signed in before is signed in again. If nobody was signed in, the sign-in scene opens. If a sign-in
/// link is opened later, the link's child takes the place of the present one.
class DeeplinkHandler final : public PersistentSingleton<DeeplinkHandler> {
public:
    static void Init();

private:
    void OnCreate() override;
    void OnDeeplinkClick(const std::string& address);
    void DeeplinkListener(const std::optional<LoginParameters>& login);

    DESCRIBE(DeeplinkHandler, PersistentSingleton<DeeplinkHandler>)
};
