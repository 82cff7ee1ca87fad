#include "games/adventure/story/text_typer.h"
#include "engine/text/utf16.h"

namespace adventure {

COMPONENT(TextTyper);

void TextTyper::OnStart()
{
    if (!_typing)
        Reset(_textComp.empty() ? std::string(Get<Text>()->Written()) : _textComp);
}

void TextTyper::Reset(std::string_view message)
{
    Stop(_typing);
    Get<Text>()->SetText(message); // if the message is a translation key, the Text now holds the translation
    _typing = Start(Type(Utf16(Get<Text>()->Written())));
}

Routine TextTyper::Type(std::u16string letters)
{
    for (size_t count = 0; count <= letters.size(); ++count) {
        Get<Text>()->SetText(Utf8(letters.substr(0, count)));
        co_await Seconds(_letterPause);
    }
}

}
