#pragma once
#include <cstdint>

namespace story_book {

enum class EBOOK_MODE : int32_t { READING_MODE, READING_MODE_WITH_AUDIO, NONE };
/// In a book of the type TWO_PAGE, the author enters a picture and a text together. The book shows the picture on the
/// right page and the text on the left page.
enum class EBOOK_UI_TYPE : int32_t { ONE_PAGE, TWO_PAGE };
enum class EBOOK_CONTAINER : int32_t { COVER_PAGE, END_PAGE };
enum class STUDENT_FEEDBACK : int32_t { DISLIKE, LIKE };

}
