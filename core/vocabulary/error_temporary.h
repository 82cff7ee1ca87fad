#pragma once
#include "core/vocabulary/error_type.h"

/// One more flag of ErrorType. It is set together with HttpError if the server was overloaded or its gateway couldn't
/// reach it. The same request may work later.
inline constexpr ErrorType ErrorTemporary{8};

constexpr bool MayWorkLater(ErrorType type) { return IsErrorNetwork(type) || HasError(type, ErrorTemporary); }
