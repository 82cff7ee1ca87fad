#pragma once
#include "backend/services/login_service.h"
#include "backend/sign_in/login_prefs.h"
#include "core/single/persistent_singleton.h"
#include <utility>

class StudentResolver;

/// Signs children in and out. Every way in leads here: QR code, typed code, link, the sign-in kept from last time.
class LoginResolver final : public PersistentSingleton<LoginResolver> {
public:
    static void Init(); // once; later calls do nothing

    // `source` is for the statistics.
    static void Login(const std::optional<LoginParameters>& parameters, std::string_view source);
    static void Login(const std::string& studentCode, std::string_view source);
    static StudentResolver& studentResolver();
    /// Returns, once, the typed code that the school refused. It can be corrected: often a single letter is wrong.
    std::string TakeRefusedCode() { return std::exchange(_refusedCode, {}); }

    // A child can't sign in again alone, so a grown-up has to pass the gate before anybody is signed out. Right after a
    // code was typed there is no gate: it may have been another child's code.
    void AskToLogout();
    /// Runs `stay`, which shows the former screen again, and puts the gate over it. `leave` runs once it is passed.
    void LetOut(Action leave, Action stay);
    void LogoutThisSession(); // ends in the sign-in scene

private:
    void OnCreate() override;
    void OnUserLogin(const ResponseMessage<LoginInfo>& answer);
    void OnLoginSuccess(const LoginInfo& info);
    void AskAgain(ErrorType error);
    void Refuse(int32_t statusCode);
    bool HasJustTyped() const;

    // About the sign-in that was asked for last. The service answers no other one.
    std::string _loginSource;
    double _codeCameAt = 0;
    LoginCredentials _loginCredentials;
    std::string _refusedCode;

    DESCRIBE(LoginResolver, PersistentSingleton<LoginResolver>, LogoutThisSession)
};
