#pragma once
#include "engine/scene/describe.h"

namespace ebook_editor {

enum class PAPER_BUTTON_EVENT : int32_t { ADD, DELETE };
DESCRIBE_ENUM(PAPER_BUTTON_EVENT, ADD, DELETE)
enum class IMAGE_BUTTON_EVENT : int32_t { ADD, REPLACE, REMOVE };
enum class AUDIO_BUTTON_EVENT : int32_t { ADD, REPLACE, REMOVE, ADD_TIMELINE, REMOVE_TIMELINE, NONE };
/// ByWord: the clip needs a marker for each word; ByLine: it needs none.
enum class AUDIO_MODE : int32_t { ByWord, ByLine };
DESCRIBE_ENUM(AUDIO_MODE, ByWord, ByLine)
enum class PAGE_VIEW : int32_t { SINGLE, DOUBLE };
DESCRIBE_ENUM(PAGE_VIEW, SINGLE, DOUBLE)

}
