#pragma once
#include "core/vocabulary/content_type.h"

/// A new template brings a type that ContentType doesn't have, with a number from 58 to 99. Before the app starts.
void AddType(ContentType type, std::string_view name);
