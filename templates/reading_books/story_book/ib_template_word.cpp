#include "templates/reading_books/story_book/ib_template_word.h"
#include "backend/metadata/tools_data.h"
#include "core/arabic/tashkeel.h"
#include "engine/motion/tween.h"
#include "templates/reading_books/story_book/ib_template_paper.h"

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

/// Restores the word however the routine ends: the page may be turned meanwhile.
struct AtRest {
    Ref<Object> _word, _light;
    ~AtRest()
    {
        if (_light)
            _light->Destroy();
        if (!_word)
            return;
        Tween::StopAll(*_word);
        _word->SetScale(1);
    }
};

Routine IBTemplateWord::SwellAndShrink()
{
    constexpr float EachWay = 0.25f, Swollen = 1.5f;
    Object& light = Copy(*_highlight, &Owner());
    _light = &light;
    const AtRest afterwards{&Owner(), &light};
    // Behind all letters of the page, so that the words around stay readable.
    light.SetParent(&Owner().GetAbove<IBTemplatePaper>()->Lights(), Keep::World);
    light.Show();
    Owner().MoveLast(); // in front of its neighbours, and of the other lines
    Owner().Parent()->MoveLast();

    const float own = light.Scale()._x;
    Tween::ScaleTo(light, own * Swollen, EachWay);
    co_await Tween::ScaleTo(Owner(), Swollen, EachWay);
    Tween::ScaleTo(light, own, EachWay);
    co_await Tween::ScaleTo(Owner(), 1, EachWay);
}

/// Moves the light along, as the line may have moved the word.
void IBTemplateWord::OnLateFrame()
{
    if (_light)
        _light->SetWorldPosition(Owner().WorldPosition());
}

}
