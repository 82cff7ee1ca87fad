#pragma once
#include "engine/scene/describe.h"

namespace ebook_editor {

enum class PAPER_BUTTON_EVENT : int32_t { ADD, DELETE };
DESCRIBE_ENUM(PAPER_BUTTON_EVENT, ADD, DELETE)
enum class IMAGE_BUTTON_EVENT : int32_t { ADD, REPLACE, REMOVE };
enum class AUDIO_BUTTON_EVENT : int32_t { ADD, REPLACE, REMOVE, ADD_TIMELINE, REMOVE_TIMELINE, NONE };
/// How a line is highlighted while its narration plays. ByWord: each word at the time that the author has set for it.
/// ByLine: the highlight moves evenly along the line, without such times.
enum class AUDIO_MODE : int32_t { ByWord, ByLine };
DESCRIBE_ENUM(AUDIO_MODE, ByWord, ByLine)
enum class PAGE_VIEW : int32_t { SINGLE, DOUBLE };
DESCRIBE_ENUM(PAGE_VIEW, SINGLE, DOUBLE)

}
