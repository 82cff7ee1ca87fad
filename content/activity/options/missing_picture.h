#pragma once
#include "engine/core.h"

class ImageCache;
struct AudibleTextInfo;

/// Shows the word's text if the word has no picture, as its card would be blank otherwise. Returns true if it did so.
bool ShowTextIfNoPicture(const AudibleTextInfo& word, ImageCache& picture);
