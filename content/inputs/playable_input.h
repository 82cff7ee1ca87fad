#pragma once
#include "backend/services/metadata_service.h"

void LogBrokenInput(std::string_view contentId, std::string_view fault);

/// The input of this content: PlayableInput<DashInput>(content). Null if there is none, or if a child couldn't play it;
/// the log then tells why. Every play of the content gets the same record.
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
