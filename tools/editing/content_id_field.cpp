#include "core/extensions/strings.h"
#include "engine/draw/shape.h"
#include "engine/ui/typing/input_field.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include <utility>

/// Stands beside an InputField. Its edge is red while an icon that names the typed id would open nothing.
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

    Colour _wrong; // of the edge; while it is wrong, the usual one
    bool _isWrong = false;

    DESCRIBE(ContentIdField, Component, _wrong)
};
COMPONENT(ContentIdField);
