#include "templates/letters_words/glyphs/char_list_selection.h"
#include "engine/ui/groups.h"
#include "templates/letters_words/glyphs/char_list_handler.h"
#include "templates/letters_words/glyphs/template_mode_provider.h"
#include <algorithm>

COMPONENT(CharListDisappearBehaviour);
COMPONENT(CharListVisibleBehaviour);
COMPONENT(CharListHighlightBehaviour);

CharListSelectionBehaviour::Glyphs CharListSelectionBehaviour::ShowingGlyphs() const
{
    Glyphs glyphs;
    for (const Ref<CharListReflector>& glyph : Get<CharListHandler>()->charListReflectors)
        if (glyph->Owner().IsOn())
            glyphs.push_back(glyph.Get());
    return glyphs;
}

CharListSelectionBehaviour::Glyphs CharListSelectionBehaviour::Within(const Glyphs& glyphs, IntPair range)
{
    const int end = std::clamp(range._val1, 0, int(glyphs.size()));
    return {glyphs.begin() + std::clamp(range._val0, 0, end), glyphs.begin() + end};
}

void CharListSelectionBehaviour::ShowSelectionOverlay() const
{
    const Glyphs glyphs = ShowingGlyphs();
    for (CharListReflector* glyph : glyphs)
        glyph->ShowOverlay(false);
    for (const IntPair range : _indexPair)
        for (CharListReflector* glyph : Within(glyphs, range))
            glyph->ShowOverlay(true);
}

void CharListSelectionBehaviour::AddOverlay(const Object& overlay, const Glyphs& glyphs, Side side)
{
    if (glyphs.empty())
        return;
    LayoutGroup::LayOutNow(Owner());
    const Object &first = glyphs.front()->Owner(), &last = glyphs.back()->Owner();
    const float left = first.Position()._x + first.LocalRect()._x;
    const float width = last.Position()._x + last.LocalRect()._x + last.Size()._x - left;

    Object& made = Copy(overlay, &Owner());
    made.SetIndex(side == Side::Over ? last.Index() + 1 : first.Index());
    made.SetSize({width, overlay.Size()._y});
    made.SetPosition({left + width * made.Pivot()._x, 0});
    made.Show();
    _runtimeOverlays.push_back(&made);
}

void CharListSelectionBehaviour::RemoveOverlays()
{
    for (const Ref<Object>& overlay : _runtimeOverlays)
        overlay->Destroy();
    _runtimeOverlays.clear();
}

// ---- the three kinds of selection ----

void CharListDisappearBehaviour::PerformBehavior(std::vector<IntPair> ranges)
{
    CharListSelectionBehaviour::PerformBehavior(std::move(ranges));
    RemoveOverlays();
    if (TemplateModeProvider::Mode() == TemplateMode::Create)
        return ShowSelectionOverlay();
    const Glyphs glyphs = ShowingGlyphs();
    for (CharListReflector* glyph : glyphs)
        glyph->ShowCharacter(true);
    for (const IntPair range : _indexPair) {
        const Glyphs hidden = Within(glyphs, range);
        for (CharListReflector* glyph : hidden)
            glyph->ShowCharacter(false);
        AddOverlay(*_overlay, hidden, Side::Over);
    }
}

void CharListVisibleBehaviour::PerformBehavior(std::vector<IntPair> ranges)
{
    CharListSelectionBehaviour::PerformBehavior(std::move(ranges));
    if (TemplateModeProvider::Mode() == TemplateMode::Create)
        return ShowSelectionOverlay();
    const Glyphs glyphs = ShowingGlyphs();
    for (CharListReflector* glyph : glyphs)
        glyph->Hide();
    for (const IntPair range : _indexPair)
        for (CharListReflector* glyph : Within(glyphs, range)) {
            glyph->Show();
            glyph->ShowCharacter(true);
        }
}

void CharListHighlightBehaviour::PerformBehavior(std::vector<IntPair> ranges)
{
    CharListSelectionBehaviour::PerformBehavior(std::move(ranges));
    RemoveOverlays();
    for (const IntPair range : _indexPair) {
        const Glyphs lit = Within(ShowingGlyphs(), range);
        for (CharListReflector* glyph : lit)
            glyph->ShowCharacter(true);
        AddOverlay(*_overlay, lit, Side::Behind);
    }
}
