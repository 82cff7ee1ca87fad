#pragma once
#include "engine/core.h"

/// Prepares a Text for display, once: joins its Arabic letters and reverses their order. The scene's data has the text
/// in reading order. Belongs on the Text's object.
class TextToArabic final : public Component {
private:
    void OnStart() override;

    DESCRIBE(TextToArabic, Component)
};
