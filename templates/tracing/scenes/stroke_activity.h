#pragma once
#include "engine/scene/needed.h"
#include "shell/popups/this_child.h"
#include "templates/tracing/toolkit/finger_activity.h"
#include "templates/tracing/toolkit/tracing_part.h"
#include <map>
#include <optional>

namespace tracing {

/// A series of items, such as letters, that the child traces stroke by stroke. Each stroke of an item is described by a
/// TracingPart (tracing_part.h), which lists the markers on the stroke's way. A stroke is right if the finger passes
/// these markers in their order and never leaves the item.
class StrokeActivity : public FingerActivity {
public:
    void PrintWorksheet();
    void LoadNextLetter();
    Object& Item() const { return *_letters.at(size_t(Index())); }
    int ItemCount() const { return int(_letters.size()); }

    /// The item at which the child stopped in each series. The next time, the series goes on there. All this is
    /// forgotten when the child signs out. The key is the name of the series, the value is the index of the item.
    static inline ThisChild<std::map<std::string, int, std::less<>>> Places;

protected:
    virtual int& Index() const { return (*Places)[std::string(Owner().NameText())]; }
    virtual void OnLetterDone() = 0;
    virtual void OnFailure() { ShowHand(); } // called after a wrong stroke, and after a press that drew nothing

    void OnStart() override;
    void LoadLetter();

private:
    void Press(Object& area, Point screen) override;
    void Move(Object& area, Point screen) override;
    void Release(Object*) override { EndTouchLetterHandle(false); }
    bool BeginsAt(Point screen) const override { return !letterDone && IsAtBeginning(Item(), screen); }

    void EndTouchLetterHandle(bool hasLeftLetter);
    void SinkCandidates() const;
    void Accept(TracingPart& part);
    void CheckLetterDone();
    void ShowHand() const;

    std::vector<Needed<Object>> _letters;
    std::vector<Clip> _lettersVo;
    std::vector<std::string> WorkSheetUrl;
    bool isFixedColor = false;
    Clip positiveSound, cheeringSound;

    PassedMarkers _passed;
    int currentPartIndex = 0;
    std::optional<Colour> _colour; // the colour of the first stroke on this item; later strokes get the same colour

    DESCRIBE(StrokeActivity, FingerActivity, _letters, _lettersVo, WorkSheetUrl, isFixedColor, positiveSound,
             cheeringSound, PrintWorksheet)
};

}
