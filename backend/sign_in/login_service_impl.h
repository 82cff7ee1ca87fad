#pragma once
#include "backend/requests/dispatch.h"
#include "backend/services/login_service.h"

/// Signs accounts in. When a second sign-in starts before the first is answered, only the second counts.
class LoginServiceImpl final : public ILoginService, public std::enable_shared_from_this<LoginServiceImpl> {
public:
    void UserLogin(const TextMap<std::string>& parameters) override;
    void UserLogin(const std::string& studentCode) override;
    void ClearCurrentUser() override; // also cancels a sign-in that is under way
    void SignInAgain(Function<void(bool isSignedIn)> then) override;

private:
    void Ask(RequestFor<LoginInfo> request);
    void OnUserStatusResponse(const ResponseMessage<LoginInfo>& answer);
    void OnSignedInAgain(const ResponseMessage<LoginInfo>& answer, int login);
    int _lastLogin = 0;
    std::vector<Function<void(bool)>> _waiting; // listeners of SignInAgain(), which wait for the same sign-in
};
