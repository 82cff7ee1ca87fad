#pragma once
#include "backend/services/template_inputs.h"
#include "core/vocabulary/new_types.h"

/// Returns the content type whose inputs are in the file with this name. The file "Dash", for example, contains the
/// inputs of all Dash exercises. Returns 0 if the file contains no inputs.
ContentType TypeOfInputs(std::string_view file);

template <class T>
void DeclareInputs(ContentType type)
{
    TemplateInputs::Declare(type, []() -> TemplateInputs* { return new TemplateInputsOf<T>; });
}

/// Registers a new template with its content type, its name and the type of its input record:
///     static const bool isKnown = DeclareTemplate<RhymesInput>(ContentType(58), "Rhymes");
template <class T>
bool DeclareTemplate(ContentType type, std::string_view name)
{
    AddType(type, name);
    DeclareInputs<T>(type);
    return true;
}
