#pragma once
#include "core/extensions/login_parameters.h"
#include "engine/core.h"

/// Finds out who signs in by a link or QR code.
struct URLDictionaryUtils {
    using Listener = Function<void(const std::optional<LoginParameters>&)>;

    /// The parameters stand in the address itself, openly, enciphered as "code", or in a link within it, or the link
    /// service knows them. The listener gets none if it is no sign-in link. While that can't be found out, the child is
    /// told and may try again or `leave`. Of several addresses, only the last counts.
    static void ProcessData(const std::string& address, Listener listener, Action leave);
};
