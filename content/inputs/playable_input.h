#pragma once
#include "backend/services/metadata_service.h"

void LogBrokenInput(std::string_view contentId, std::string_view fault);

/// Returns what teachers entered for this content: PlayableInput<DashInput>(content). Returns null if there is no such
/// input, or if a child couldn't play it; the log then says why. Don't change the returned input: the next play gets
/// the same object.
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
