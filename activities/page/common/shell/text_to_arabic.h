#pragma once
#include "engine/core.h"

/// Prepares an Arabic Text for display when the scene starts. A Text draws its characters from left to right, so this
/// component reverses their order. It also joins the letters. Put it on the Text's object.
class TextToArabic final : public Component {
private:
    void OnStart() override;

    DESCRIBE(TextToArabic, Component)
};
