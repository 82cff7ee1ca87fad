#include "core/extensions/strings.h"
#include "engine/draw/shape.h"
#include "engine/ui/typing/input_field.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include <utility>

/// For an object with an InputField. Makes the field's edge red while no icon can open the typed id.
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

    Colour _wrong; // the edge's colour for a wrong id; while the edge has it, this is the usual colour
    bool _isWrong = false;

    DESCRIBE(ContentIdField, Component, _wrong)
};
COMPONENT(ContentIdField);
