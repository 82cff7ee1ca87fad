#include "backend/services/template_inputs.h"
#include <map>

static std::map<ContentType, TemplateInputs::Make>& Makers()
{
    static std::map<ContentType, TemplateInputs::Make> makers;
    return makers;
}

void TemplateInputs::Declare(ContentType type, Make make) { Makers()[type] = make; }

TemplateInputs::Make TemplateInputs::MakerOf(ContentType type) { return Makers()[type]; }
