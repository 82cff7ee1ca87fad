#pragma once
#include "content/inputs/reading_books_inputs.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace phonic_book {

class KarokePlayer;

/// Maps seconds of the narration to the share of the line that is coloured by then. A line without key frames of its
/// own, or with only the two that the editor begins with, is coloured evenly.
std::vector<Curve::Knot> TimingOf(const std::vector<CustomKeyFrame>& keyFrames, float clipSeconds);

/// Downloads the narration of `audible`. Returns an empty clip if there is none or the download fails.
Answer<Clip> FetchNarration(Ref<Component> caller, AudibleTextInfo audible);

/// One narrated line of a page.
class KarokeBehavior final : public Component {
public:
    void Populate(const PhonicBookText& text, const AudibleTextInfo& audible);
    /// Reads the line aloud and colours it meanwhile; ends when both are done. Skips a line that was begun before. If
    /// the line has no narration, only leaves time to read it. Once the colouring has begun, it runs to the end, even
    /// if this routine is stopped.
    Routine HighlightText();
    void Uncolour();
    Routine PlayHighlighting(); // reads the line aloud, and reveals it letter by letter

private:
    Routine PlayTextHighlighting(std::vector<Curve::Knot> timing);

    Needed<KarokePlayer> _karokePlayer;
    std::vector<CustomKeyFrame> _keyFrames;
    AudibleTextInfo _audible;

    DESCRIBE(KarokeBehavior, Component, _karokePlayer)
};

}
