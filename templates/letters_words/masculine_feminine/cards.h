#pragma once
#include "content/activity/options/image_option.h"
#include "engine/draw/texture.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

namespace engine {
class Image;
class Text;
}

namespace masculine_feminine {

/// A card of the stack: a picture with its word.
class CenterCardMasFem final : public ImageOption {
public:
    void Populate(std::string_view key, int panelId);

private:
    Needed<Text> _currentText;

    DESCRIBE(CenterCardMasFem, ImageOption, _currentText)
};

enum class DropDirection { Right, Left, None };

/// Lets a card be thrown: the place where it is released decides the side.
class MasFemDrag final : public Component, public HearsDrag {
public:
    using MasFemDragDropDelegate = Function<void(MasFemDrag&, DropDirection)>;

    void Populate(int id, Object& field, MasFemDragDropDelegate listener);
    void ResetPosition(); // the card glides back
    int PanelId() const { return _id; }

    void HearDragBegin(const PointerEvent&) override { _wayBack.Stop(); }
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    int _id = 0;
    Ref<Object> _field; // its middle fifth belongs to neither side
    Point3 _initialPosition;
    Tween _wayBack;
    MasFemDragDropDelegate _dragDropListener;

    DESCRIBE(MasFemDrag, Component)
};

/// A slot that takes a sorted picture and shows a tick for a moment, for designs that keep the sorted pictures.
class EmptyCardMasFem final : public Component {
public:
    void SetSpriteData(Picture sprite);
    bool IsDone() const { return _isDone; }

private:
    bool _isDone = false;
    Ref<Object> _whiteBG, _tick;
    Ref<Image> _childComponent;

    DESCRIBE(EmptyCardMasFem, Component, _whiteBG, _childComponent, _tick, SetSpriteData)
};

}
