#pragma once
#include "backend/services/login_service.h"
#include "backend/sign_in/login_prefs.h"
#include "core/single/persistent_singleton.h"
#include <utility>

class StudentResolver;

/// Signs children in and out. It is used for all ways to sign in: a QR code, a typed code, a link, or the data that was
/// kept from the last time.
class LoginResolver final : public PersistentSingleton<LoginResolver> {
public:
    static void Init(); // later calls do nothing

    // `source` is for the statistics.
    static void Login(const std::optional<LoginParameters>& parameters, std::string_view source);
    static void Login(const std::string& studentCode, std::string_view source);
    static StudentResolver& studentResolver();
    /// Returns the typed code if the school has refused it, so that it can be corrected: often a single letter is
    /// wrong. The next call returns an empty text.
    std::string TakeRefusedCode() { return std::exchange(_refusedCode, {}); }

    // These show the parental gate, which a grown-up has to pass before the child is signed out, as a child can't sign
    // in again without help. There is no gate right after a code was typed, as that may have been the wrong child's
    // code.
    void AskToLogout();
    /// Runs `stay`, which has to show the last screen again, and shows the gate over that screen. When a grown-up has
    /// passed the gate, runs `leave`.
    void LetOut(Action leave, Action stay);
    void LogoutThisSession(); // also opens the sign-in scene

private:
    void OnCreate() override;
    void OnUserLogin(const ResponseMessage<LoginInfo>& answer);
    void OnLoginSuccess(const LoginInfo& info);
    void AskAgain(ErrorType error);
    void Refuse(int32_t statusCode);
    bool HasJustTyped() const;

    // These belong to the latest sign-in. The login service doesn't report earlier ones that are still running.
    std::string _loginSource;
    double _codeCameAt = 0;
    LoginCredentials _loginCredentials;
    std::string _refusedCode;

    DESCRIBE(LoginResolver, PersistentSingleton<LoginResolver>, LogoutThisSession)
};
