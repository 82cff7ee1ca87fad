#include "templates/letters_words/glyphs/template_mode_provider.h"

COMPONENT(TemplateModeProvider);

TemplateMode TemplateModeProvider::Mode() { return instance() ? instance()->GetTemplateMode() : TemplateMode::Use; }

void TemplateModeProvider::SetMode(TemplateMode mode)
{
    _templateMode = mode;
    if (_templateModeChangeListener)
        _templateModeChangeListener(mode);
}

void TemplateModeProvider::ToggleMode()
{
    SetMode(_templateMode == TemplateMode::Use ? TemplateMode::Create : TemplateMode::Use);
}
