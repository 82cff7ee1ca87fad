#pragma once
#include "core/extensions/login_parameters.h"

/// The parameters of the link or QR code with which the child has signed in, or the student code that was typed. They
/// are kept so that the child is signed in again when the app next starts.
struct LoginCredentials {
    std::optional<LoginParameters> _parameters;
    std::string _studentCode;
};

namespace LoginPrefs {

LoginCredentials Get(); // both members are empty if nobody is signed in or the data can't be read
void Set(const LoginCredentials& credentials);
void ClearLoginCredentials(); // also signs the child out of the login service

}
