#include "backend/services/template_types.h"
#include <map>

static std::map<ContentType, TemplateInputs::Make>& Makers()
{
    static std::map<ContentType, TemplateInputs::Make> makers;
    return makers;
}

void TemplateInputs::Declare(ContentType type, Make make) { Makers()[type] = make; }

TemplateInputs::Make TemplateInputs::MakerOf(ContentType type) { return Makers()[type]; }

ContentType TypeOfInputs(std::string_view file)
{
    for (const ContentType type : TypesWithTemplateFile())
        if (NameOfType(type) == file)
            return type;
    return {};
}
