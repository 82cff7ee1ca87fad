#pragma once
#include "engine/draw/shape.h"
#include "tools/ebook_editor/ib_editor_records.h"

namespace ebook_editor {

/// Of a button that stands for a choice: an alignment, a style, a view, a kind of narration.
inline void ShowChosen(Shape& button, bool isChosen)
{
    button.SetColour(isChosen ? IBEditorUtils::CustomBlue : Colour{});
}

}
