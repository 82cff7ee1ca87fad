#pragma once
#include "core/extensions/login_parameters.h"
#include "core/single/persistent_singleton.h"

/// Decides how the app begins: with the child that a link names, with the child of last time, or with the sign-in
/// scene. A link that is opened later signs in its child instead.
class DeeplinkHandler final : public PersistentSingleton<DeeplinkHandler> {
public:
    static void Init();

private:
    void OnCreate() override;
    void OnDeeplinkClick(const std::string& address);
    void DeeplinkListener(const std::optional<LoginParameters>& login);

    DESCRIBE(DeeplinkHandler, PersistentSingleton<DeeplinkHandler>)
};
