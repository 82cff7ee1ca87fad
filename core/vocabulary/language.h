#pragma once
#include "engine/scene/describe.h"

enum class Language : int32_t { Arabic = 1, English = 10, French = 14 };
DESCRIBE_ENUM(Language, Arabic, English, French)
