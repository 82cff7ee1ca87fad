#include "core/extensions/strings.h"
#include "engine/draw/shape.h"
#include "engine/ui/typing/input_field.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include <utility>

/// For an object with an InputField, where an author types the id of the activity that an icon will open. If no icon
/// can open content with this id, the field's edge becomes red.
class ContentIdField final : public Component {
    void OnLateFrame() override
    {
        const InputField& field = *Get<InputField>();
        const bool isWrong =
            !Trimmed(field.Value()).empty() && !field.HasFocus() && !InteractiveVideoContainer::CanOpen(field.Value());
        if (isWrong != std::exchange(_isWrong, isWrong)) {
            std::swap(Get<Shape>()->_edge, _wrong);
            Get<Shape>()->Redraw();
        }
    }

    Colour _wrong; // the edge's other colour: red while the id is right, the usual colour while the id is wrong
    bool _isWrong = false;

    DESCRIBE(ContentIdField, Component, _wrong)
};
COMPONENT(ContentIdField);
