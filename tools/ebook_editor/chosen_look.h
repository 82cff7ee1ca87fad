#pragma once
#include "engine/draw/shape.h"
#include "tools/ebook_editor/ib_editor_records.h"

namespace ebook_editor {

/// Colours the button of an option, such as an alignment or a style, if the option is chosen. Otherwise removes the
/// colour.
inline void ShowChosen(Shape& button, bool isChosen)
{
    button.SetColour(isChosen ? IBEditorUtils::CustomBlue : Colour{});
}

}
