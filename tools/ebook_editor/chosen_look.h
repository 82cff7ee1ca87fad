#pragma once
#include "engine/draw/shape.h"
#include "tools/ebook_editor/ib_editor_records.h"

namespace ebook_editor {

/// Gives a button the colour of a chosen option, such as an alignment or a style, or takes that colour away.
inline void ShowChosen(Shape& button, bool isChosen)
{
    button.SetColour(isChosen ? IBEditorUtils::CustomBlue : Colour{});
}

}
