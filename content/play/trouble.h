#pragma once
#include "core/vocabulary/error_temporary.h"
#include "engine/core.h"

/// For an item that can't go on. The item stays undone, but the next one on its path opens.
namespace ContentPlayer {

/// Tells the child in a popup, whose button calls `leave`.
void GiveUp(Action leave, ErrorType why = ErrorType::HttpError, std::string_view messageKey = "KEY_DATA_ISSUE",
            std::string_view titleKey = "KEY_OOPS");
/// For something that can't be fetched now: the child can try again, or leave.
void AskAgain(Action again, Action leave);

}
