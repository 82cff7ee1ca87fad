#include "activities/page/common/shell/text_to_arabic.h"
#include "core/arabic/arabic_display.h"
#include "engine/text/text.h"

COMPONENT(TextToArabic);

void TextToArabic::OnStart()
{
    Text* text = Get<Text>();
    if (!text)
        return;
    if (text->GetFont().ToText().empty())
        text->SetFont({{"fonts/title.ttf"}});
    const std::string written(text->Written());
    text->SetShaped(ArabicDisplay::RtlFix(written, text->GetFont()), written);
}
