#pragma once
#include "core/extensions/login_parameters.h"

/// How the child has signed in: with a link or QR code, which has parameters, or with a student code. It is kept so
/// that the child is signed in again at the next start.
struct LoginCredentials {
    std::optional<LoginParameters> _parameters;
    std::string _studentCode;
};

namespace LoginPrefs {

LoginCredentials Get(); // both members are empty if nobody is signed in or the data can't be read
void Set(const LoginCredentials& credentials);
void ClearLoginCredentials(); // also signs the child out of the login service

}
