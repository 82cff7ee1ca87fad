#include "templates/letters_words/dash/input_text_copier.h"
#include "engine/text/text.h"

namespace dash {

COMPONENT(InputTextCopier);

void InputTextCopier::OnStart()
{
    if (_copyFrom)
        _copyFrom->_changed.Add(this, [this](std::string_view) { SetAgain(); });
}

void InputTextCopier::SetAgain()
{
    if (!_copyFrom)
        return;
    Get<Text>()->SetText(_copyFrom->Value());
    if (_textUpdateListener)
        _textUpdateListener(_copyFrom->Value());
}

}
