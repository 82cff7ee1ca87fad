#pragma once
#include "backend/records/login.h"
#include "backend/records/response_message.h"
#include "engine/core.h"
#include "engine/storage/text_map.h"

/// Signs an account in and knows who is.
class ILoginService {
public:
    virtual ~ILoginService() = default;
    Event<bool, const ResponseMessage<LoginInfo>*, ErrorType> _userLoginListener; // no success: no answer
    std::optional<User> _user;
    virtual void UserLogin(const TextMap<std::string>& parameters) = 0;
    virtual void UserLogin(const std::string& studentCode) = 0;
    virtual void ClearCurrentUser() = 0;
    /// For a session that the school has ended: as the next start would do it, but nothing shows, and the child stays
    /// where it is. Tells whether it worked.
    virtual void SignInAgain(Function<void(bool isSignedIn)> then) = 0;
};
