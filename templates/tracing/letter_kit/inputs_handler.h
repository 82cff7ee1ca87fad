#pragma once
#include "engine/core.h"
#include "engine/draw/camera.h"
#include "engine/sound/clip.h"

namespace tracing {

/// A button that consists of a picture (Sprite) and the area in which it can be touched (Collider).
class Button_Tracing final : public Component {
public:
    void Press();
    void Cancel();
    void Release(Object& receiver);

    bool isBegan = false;

private:
    void ShowIcon(Picture icon);

    Picture normalIcon, hoverIcon;
    Clip clickReleaseSFx;
    std::string message;
    Ref<Object> messageObject; // sent with the message; if null, the button's own object is sent
    bool resetIconOnRelease = true;

    DESCRIBE(Button_Tracing, Component, normalIcon, hoverIcon, clickReleaseSFx, message, messageObject,
             resetIconOnRelease)
};

/// Sends the message of a Button_Tracing when the child taps the button. If the finger slides off the button, it sends
/// nothing.
class InputsHandler final : public Component {
private:
    void OnStart() override;
    void OnFrame() override;
    void ScreenClickHandle(const Object* touched, bool isBegan);
    void ScreenClickEndedHandle();

    Ref<Camera> cam;                  // if null, the main camera
    Ref<Object> eventOb;              // receives the messages; if null, the camera's object receives them
    std::vector<Ref<Object>> buttons; // if empty, all objects with the tag "UIButton"
    std::string escapeEventName;
    Ref<Button_Tracing> lastClickedBtn;

    DESCRIBE(InputsHandler, Component, cam, eventOb, buttons, escapeEventName)
};

}
