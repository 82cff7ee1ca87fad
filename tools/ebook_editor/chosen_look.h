#pragma once
#include "engine/draw/shape.h"
#include "tools/ebook_editor/ib_editor_records.h"

namespace ebook_editor {

/// Colours a button if its option is the chosen one, such as an alignment, a style, a view or a kind of narration.
inline void ShowChosen(Shape& button, bool isChosen)
{
    button.SetColour(isChosen ? IBEditorUtils::CustomBlue : Colour{});
}

}
