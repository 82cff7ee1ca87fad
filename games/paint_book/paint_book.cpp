#include "activities/coloring/paint_ui.h"
#include "engine/draw/graphic.h"
#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "games/host/game_adapter.h"
#include "games/host/guide/guide.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_store.h"
#include "games/kit/meters.h"
#include <utility>

namespace paint_book {

class PaintBook_Splash final : public GameAdapter {
public:
    GameResult Result() const override { return {InputParameters()._coinsCollected + _won}; }
    void UpdatePaintBookScore()
    {
        _won += 100;
        ShowScore();
    }

private:
    int _won = 0;

    DESCRIBE(PaintBook_Splash, GameAdapter)
};

/// Shows the menu of pages, or the page that the child is painting.
class GameManager final : public Component {
    struct Page {
        std::string name;
        Picture drawing;
        Needed<Button> button; // in the menu; its child object "Star" is shown once the page is done
        DESCRIBE_RECORD(Page, name, drawing, button)
    };

    static std::string DoneKey(const Page& page) { return page.name + "_Done"; }

    void OnStart() override
    {
        for (const Page& page : _pages)
            page.button->_click.Add(this, [this, &page] { OpenPage(page); });
        ShowMenu();
    }

    /// When the child has stopped painting, a hand points to a part that is still white. If no part is white, the hand
    /// points to the green tick.
    void OnFrame() override
    {
        if (HasStopped() == _helps)
            return;
        _help->SetShown(_helps = !_helps);
        if (_helps)
            _help->SetWorldPosition(_paper->BlankPlace().value_or(DoneBtn->Owner().WorldPosition()));
    }

    void ShowMenu()
    {
        _open = nullptr;
        _easel->Hide();
        UICanvas->Show();
        for (const Page& page : _pages)
            page.button->Owner().Find("Star")->SetShown(GameStore::GetInt(DoneKey(page)));
    }

    void OpenPage(const Page& page)
    {
        _open = &page;
        UICanvas->Hide();
        _easel->Show();
        _paper->SetTexture(page.drawing);
    }

    void PickColor(Ref<Graphic> swatch)
    {
        _paper->PaintColor = swatch->Tint();
        brush->SetWorldPosition(swatch->Owner().WorldPosition());
    }

    void CountStroke()
    {
        ++drawcount;
        DoneBtn->SetUsable(true);
        AudioController::Current().PlayEffect(paintSfx);
    }

    /// `isDone` is true if the child closes the page with the green tick. Otherwise, the strokes on this page are meant
    /// to count for the next page, too.
    void ClosePaintBook(bool isDone)
    {
        const Page* page = _open;
        const bool earns = page && isDone && std::exchange(drawcount, 0) >= partscount;
        const bool isNew = earns && !GameStore::GetInt(DoneKey(*page));
        if (isNew) {
            GameStore::Set(DoneKey(*page), 1);
            Owner().GetAbove<PaintBook_Splash>()->UpdatePaintBookScore();
            AudioController::Current().PlayVictoryMsg();
        }
        ShowMenu();
        if (isNew)
            Burst("Confetti", page->button->Owner(), 2);
    }

    std::vector<Page> _pages;
    Needed<Object> UICanvas, _easel, brush, _help;
    Needed<flood_fill::PaintUI> _paper;
    Needed<Button> DoneBtn;
    Sound paintSfx;
    int partscount = 5, drawcount = 0;
    Maybe<const Page> _open;
    bool _helps = false;

    DESCRIBE(GameManager, Component, _pages, UICanvas, _easel, brush, _help, _paper, DoneBtn, paintSfx, partscount,
             PickColor, CountStroke, ClosePaintBook)
};

COMPONENT(PaintBook_Splash);
COMPONENT(GameManager);

}
