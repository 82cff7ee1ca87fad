#pragma once
#include "activities/page/common/shell/page_stars.h"
#include "content/play/endless.h"
#include "engine/scene/needed.h"
#include "templates/tracing/toolkit/finger_activity.h"
#include "templates/tracing/toolkit/tracing_part.h"

namespace tracing {

/// Shows pages of shapes. The child draws a straight line from each shape to the matching shape. Each matching pair is
/// a TracingPart (tracing_part.h) of its page.
class MatchingShapes_Manager final : public FingerActivity {
public:
    Object& Page() const { return *_pages.at(size_t(currentLetterIndex)); }

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override;
    void Press(Object& area, Point screen) override;
    void Move(Object& area, Point screen) override;
    void Release(Object* area) override;
    bool BeginsAt(Point screen) const override { return !letterDone && IsAtBeginning(Page(), screen); }

    void LoadLetter();
    void LoadNextLetter();
    TracingPart* Joined(); // returns the pair that the child has just joined, or null
    void Accept(TracingPart& part);
    void Refuse();
    void CheckLetterDone(int page);

    std::vector<Needed<Object>> _pages;
    Needed<PageStars> _stars; // one star for each page
    /// Despite the name, true means random colours: each line gets one of the first eight lineColors. If false, all
    /// lines have the colour of the object from which they are copied (`_strokeTemplate` in finger_activity.h).
    bool isFixedColor = false;
    std::vector<Colour> lineColors;
    bool thickLine = true;
    bool canClick = true;
    Clip positiveSound, cheeringSound;

    int currentLetterIndex = 0;
    int currentPartIndex = 0;
    PassedMarkers _passed;

    DESCRIBE(MatchingShapes_Manager, FingerActivity, _pages, _stars, isFixedColor, lineColors, thickLine, canClick,
             positiveSound, cheeringSound)
};

/// Shows one page, on which the child draws a single line. Each press adds a straight piece to this line. The app
/// doesn't check it. Only the Back button ends the activity.
class MatchingShapes_MGR final : public FingerActivity, public ContentPlayer::Endless {
    void OnStart() override;
    void Press(Object& area, Point screen) override;
    void Move(Object& area, Point screen) override;
    void Release(Object*) override { startDraw = false; }

    std::vector<Ref<Object>> _pages;
    int pageNum = 0;
    int maxPoints = 500;
    bool thickLine = true;
    bool canClick = true;
    bool startDraw = false;

    DESCRIBE(MatchingShapes_MGR, FingerActivity, _pages, pageNum, maxPoints, thickLine, canClick)
};

}
