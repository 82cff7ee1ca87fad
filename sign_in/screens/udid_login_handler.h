#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class InputField;
}

/// The part of the sign-in scene in which the student code is typed. Its button can't be used until the code is
/// complete.
class UDIDLoginHandler final : public Component {
public:
    static constexpr size_t UDID_LENGTH = 12;

    void OnValueChanged();
    void OnClickEnter(); // called when the typing has ended
    void OnClickLogin();

private:
    void OnCreate() override;
    void Login();
    void DisableLoginBtn();

    Needed<InputField> _udidInputField;
    Needed<Button> _loginBtn;

    DESCRIBE(UDIDLoginHandler, Component, _udidInputField, _loginBtn, OnValueChanged, OnClickEnter, OnClickLogin,
             DisableLoginBtn)
};
