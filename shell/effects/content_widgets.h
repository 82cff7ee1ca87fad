#pragma once
#include "core/vocabulary/content_metadata.h"
#include "engine/core.h"

namespace engine {
class Graphic;
class Toggle;
}

/// A wheel that shows one digit of a number. Buttons call Move() to turn the wheel forward or back by one digit. The
/// digits are toggles in the ToggleGroup on the same object.
class ButtonControl final : public Component {
public:
    void Move(bool forward);

private:
    /// If this wheel shows the ones, `nextDigit` is the wheel that shows the tens. The wheel of the tens turns, too,
    /// when 09 becomes 10, or 10 becomes 09.
    Ref<ButtonControl> nextDigit;
    Ref<Toggle> first, last;

    DESCRIBE(ButtonControl, Component, nextDigit, first, last, Move)
};

/// A small picture of a content item. A tap on it calls `_taskListener`, which can play the item.
class GameplayThumbUI final : public Component {
public:
    Function<void(const ContentMetadata&)> _taskListener;
    ContentMetadata _gameplayMetadata;
    void OnClick();

    DESCRIBE(GameplayThumbUI, Component, OnClick)
};

/// Darkens the picture on the same object. Despite its name, this component loads nothing.
class ContentThumbLoader final : public Component {
    void OnFrame() override;
    float _testOverlay = 0; // 0: not darkened; 1: black

    DESCRIBE(ContentThumbLoader, Component, _testOverlay)
};

/// Marks pictures that may be dimmed. Nothing uses this mark yet.
class ImageDimmer final : public Component {
    DESCRIBE(ImageDimmer, Component)
};
