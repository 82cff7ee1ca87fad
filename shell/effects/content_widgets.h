#pragma once
#include "core/vocabulary/content_metadata.h"
#include "engine/core.h"

namespace engine {
class Graphic;
class Toggle;
}

/// A wheel that shows one digit of a number, as in a mechanical counter. The digits to choose from are the toggles of
/// the ToggleGroup on the same object. When this wheel turns from its last digit to its first, or from its first to its
/// last, the wheel `nextDigit` turns, too.
class ButtonControl final : public Component {
public:
    void Move(bool forward);

private:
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
