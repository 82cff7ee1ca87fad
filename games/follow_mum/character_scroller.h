#pragma once
#include "engine/draw/camera.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/follow_mum/characters.h"

namespace follow_mum {

enum class ScrollerStyle { Line, Circle };
DESCRIBE_ENUM(ScrollerStyle, Line, Circle)

/// Lets the child choose a mum. In the game, the mum's young follow her. The child moves the row of mums with a finger.
/// The mum in the middle turns slowly, and can be bought or chosen.
class CharacterScroller final : public Component {
public:
    void UnlockCharacter();
    void SelectCharacter();

    Event<int> ChangeCharacter;
    ScrollerStyle scrollerStyle = ScrollerStyle::Line;

private:
    void OnStart() override;
    void OnFrame() override;
    void Drag();
    void Snap();
    void Arrange();
    void TurnCharacters();
    void ShowButtons();
    bool IsCircle() const { return scrollerStyle == ScrollerStyle::Circle; }
    Character& Centred() const { return *_listCharacter.at(size_t(_current)); }

    Needed<Camera> _characterScrollerCamera;
    float _minScale = 1, _maxScale = 1.5f, _characterSpace = 3, _moveForwardAmount = 2;
    float _swipeThresholdX = 5, _scrollSpeedFactor = 0.25f, _snapTime = 0.3f;
    float _rotateSpeed = 30, _resetRotateSpeed = 180, _characterScrollerRadius = 100;
    Point3 _centerPoint, _originalScale{1, 1, 1}, _originalRotation;
    Needed<Text> _totalCoins, _priceText;
    Needed<Object> _priceImg, _selectButon, _unlockButton, _lockButton, _hand;

    std::vector<Ref<Character>> _listCharacter;
    int _current = 0;
    float _scrolled = 0; // which mum is in the middle, counted from 0; 0.5 is halfway between the first two
    float _fingerX = 0;
    bool _hasMoved = false;
    bool _hasSeenOthers = false;
    Ref<Job> _snapping;
    Routine SnapTo(float goal);

    DESCRIBE(CharacterScroller, Component, ChangeCharacter, scrollerStyle, _characterScrollerCamera, _minScale,
             _maxScale, _characterSpace, _moveForwardAmount, _swipeThresholdX, _scrollSpeedFactor, _snapTime,
             _rotateSpeed, _resetRotateSpeed, _characterScrollerRadius, _centerPoint, _originalScale, _originalRotation,
             _totalCoins, _priceText, _priceImg, _selectButon, _unlockButton, _lockButton, _hand, UnlockCharacter,
             SelectCharacter)
};

}
