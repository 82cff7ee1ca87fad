#pragma once
#include "core/single/persistent_singleton.h"

enum class TemplateMode : int32_t { Create, Use };
DESCRIBE_ENUM(TemplateMode, Create, Use)

/// Tells templates whether an author is making an exercise (Create) or a child is playing it (Use).
class TemplateModeProvider final : public PersistentSingleton<TemplateModeProvider> {
public:
    using TemplateModeChangeListener = Function<void(TemplateMode)>;

    static TemplateMode Mode(); // returns Use if there is no provider
    TemplateMode GetTemplateMode() const { return _templateMode; }
    void SetMode(TemplateMode mode);
    void ToggleMode();

    TemplateModeChangeListener _templateModeChangeListener;

private:
    TemplateMode _templateMode = TemplateMode::Use;

    DESCRIBE(TemplateModeProvider, PersistentSingleton<TemplateModeProvider>, _templateMode, SetMode, ToggleMode)
};
