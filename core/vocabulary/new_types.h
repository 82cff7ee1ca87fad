#pragma once
#include "core/vocabulary/content_type.h"

/// Registers the type of a new template, so that you needn't add it to ContentType. Choose a number from 58 to 99. Call
/// this before the app starts.
void AddType(ContentType type, std::string_view name);
