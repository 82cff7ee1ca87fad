#pragma once
#include "dependencies_container.h"
#include "engine/scene/needed.h"
#include "games/cue_sports/table/kinds.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
}

namespace CueSports {

/// The texts and controls around the table.
class UIShotController final : public MatchPart {
public:
    void ToggleControlsInteractability(bool usable);
    void InviteToShoot(bool isAimed); // if true, the Shoot button pulses and can be pressed
    float GetPowerSliderValue() const;
    void SetNormalizedPowerSliderValue(float part);
    float GetNormalizedPowerSliderValue() const;

    void DisableTurnArrow();
    void ActivateTurnArrow(bool pointLeft);
    void SetScorePlayerScores(std::string_view playerOne, std::string_view playerTwo);
    void SetPlayerTypeImage(BallType type);  // shows which balls the current player has to pot
    void SetLowerLeftMessage(BallType type); // shows the name of the type; only a test uses this so far

    struct TypeLook {
        Picture _picture;
        Colour _colour;
        std::string _caption;
        DESCRIBE_RECORD(TypeLook, _picture, _colour, _caption)
    };
    const TypeLook& LookOf(BallType type) const { return ballTypeImage.at(size_t(type)); }
    BallType Wanted() const { return _wanted; } // the balls that the current player has to pot
    const TypeLook& WantedLook() const { return LookOf(_wanted); }

    // These show a message for a moment. If another message is still shown in the same place, the new one replaces it.
    void ActivateTurnMessage(std::string_view message, Action actionAfter) { Say(_turn, message, 1, actionAfter); }
    void ActivateNotificationMessage(std::string_view message) { Say(_notification, message, 1); }
    void ActivateCenterLowerMessage(std::string_view message) { Say(_lower, message, 2); }

private:
    struct Message {
        Ref<Text> _text;
        Ref<Job> _hiding;
    };
    void OnCreate() override;
    void Say(Message& place, std::string_view message, float seconds, Action actionAfter = nullptr);

    std::vector<TypeLook> ballTypeImage; // one for each BallType
    BallType _wanted = BallType::OpenTable;

    Needed<Button> btnShoot, btnAimArrowLeft, btnAimArrowRight;
    Needed<Slider> powerSlider;
    Needed<Text> txtLowerRightMessage;
    Needed<Image> imgType;
    Ref<Text> txtTurnMessage, txtCenterMessage, txtCenterLowerMessage;
    Needed<Text> txtPlayerOneScore, txtPlayerTwoScore;
    Needed<Object> imgTurnArrow;
    Message _turn, _notification, _lower;

    DESCRIBE(UIShotController, MatchPart, ballTypeImage, btnShoot, btnAimArrowLeft, btnAimArrowRight, powerSlider,
             txtLowerRightMessage, imgType, txtTurnMessage, txtCenterMessage, txtCenterLowerMessage, txtPlayerOneScore,
             txtPlayerTwoScore, imgTurnArrow)
};

}
