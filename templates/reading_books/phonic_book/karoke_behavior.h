#pragma once
#include "content/inputs/reading_books_inputs.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace phonic_book {

class KarokePlayer;

/// Returns a curve that tells how much of a line is coloured at each second of its narration: 0 is nothing, 1 is the
/// whole line. If nobody has set key frames for the line, it is coloured evenly.
std::vector<Curve::Knot> TimingOf(const std::vector<CustomKeyFrame>& keyFrames, float clipSeconds);

/// Downloads the narration of `audible`. Returns an empty clip if there is none or the download fails.
Answer<Clip> FetchNarration(Ref<Component> caller, AudibleTextInfo audible);

/// One narrated line of a page.
class KarokeBehavior final : public Component {
public:
    void Populate(const PhonicBookText& text, const AudibleTextInfo& audible);
    /// Reads the line aloud and colours it at the same time. Does nothing if the line is already coloured. If the line
    /// has no narration, this routine only waits, so that the child has time to read. If you stop the routine, the
    /// colouring still continues to the end of the line.
    Routine HighlightText();
    void Uncolour();
    /// Reads the line aloud, and colours one letter after the other. Only a test calls this function. The pages of the
    /// book use HighlightText().
    Routine PlayHighlighting();

private:
    Routine PlayTextHighlighting(std::vector<Curve::Knot> timing);

    Needed<KarokePlayer> _karokePlayer;
    std::vector<CustomKeyFrame> _keyFrames;
    AudibleTextInfo _audible;

    DESCRIBE(KarokeBehavior, Component, _karokePlayer)
};

}
