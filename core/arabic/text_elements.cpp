#include "text_elements.h"
#include "arabic_fixer.h"
#include "engine/core.h"
#include "engine/ui/button.h"

COMPONENT(ArabicTextElement);
COMPONENT(TextColorAdjust);
COMPONENT(SetTextBasedWidth);

bool (*ArabicTextElement::IsEnglish)() = nullptr;

std::string ArabicTextElement::GetText() const
{
    if (IsEnglish && IsEnglish())
        return _text;
    std::u16string text = Utf16(_text);
    for (size_t at = text.find(u'('); at != text.npos; at = text.find(u'(', at + 1))
        text.insert(at + 1, 1, u' ');
    return Utf8(ArabicFixer::FixPlain(text, false));
}

void TextColorAdjust::OnCreate()
{
    if (!_btn)
        return;
    After(1, [this] {
        if (Text* text = Get<Text>(); text && _btn)
            text->SetTint(_btn->IsUsable() ? _enabledColor : _disabledColor);
    });
}

void SetTextBasedWidth::OnCreate()
{
    if (!_rectTransform)
        _rectTransform = &Owner();
    _size = _rectTransform->Size();
}

void SetTextBasedWidth::OnFrame()
{
    if (_textToLook && _rectTransform)
        _rectTransform->SetSize({_textToLook->NaturalSize()._x, _size._y});
}
