#pragma once
#include "core/extensions/login_parameters.h"
#include "engine/core.h"

/// Finds out who signs in by a link or QR code.
struct URLDictionaryUtils {
    using Listener = Function<void(const std::optional<LoginParameters>&)>;

    /// Finds the sign-in parameters: in the address itself, in plain text or encoded as "code", or in a link within the
    /// address; otherwise it asks the link service. The listener gets none if the address is no sign-in link. If the
    /// link service can't answer, the child is told and may try again or `leave`. If called again before the listener
    /// hears, only the last address counts.
    static void ProcessData(const std::string& address, Listener listener, Action leave);
};
