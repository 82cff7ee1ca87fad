#pragma once
#include "backend/services/login_service.h"
#include "backend/sign_in/login_prefs.h"
#include "core/single/persistent_singleton.h"
#include <utility>

class StudentResolver;

/// Signs children in and out. All ways to sign in lead here: a QR code, a typed code, a link, and the data that the app
/// has kept from the last sign-in.
class LoginResolver final : public PersistentSingleton<LoginResolver> {
public:
    static void Init(); // later calls do nothing

    // `source` is for the statistics.
    static void Login(const std::optional<LoginParameters>& parameters, std::string_view source);
    static void Login(const std::string& studentCode, std::string_view source);
    static StudentResolver& studentResolver();
    /// If the school has refused the typed code, returns this code, so that the child can correct it: often a single
    /// letter is wrong. The next call returns an empty text.
    std::string TakeRefusedCode() { return std::exchange(_refusedCode, {}); }

    // The next two functions let a child leave the account. A grown-up has to pass the parental gate first, because a
    // child can't sign in again without help. There is no gate for two minutes after a code was typed: the person who
    // typed the code probably still has the tablet.

    void AskToLogout();
    /// Shows the gate, and runs `leave` once a grown-up has passed it. If no gate is needed, runs `leave` at once.
    ///
    /// `stay` has to reopen the popup in which the child chose to leave. This function calls `stay` before the gate
    /// appears, so the popup is behind the gate. If nobody passes the gate, the child is back at the popup.
    void LetOut(Action leave, Action stay);
    void LogoutThisSession(); // also opens the sign-in scene

private:
    void OnCreate() override;
    void OnUserLogin(const ResponseMessage<LoginInfo>& answer);
    void OnLoginSuccess(const LoginInfo& info);
    void AskAgain(ErrorType error);
    void Refuse(int32_t statusCode);
    bool HasJustTyped() const;

    // These variables describe only the latest sign-in. That is enough, because the login service ignores late answers
    // to earlier sign-ins.
    std::string _loginSource;
    double _codeCameAt = 0;
    LoginCredentials _loginCredentials;
    std::string _refusedCode;

    DESCRIBE(LoginResolver, PersistentSingleton<LoginResolver>, LogoutThisSession)
};
