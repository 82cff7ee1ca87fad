#pragma once
#include "engine/core.h"
#include "engine/draw/camera.h"
#include "engine/sound/clip.h"

namespace tracing {

/// A button that is a sprite with a flat collider.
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
    Ref<Object> messageObject; // if null, the button's own object
    bool resetIconOnRelease = true;

    DESCRIBE(Button_Tracing, Component, normalIcon, hoverIcon, clickReleaseSFx, message, messageObject,
             resetIconOnRelease)
};

/// Sends the message of a sprite button when the button is tapped. A finger that slides off the button cancels the tap.
class InputsHandler final : public Component {
private:
    void OnStart() override;
    void OnFrame() override;
    void ScreenClickHandle(const Object* touched, bool isBegan);
    void ScreenClickEndedHandle();

    Ref<Camera> cam;                  // if null, the main one
    Ref<Object> eventOb;              // if null, the camera's object
    std::vector<Ref<Object>> buttons; // if empty, all tagged "UIButton"
    std::string escapeEventName;
    Ref<Button_Tracing> lastClickedBtn;

    DESCRIBE(InputsHandler, Component, cam, eventOb, buttons, escapeEventName)
};

}
