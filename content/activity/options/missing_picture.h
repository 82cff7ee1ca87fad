#pragma once
#include "engine/core.h"

class ImageCache;
struct AudibleTextInfo;

/// If the word has no picture, shows its text instead, as its card would otherwise be blank. Returns true if it shows
/// the text.
bool ShowTextIfNoPicture(const AudibleTextInfo& word, ImageCache& picture);
