#pragma once
#include "core/extensions/login_parameters.h"

/// What signed the child in, kept for the next start: the parameters of a link or QR code, or else a student code.
struct LoginCredentials {
    std::optional<LoginParameters> _parameters;
    std::string _studentCode;
};

namespace LoginPrefs {

LoginCredentials Get(); // has neither if nobody signed in or the text can't be read
void Set(const LoginCredentials& credentials);
void ClearLoginCredentials(); // signs the child out: the service forgets the account, too

}
