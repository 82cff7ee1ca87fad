#pragma once
#include "engine/core.h"

class ImageCache;
struct AudibleTextInfo;

/// A word without a picture would leave a blank card: then the word itself stands there. Yes if it is so.
bool StandsInForPicture(const AudibleTextInfo& word, ImageCache& picture);
