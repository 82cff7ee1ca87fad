#pragma once
#include "core/extensions/login_parameters.h"
#include "engine/core.h"

/// Finds out which child a link or QR code signs in.
struct URLDictionaryUtils {
    using Listener = Function<void(const std::optional<LoginParameters>&)>;

    /// Finds the sign-in parameters for an address, and passes them to the listener. Looks for them in this order:
    /// - in the parameter "code" of the address, encoded in Base64
    /// - in the other parameters of the address
    /// - in a second address, which the parameter "link" contains
    /// - at the service that knows what short links stand for
    ///
    /// If the address is no sign-in link, the listener gets std::nullopt. If the service can't be reached, a popup lets
    /// the child try again or give up. Giving up runs `leave`.
    ///
    /// If you call this function again while the service is being asked, the earlier call is forgotten.
    static void ProcessData(const std::string& address, Listener listener, Action leave);
};
