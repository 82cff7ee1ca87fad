#pragma once
#include "backend/services/template_inputs.h"
#include "core/vocabulary/new_types.h"

ContentType TypeOfInputs(std::string_view file); // for a name such as "Dash"; 0 for a file without inputs

template <class T>
void DeclareInputs(ContentType type)
{
    TemplateInputs::Declare(type, []() -> TemplateInputs* { return new TemplateInputsOf<T>; });
}

/// Registers a new template with its type and the record of its inputs:
///     static const bool isKnown = DeclareTemplate<RhymesInput>(ContentType(58), "Rhymes");
template <class T>
bool DeclareTemplate(ContentType type, std::string_view name)
{
    AddType(type, name);
    DeclareInputs<T>(type);
    return true;
}
