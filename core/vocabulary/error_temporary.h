#pragma once
#include "core/vocabulary/error_type.h"

/// A further flag of ErrorType. It means that the same request may work later, for example because the server was only
/// overloaded.
inline constexpr ErrorType ErrorTemporary{8};

constexpr bool MayWorkLater(ErrorType type) { return IsErrorNetwork(type) || HasError(type, ErrorTemporary); }
