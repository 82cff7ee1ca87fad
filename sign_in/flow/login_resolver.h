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
    /// A typed code that the school didn't accept, once: often a single letter is wrong.
    std::string TakeRefusedCode() { return std::exchange(_refusedCode, {}); }

    // Who has just typed a code gets out alone: it may be another child's. Anybody else may be a child, for whom only a
    // grown-up can sign in again, so they have to pass the gate.
    void AskToLogout();
    void LetOut(Action leave, Action stay); // `stay` shows again what lies behind the gate
    void LogoutThisSession();               // ends in the sign-in scene

private:
    void OnCreate() override;
    void OnUserLogin(const ResponseMessage<LoginInfo>& answer);
    void OnLoginSuccess(const LoginInfo& info);
    void AskAgain(ErrorType error);
    void Refuse(int32_t statusCode);
    bool HasJustTyped() const;

    // Of the sign-in that was asked for last. The service answers no other one.
    std::string _loginSource;
    double _codeCameAt = 0;
    LoginCredentials _loginCredentials;
    std::string _refusedCode;

    DESCRIBE(LoginResolver, PersistentSingleton<LoginResolver>, LogoutThisSession)
};
