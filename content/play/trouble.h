#pragma once
#include "core/vocabulary/error_late.h"
#include "engine/core.h"

/// For whatever plays and can't go on. It stays undone, but holds up nothing that comes after it on a path.
namespace ContentPlayer {

/// The child is told, and leaves by it.
void GiveUp(Action leave, ErrorType why = ErrorType::HttpError, std::string_view messageKey = "KEY_DATA_ISSUE",
            std::string_view titleKey = "KEY_OOPS");
/// What it needs doesn't come: the child asks for it again, or leaves.
void AskAgain(Action again, Action leave);

}
