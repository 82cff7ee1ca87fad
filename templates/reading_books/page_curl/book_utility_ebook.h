#pragma once
#include "engine/core.h"

namespace EbookCurl {

/// Hidden pages stay active, so that their pictures still load and their texts are measured.
struct BookUtilityEbook {
    static void ShowPage(Object& page);
    static void HidePage(Object& page);
    static void CopyTransform(const Object& from, Object& to);
};

}
