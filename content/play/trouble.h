#pragma once
#include "core/vocabulary/error_temporary.h"
#include "engine/core.h"

/// Functions to call when an item can't go on. They tell the child. They also raise ItemCantBeDone (item_done.h), so
/// the child doesn't get stuck at this item.
namespace ContentPlayer {

/// Tells the child in a popup that the item can't be played. The popup's button calls `leave`.
void GiveUp(Action leave, ErrorType why = ErrorType::HttpError, std::string_view messageKey = "KEY_DATA_ISSUE",
            std::string_view titleKey = "KEY_OOPS");
/// Call this if something can't be fetched at the moment. A popup lets the child try again or leave.
void AskAgain(Action again, Action leave);

}
