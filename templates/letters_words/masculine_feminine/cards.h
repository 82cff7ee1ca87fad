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

/// A card with a picture and its word. The child throws it to the left or right side.
class CenterCardMasFem final : public ImageOption {
public:
    void Populate(std::string_view key, int panelId);

private:
    Needed<Text> _currentText;

    DESCRIBE(CenterCardMasFem, ImageOption, _currentText)
};

enum class DropDirection { Right, Left, None };

/// Lets the child drag a card to the left or right side and let go of it there.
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
    /// The area over which the child throws the card. If the child lets go of the card in the middle fifth of this
    /// area, the card goes to neither side.
    Ref<Object> _field;
    Point3 _initialPosition;
    Tween _wayBack;
    MasFemDragDropDelegate _dragDropListener;

    DESCRIBE(MasFemDrag, Component)
};

/// An empty place for a picture that the child has sorted. When the picture gets there, a tick is shown for a moment.
/// The app's own data files don't use this component, but the schools' data files may.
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
