#pragma once
#include "games/host/store/game_constants.h"

enum class InputModes { Joystick, Touch, GYRO };
DESCRIBE_ENUM(InputModes, Joystick, Touch, GYRO)

/// Knows how the child has chosen to steer. The game asks this object in every frame, and does the steering itself.
class CommonUserController final : public Singleton<CommonUserController> {
public:
    using Controllers = InputModes;

    Controllers GetActiveController() const { return _activeController; }
    void SetActiveController(); // activates the way to steer that the child chose last
    void SetActiveController(Controllers control);
    bool ShouldIncludeJoyStick() const { return _includeJoystick; }
    bool ShouldIncludeTouch() const { return _includeTouch; }
    bool ShouldIncludeGyro() const { return _includeGyro; }

    // These make the arrows on the screen show in which direction the child steers.
    void MoveLeft();
    void MoveRight();
    void NoMovement();

private:
    Controllers _activeController{};
    bool _includeJoystick = true;
    bool _includeTouch = false;
    bool _includeGyro = false;
    Ref<Object> LeftArrow;
    Ref<Object> RightArrow;
    Ref<Object> Joystick;

    DESCRIBE(CommonUserController, Singleton<CommonUserController>, _activeController, _includeJoystick, _includeTouch,
             _includeGyro, LeftArrow, RightArrow, Joystick, MoveLeft, MoveRight, NoMovement)
};
