#pragma once
#include "core/vocabulary/content_type.h"

/// Registers the name of a new template. The enumeration ContentType needn't contain the template: for `type`, pass an
/// unused number from 58 to 99, such as ContentType(58). Call this in the initialiser of a static variable, so that
/// the template is known before main() begins.
void AddType(ContentType type, std::string_view name);
