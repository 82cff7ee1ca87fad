#pragma once
#include "core/vocabulary/content_metadata.h"
#include "engine/core.h"

namespace engine {
class Graphic;
class Toggle;
}

/// A wheel of digits. The digits are the toggles of the group on the same object. Past its last digit it also moves the
/// next wheel.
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

/// Darkens the picture beside it: 0 not at all, 1 black.
class ContentThumbLoader final : public Component {
    void OnFrame() override;
    float _testOverlay = 0;

    DESCRIBE(ContentThumbLoader, Component, _testOverlay)
};

/// Marks pictures that may be dimmed.
class ImageDimmer final : public Component {
    DESCRIBE(ImageDimmer, Component)
};
