#pragma once
#include "engine/core.h"

namespace EbookCurl {

/// Pages out of sight stay alive, so that their pictures arrive and their texts are measured.
struct BookUtilityEbook {
    static void ShowPage(Object& page);
    static void HidePage(Object& page);
    static void CopyTransform(const Object& from, Object& to);
};

}
