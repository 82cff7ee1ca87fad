#include "templates/letters_words/glyphs/char_list_handler.h"
#include "content/themes/theme_color_target.h"
#include "core/arabic/rtl_text.h"
#include "core/arabic/tashkeel.h"
#include "core/extensions/collections.h"
#include "templates/letters_words/glyphs/char_list_selection.h"

COMPONENT(CharListReflector);
COMPONENT(CharListHandler);

RtlText& CharListReflector::Text() const { return *Get<RtlText>(); }

void CharListReflector::ReflectText(const RtlText& source, std::string_view glyph)
{
    _visibleColor = source.Tint();
    _visibleColor._a = 1;
    Text().SetFont(source.GetFont());
    Text().SetSize(source.Size());
    Text().SetTint(_visibleColor);
    Text().SetText(glyph);
}

void CharListReflector::ShowCharacter(bool visible) { Text().SetTint(visible ? _visibleColor : _hiddenColor); }

void CharListReflector::ShowOverlay(bool shown)
{
    if (_selectionOverlay)
        _selectionOverlay->SetShown(shown);
}

// ---- the word ----

Maybe<CharListSelectionBehaviour> CharListHandler::GetSelectionBehaviour() const
{
    return Get<CharListSelectionBehaviour>();
}

void CharListHandler::UpdateText(std::string_view text, bool alignGeometry)
{
    for (const Ref<CharListReflector>& glyph : charListReflectors)
        glyph->Destroy();
    charListReflectors.clear();
    _text->SetText(text);
    _charIndexList = ToRtlSubstrings(*_text);
    SpawnCharList(alignGeometry);
}

void CharListHandler::SpawnCharList(bool alignGeometry)
{
    Shuffle(colorsList);
    for (const std::u16string& drawn : _charIndexList) {
        const size_t index = charListReflectors.size();
        auto glyph = Copy(_prefab->Owner(), &Owner()).Get<CharListReflector>();
        if (auto theme = glyph->Get<ThemeColorTarget>())
            theme->AddIndexToObjectId(int(index) + 1);
        if (!colorsList.empty())
            _text->SetTint(InTurn(colorsList, index));
        // As drawn, marks come before their letter; in a text they come after it.
        glyph->ReflectText(*_text, Utf8(std::u16string(drawn.rbegin(), drawn.rend())));
        glyph->Text().SetByGlyphs(alignGeometry);
        glyph->Show();
        charListReflectors.push_back(glyph);
    }
}
