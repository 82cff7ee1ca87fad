#pragma once
#include "core/extensions/login_parameters.h"
#include "engine/core.h"

/// Finds out which child a link or QR code signs in.
struct URLDictionaryUtils {
    using Listener = Function<void(const std::optional<LoginParameters>&)>;

    /// Finds the sign-in parameters of an address, and passes them to the listener. They can be in the address itself,
    /// in its encoded parameter "code", or in another address in its parameter "link". If they are in none of these,
    /// the link service is asked. The listener gets no parameters if the address is no sign-in link.
    ///
    /// If the link service can't be reached, the child can try again or give up, which runs `leave`. If this is called
    /// again before the listener was called, only the last address counts.
    static void ProcessData(const std::string& address, Listener listener, Action leave);
};
