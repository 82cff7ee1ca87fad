#pragma once
#include "backend/records/login.h"
#include "backend/records/response_message.h"
#include "engine/core.h"
#include "engine/storage/text_map.h"

/// Signs an account in and knows which one is signed in.
class ILoginService {
public:
    virtual ~ILoginService() = default;
    // The first value is true if the school has answered, even with a refusal. If it is false, the answer is null.
    Event<bool, const ResponseMessage<LoginInfo>*, ErrorType> _userLoginListener;
    std::optional<User> _user;
    virtual void UserLogin(const TextMap<std::string>& parameters) = 0;
    virtual void UserLogin(const std::string& studentCode) = 0;
    virtual void ClearCurrentUser() = 0;
    /// Signs in again after the school has ended the session. The child notices nothing: this uses the code or link
    /// that is kept for the next start of the app.
    virtual void SignInAgain(Function<void(bool isSignedIn)> then) = 0;
};
