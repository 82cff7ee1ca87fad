#pragma once
#include "core/vocabulary/content_metadata.h"
#include "engine/core.h"

namespace engine {
class Graphic;
class Toggle;
}

/// A wheel on which one digit of a number is chosen. The digits are the toggles of the ToggleGroup on the same object.
/// When the wheel moves past its last digit or back past its first, it also moves the wheel `nextDigit`.
class ButtonControl final : public Component {
public:
    void Move(bool forward);

private:
    Ref<ButtonControl> nextDigit;
    Ref<Toggle> first, last;

    DESCRIBE(ButtonControl, Component, nextDigit, first, last, Move)
};

/// The small picture of something to play.
class GameplayThumbUI final : public Component {
public:
    Function<void(const ContentMetadata&)> _taskListener;
    ContentMetadata _gameplayMetadata;
    void OnClick();

    DESCRIBE(GameplayThumbUI, Component, OnClick)
};

/// Darkens the picture on the same object.
class ContentThumbLoader final : public Component {
    void OnFrame() override;
    float _testOverlay = 0; // 0: not at all, 1: black

    DESCRIBE(ContentThumbLoader, Component, _testOverlay)
};

/// Marks pictures that may be dimmed.
class ImageDimmer final : public Component {
    DESCRIBE(ImageDimmer, Component)
};
