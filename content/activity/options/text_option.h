#pragma once
#include "content/activity/options/base_option.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

/// An answer that shows the text of a word. OptionKey names the word.
class TextOption : public BaseOption {
public:
    void Populate(std::string_view txt);
    void PopulateFromKey(std::string_view key) override;
    void PlayCorrectState() override;
    void PlayWrongState() override;
    void PlayNormalState() override;

    Needed<engine::Text> _txt;

    DESCRIBE(TextOption, BaseOption, _txt)
};
