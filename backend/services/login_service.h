#pragma once
#include "backend/records/login.h"
#include "backend/records/response_message.h"
#include "engine/core.h"
#include "engine/storage/text_map.h"

/// Signs an account in and knows which one is signed in.
class ILoginService {
public:
    virtual ~ILoginService() = default;
    /// Raised after UserLogin(). The first value is true if the school has answered, even if it has refused the
    /// sign-in. If the first value is false, the answer is null.
    Event<bool, const ResponseMessage<LoginInfo>*, ErrorType> _userLoginListener;
    std::optional<User> _user;
    virtual void UserLogin(const TextMap<std::string>& parameters) = 0;
    virtual void UserLogin(const std::string& studentCode) = 0;
    virtual void ClearCurrentUser() = 0;
    /// Signs in again after the school has ended the session. The child notices nothing, as the app still has the code
    /// or link with which the child signed in.
    virtual void SignInAgain(Function<void(bool isSignedIn)> then) = 0;
};
