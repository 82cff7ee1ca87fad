#include "templates/reading_books/story_book/ib_template_word.h"
#include "backend/metadata/tools_data.h"
#include "core/arabic/tashkeel.h"
#include "engine/motion/tween.h"

namespace story_book {

COMPONENT(IBTemplateCharacter);
COMPONENT(IBTemplateWord);

// ---- a letter ----

void IBTemplateCharacter::Populate(size_t from, size_t count, Colour colour, Colour highlightColour)
{
    _from = from;
    _count = count;
    _colour = colour;
    _highlightColour = highlightColour;
    SetTint(colour);
    Changed();
}

void IBTemplateCharacter::SetEnableStatus(bool isLit)
{
    _isLit = isLit;
    SetTint(isLit ? _highlightColour : _colour);
}

TextLayout IBTemplateCharacter::MakeLayout() const
{
    TextLayout layout = RtlText::MakeLayout();
    std::erase_if(layout._quads,
                  [this](const TextQuad& quad) { return quad._at < _from || quad._at >= _from + _count; });
    return layout;
}

// ---- a word ----

static bool HasStyle(const LineAttributes& look, char style)
{
    return look._fontStyles && look._fontStyles->find(style) != std::string::npos;
}

static Colour ColourOf(std::string_view text)
{
    Colour colour;
    return colour.FromText(text) ? colour : Colour{0, 0, 0, 0};
}

void SetFontOf(Text& text, const LineAttributes& look, float fontSize)
{
    text.SetSize(fontSize);
    text.SetBold(HasStyle(look, 'b'));
    text.SetItalic(HasStyle(look, 'i'));
}

void IBTemplateWord::Populate(std::string_view word, const LineAttributes& look, float fontSize)
{
    SetFontOf(*_textComponent, look, fontSize);
    _textComponent->SetText(word);
    Owner().SetSize({_textComponent->NaturalSize()._x, fontSize});

    const Colour colour = ColourOf(look._color), highlightColour = ColourOf(look._highlightColor);
    size_t from = 0;
    for (const std::u16string& group : ToRtlSubstrings(*_textComponent)) {
        Object& letter = Copy(_textComponent->Owner(), &Owner());
        letter.Show();
        _childTextComponents.emplace_back(letter.Get<IBTemplateCharacter>())
            ->Populate(from, group.size(), colour, highlightColour);
        from += group.size();
    }
    _underline->SetTint(colour);
    _underline->SetShown(HasStyle(look, 'u'));
}

void IBTemplateWord::Pop()
{
    Stop(_popping);
    _popping = Start(SwellAndShrink());
}

Routine IBTemplateWord::SwellAndShrink()
{
    constexpr float EachWay = 0.25f;
    Owner().MoveLast(); // in front of its neighbours, and of the other lines
    Owner().Parent()->MoveLast();
    _highlight->Show();
    co_await Tween::ScaleTo(Owner(), 1.5f, EachWay);
    co_await Tween::ScaleTo(Owner(), 1, EachWay);
    _highlight->Hide();
}

}
