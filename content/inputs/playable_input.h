#pragma once
#include "backend/services/metadata_service.h"

void LogBrokenInput(std::string_view contentId, std::string_view fault);

/// Returns what teachers entered for this content, as a record of type T, such as DashInput. Returns null if there is
/// no such record. Also returns null if a child couldn't play it: then the log says why. Don't change the record: the
/// next play gets the same one.
template <class T>
T* PlayableInput(const ContentMetadata& content)
{
    T* input = Metadata().GetTemplateMetadata<T>(content);
    if constexpr (requires { input->Fault(); })
        if (const std::string fault = input ? input->Fault() : ""; !fault.empty()) {
            LogBrokenInput(content._id, fault);
            return nullptr;
        }
    return input;
}
