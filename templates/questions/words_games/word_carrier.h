#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

class TextOption;

namespace words_games {

enum class WordCarrierState { DISABLED, MOVING_LEFT, MOVING_RIGHT, RESTING, CAUGHT };

/// Base of the fish, planets and bubbles that carry a word across the screen. When the child taps one, it says its
/// word.
class WordCarrier : public Component, public HearsDown {
public:
    void Init(std::string_view key, bool isCorrect, const TextOption& textTemplate, float scale);
    void PrepareForMovement(); // turns the carrier towards the middle of the screen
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
    Function<void(WordCarrier&, WordCarrierState)> OnMovementStopped; // called when the carrier has left the screen
    Function<bool()> MaySpeak;

    void HearDown(const PointerEvent&) override;

protected:
    virtual void OnMovementUpdate(WordCarrierState) {}
    void OnFrame() override;
    void Shake();

    Needed<Object> _textPosition;
    Needed<Object> _carrierTransform; // the visible part of the carrier
    WordCarrierState _wordCarrierState = WordCarrierState::DISABLED;

private:
    Colour _textColor;
    float _textRoom = 6; // the width for the word; a wider word is made smaller
    Ref<TextOption> _wordText;

    DESCRIBE(WordCarrier, Component, _textPosition, _carrierTransform, _textColor, _textRoom)
};

/// Keeps words silent while they are behind a corner of the control panel. A child who taps there probably wanted to
/// press a button, not to hear a word. Put this component on an object that lies behind the corner.
class CollidersInputBlocker final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override { Mark(contact, true); }
    void HearTriggerLeave(const Contact& contact) override { Mark(contact, false); }

private:
    static void Mark(const Contact& contact, bool isBehind);

    DESCRIBE(CollidersInputBlocker, Component)
};

/// Returns the word carrier that was touched in this contact, or null if it was something else.
WordCarrier* CarrierOf(const Contact& contact);

}
