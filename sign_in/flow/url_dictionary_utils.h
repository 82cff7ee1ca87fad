#pragma once
#include "core/extensions/login_parameters.h"
#include "engine/core.h"

/// Finds out which child a link or QR code signs in.
struct URLDictionaryUtils {
    using Listener = Function<void(const std::optional<LoginParameters>&)>;

    /// Finds the sign-in parameters of an address, and passes them to the listener. They can be in the address itself
    /// or, encoded, in its parameter "code". The parameter "link" can also contain another address that has them.
    /// Otherwise the address may be a short link, so this asks the service that looks up short links. If the address is
    /// no sign-in link, the listener gets std::nullopt.
    ///
    /// If that service can't be reached, the child can try again, or give up, which runs `leave`. If you call this
    /// again before the listener was called, only the last address counts.
    static void ProcessData(const std::string& address, Listener listener, Action leave);
};
