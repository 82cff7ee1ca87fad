#pragma once
#include "engine/core.h"

/// Prepares an Arabic Text for display when the scene starts: joins the letters and reverses their order, as the
/// scene's data contain the text in reading order. Put it on the Text's object.
class TextToArabic final : public Component {
private:
    void OnStart() override;

    DESCRIBE(TextToArabic, Component)
};
