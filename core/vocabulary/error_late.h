#pragma once
#include "core/vocabulary/error_type.h"

/// Beside HttpError: whoever answered had no time, or reached no server. The next time it may work.
inline constexpr ErrorType ErrorLate{8};

constexpr bool MayWorkLater(ErrorType type) { return IsErrorNetwork(type) || HasError(type, ErrorLate); }
