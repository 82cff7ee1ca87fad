#pragma once
#include <cstdint>

namespace story_book {

enum class EBOOK_MODE : int32_t { READING_MODE, READING_MODE_WITH_AUDIO, NONE };
/// TWO_PAGE: each authored page is a spread, with its picture on the right and its lines on the left.
enum class EBOOK_UI_TYPE : int32_t { ONE_PAGE, TWO_PAGE };
enum class EBOOK_CONTAINER : int32_t { COVER_PAGE, END_PAGE };
enum class STUDENT_FEEDBACK : int32_t { DISLIKE, LIKE };

}
