#include "games/follow_mum/character_scroller.h"
#include "engine/ui/input.h"
#include "games/follow_mum/coins.h"
#include "games/follow_mum/sound_manager.h"
#include <algorithm>
#include <cmath>

namespace follow_mum {

COMPONENT(CharacterScroller);

void CharacterScroller::OnStart()
{
    const CharacterManager& families = *CharacterManager::instance();
    _current = families.CurrentCharacterIndex();
    _scrolled = float(_current);
    _characterScrollerCamera->_hasPerspective = IsCircle();
    for (const CharacterData& family : families.characters) {
        Object& mum = CopyTo(*family.Leader, &Owner(), _centerPoint, Turn::ByAngles(_originalRotation));
        mum.SetLayer("CharacterSelectionUI");
        _listCharacter.emplace_back(mum.Get<Character>());
    }
}

void CharacterScroller::OnFrame()
{
    Drag();
    Arrange();
    TurnCharacters();
    ShowButtons();
}

void CharacterScroller::Drag()
{
    const PointerState& finger = Input::Pointer();
    if (finger._wentDown)
        _fingerX = finger._position._x;
    const float travel = finger._position._x - _fingerX;
    if (finger._isDown && std::abs(travel) >= _swipeThresholdX) {
        Stop(_snapping);
        _scrolled -= travel / 10 * _scrollSpeedFactor / (IsCircle() ? 5 : _characterSpace);
        _fingerX = finger._position._x;
        _hasMoved = true;
    }
    if (!finger._isDown && _hasMoved)
        Snap();
}

void CharacterScroller::Snap()
{
    const int count = int(_listCharacter.size()), nearest = int(std::nearbyint(_scrolled));
    const int before = _current;
    _current = IsCircle() ? (nearest % count + count) % count : std::clamp(nearest, 0, count - 1);
    _hasSeenOthers |= _current != before;
    _hasMoved = false;
    SoundManager::Play(&SoundManager::tick);
    _snapping = Start(SnapTo(float(IsCircle() ? nearest : _current)));
}

/// Characters in a line scroll at an even speed. Those in a circle slow down towards the goal.
Routine CharacterScroller::SnapTo(float goal)
{
    const float speed = std::abs(goal - _scrolled) / _snapTime;
    while (std::abs(goal - _scrolled) > 0.005f) {
        co_await NextFrame();
        const float now = IsCircle() ? std::abs(goal - _scrolled) / _snapTime * 10 : speed;
        _scrolled = Towards(_scrolled, goal, now * Time::Frame());
    }
    _scrolled = goal;
}

void CharacterScroller::Arrange()
{
    const float count = float(_listCharacter.size());
    for (size_t i = 0; i < _listCharacter.size(); ++i) {
        const float aside = IsCircle() ? std::remainder(float(i) - _scrolled, count) : float(i) - _scrolled;
        const float centred = std::max(1 - 2 * std::abs(aside), 0.0f);
        const Point around = DirectionOf(aside * 360 / count) * _characterScrollerRadius;
        Object& mum = _listCharacter[i]->Owner();
        mum.SetScale(_originalScale * Lerp(_minScale, _maxScale, centred));
        mum.SetPosition(_centerPoint + (IsCircle() ? Point3{around._y, 0, -around._x}
                                                   : Point3{aside * _characterSpace, 0, centred * _moveForwardAmount}));
    }
}

void CharacterScroller::TurnCharacters()
{
    for (const Ref<Character>& character : _listCharacter) {
        Object& mum = character->Owner();
        if (character.Get() == &Centred() && !_hasMoved && !_snapping)
            mum.SetRotation(TurnAround({0, 1, 0}, _rotateSpeed * Time::Frame()) * mum.Rotation());
        else
            mum.SetRotation(
                Towards(mum.Rotation(), Turn::ByAngles(_originalRotation), _resetRotateSpeed * Time::Frame()));
    }
}

void CharacterScroller::ShowButtons()
{
    const Character& mum = Centred();
    const int coins = CoinManager::instance()->Coins();
    _totalCoins->SetNumber(coins);
    _priceText->SetNumber(mum.price);
    _priceImg->SetShown(!mum.isFree);
    _selectButon->SetShown(mum.IsUnlocked());
    _unlockButton->SetShown(!mum.IsUnlocked() && coins >= mum.price);
    const bool isTooDear = !mum.IsUnlocked() && coins < mum.price;
    _lockButton->SetShown(isTooDear);
    const bool leadsBack = isTooDear || &mum == _listCharacter.back().Get();
    _hand->SetScale(Point3{leadsBack ? 1.0f : -1.0f, 1, 1});
    // The hand shows how to swipe to another character. The child needs this hint before seeing any other character,
    // and if the present character is too expensive.
    _hand->SetShown(isTooDear || !_hasSeenOthers);
}

void CharacterScroller::UnlockCharacter()
{
    if (Centred().Unlock())
        SoundManager::Play(&SoundManager::unlock);
}

void CharacterScroller::SelectCharacter()
{
    CharacterManager::instance()->SetCurrentCharacterIndex(_current);
    ChangeCharacter.Raise(_current);
}

}
