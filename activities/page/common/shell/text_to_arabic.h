#pragma once
#include "engine/core.h"

/// Beside a plain text that a scene gives in reading order: joins its letters and turns it round, once.
class TextToArabic final : public Component {
private:
    void OnStart() override;

    DESCRIBE(TextToArabic, Component)
};
