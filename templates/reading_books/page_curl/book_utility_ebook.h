#pragma once
#include "engine/core.h"

namespace EbookCurl {

/// Shows and hides the pages of a book. Hidden pages stay active, so that their pictures still load and their texts are
/// measured.
struct BookUtilityEbook {
    static void ShowPage(Object& page);
    static void HidePage(Object& page);
    static void CopyTransform(const Object& from, Object& to);
};

}
