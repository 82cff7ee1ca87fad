#pragma once
#include "core/vocabulary/content_type.h"

/// Registers the type of a new template, which ContentType doesn't have. Its number is from 58 to 99. Call this before
/// the app starts.
void AddType(ContentType type, std::string_view name);
