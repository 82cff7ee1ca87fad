#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

class TextOption;

namespace words_games {

enum class WordCarrierState { DISABLED, MOVING_LEFT, MOVING_RIGHT, RESTING, CAUGHT };

/// Carries a word across the screen, and says it when tapped.
class WordCarrier : public Component, public HearsDown {
public:
    void Init(std::string_view key, bool isCorrect, const TextOption& textTemplate, float scale);
    void PrepareForMovement(); // turns it towards the middle of the screen
    void StartMovement();
    void StopMovement() { _wordCarrierState = WordCarrierState::RESTING; }
    void StopForTheTime(float seconds);

    const std::string& Key() const;
    bool IsCorrect() const;
    bool IsSwimming() const;
    bool FacesRight() const { return _carrierTransform->Scale()._x > 0; }

    virtual void OnCorrectHit(Point3) {}
    virtual void OnWrongHit() {}

    float MoveSpeed = 0;
    bool IsBehindUIElement = false;
    Function<void(WordCarrier&, WordCarrierState)> OnMovementStopped; // called when it has left the screen
    Function<bool()> MaySpeak;

    void HearDown(const PointerEvent&) override;

protected:
    virtual void OnMovementUpdate(WordCarrierState) {}
    void OnFrame() override;
    void Shake();

    Needed<Object> _textPosition;
    Needed<Object> _carrierTransform; // its visible part
    WordCarrierState _wordCarrierState = WordCarrierState::DISABLED;

private:
    Colour _textColor;
    float _textRoom = 6; // a longer word is made smaller
    Ref<TextOption> _wordText;

    DESCRIBE(WordCarrier, Component, _textPosition, _carrierTransform, _textColor, _textRoom)
};

/// Lies behind a corner of the control panel and silences the carriers that touch it. Otherwise they would speak when a
/// finger misses a button.
class CollidersInputBlocker final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override { Mark(contact, true); }
    void HearTriggerLeave(const Contact& contact) override { Mark(contact, false); }

private:
    static void Mark(const Contact& contact, bool isBehind);

    DESCRIBE(CollidersInputBlocker, Component)
};

/// The carrier in this contact; null if something else was touched.
WordCarrier* CarrierOf(const Contact& contact);

}
