#include "engine/scene/must_be_on.h"
#include "engine/scene/screen.h"
#include "engine/ui/pointer.h"
#include "engine/ui/taps_in_vain.h"
#include "templates/reading_books/scanned_book/scanned_book_viewer.h"
#include <algorithm>

namespace ocr_book {

/// To turn to the next page, the child drags from the left half of the screen to the right. To turn back, the child
/// drags from the right half to the left. A short tap shows or hides the slider.
class FlipPageOnDrag final : public Component,
                             public HearsDown,
                             public HearsUp,
                             public HearsHeld,
                             public KnowsItsStep,
                             public MustBeOn {
    Hint Step() const override { return Viewer().CanTurn(1) ? Viewer().ShowTurn() : Hint(); }

    void HearDown(const PointerEvent& event) override
    {
        if (_finger)
            return;
        _finger = event._id;
        _downTime = Time::Now();
    }

    void HearHeld(const PointerEvent& event) override
    {
        if (event._id == _finger && Amount(event) > 0 && Viewer().CanTurn(Direction(event)))
            Viewer().Lift(Amount(event) * float(Direction(event)));
    }

    void HearUp(const PointerEvent& event) override
    {
        if (event._id != _finger)
            return;
        _finger.reset();
        Viewer().Lift(0);
        if (event._cancelled)
            return;
        if (Amount(event) > 0.1f && Viewer().CanTurn(Direction(event)))
            Viewer().Turn(Direction(event));
        else if (Amount(event) < 0.025f && Time::Now() - _downTime < 0.2)
            Viewer().ToggleHud();
        else
            TapsInVain::NoteInVain(); // too little, or the wrong way
    }

    static int Direction(const PointerEvent& event) { return event._start._x < Screen::Width() / 2 ? 1 : -1; }
    static float Amount(const PointerEvent& event)
    {
        const float way = (event._position._x - event._start._x) * float(Direction(event));
        return std::clamp(way * 2 / Screen::Width(), 0.f, 0.99f);
    }

    ScannedBookViewer& Viewer() const { return *Owner().GetAbove<ScannedBookViewer>(); }

    std::optional<int> _finger;
    double _downTime = 0;

    DESCRIBE(FlipPageOnDrag, Component)
};

COMPONENT(FlipPageOnDrag);

}
