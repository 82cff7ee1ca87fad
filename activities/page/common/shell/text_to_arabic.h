#pragma once
#include "engine/core.h"

/// Belongs on the object of a Text that the scene gives in reading order: joins its letters and reverses it for
/// display, once.
class TextToArabic final : public Component {
private:
    void OnStart() override;

    DESCRIBE(TextToArabic, Component)
};
