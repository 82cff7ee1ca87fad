#include "templates/questions/words_games/word_carrier.h"
#include "content/activity/options/text_option.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "templates/questions/words_games/view_fitting.h"
#include <algorithm>
#include <cmath>

namespace words_games {

COMPONENT(CollidersInputBlocker);

using enum WordCarrierState;

void WordCarrier::Init(std::string_view key, bool isCorrect, const TextOption& textTemplate, float scale)
{
    Object& word = Copy(textTemplate.Owner(), _textPosition.Get());
    word.Show();
    _wordText = word.Get<TextOption>();
    _wordText->PopulateFromKey(key);
    _wordText->IsCorrect = isCorrect;
    _wordText->_txt->SetTint(_textColor);
    word.SetScale(std::min(word.Scale()._x, _textRoom / _wordText->_txt->NaturalSize()._x));
    _carrierTransform->SetScale(scale);
    _wordCarrierState = RESTING;
    Owner()._name = std::string(key).c_str();
}

const std::string& WordCarrier::Key() const { return _wordText->OptionKey; }
bool WordCarrier::IsCorrect() const { return _wordText->IsCorrect; }
bool WordCarrier::IsSwimming() const { return _wordCarrierState == MOVING_LEFT || _wordCarrierState == MOVING_RIGHT; }

void WordCarrier::HearDown(const PointerEvent&)
{
    if (!IsBehindUIElement && MaySpeak && MaySpeak())
        _wordText->PlayOptionAudio(nullptr);
}

// ---- moving ----

void WordCarrier::PrepareForMovement()
{
    Point3 scale = _carrierTransform->Scale();
    scale._x = Owner().Position()._x > 0 ? -std::abs(scale._x) : std::abs(scale._x);
    _carrierTransform->SetScale(scale);
}

void WordCarrier::StartMovement()
{
    if (_wordCarrierState == RESTING)
        _wordCarrierState = FacesRight() ? MOVING_RIGHT : MOVING_LEFT;
}

void WordCarrier::StopForTheTime(float seconds)
{
    StopMovement();
    After(seconds, [this] { StartMovement(); });
}

void WordCarrier::OnFrame()
{
    if (!IsSwimming())
        return;
    const WordCarrierState state = _wordCarrierState;
    const float direction = state == MOVING_RIGHT ? 1 : -1, edge = HalfOfView()._x;
    Owner().SetPosition(Owner().Position() + Point3{direction * MoveSpeed * Time::Frame(), 0, 0});
    OnMovementUpdate(state);
    if (std::abs(Owner().Position()._x) <= 1.6f * edge)
        return;
    Owner().SetPosition({direction * 1.3f * edge, 0, 0});
    StopMovement();
    OnMovementStopped(*this, state);
}

/// Shakes only the visible part: the carrier keeps moving.
void WordCarrier::Shake() { Tween::Shake(*_carrierTransform, 1, 1, 10); }

// ---- words behind the control panel ----

WordCarrier* CarrierOf(const Contact& contact)
{
    return contact._object ? contact._object->Get<WordCarrier>() : nullptr;
}

void CollidersInputBlocker::Mark(const Contact& contact, bool isBehind)
{
    if (WordCarrier* carrier = CarrierOf(contact))
        carrier->IsBehindUIElement = isBehind;
}

}
