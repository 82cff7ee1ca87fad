#include "templates/letters_words/compose_words/compose_card_options.h"

namespace compose_words {

COMPONENT(ComposeCardOptions);

void ComposeCardOptions::Show(std::string_view text) { Populate(text, _color); }

}
