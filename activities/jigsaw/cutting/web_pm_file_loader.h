#pragma once
#include "engine/core.h"
#include <optional>

namespace jigsaw {

/// Beside the board: fetches its puzzle file where files can't be read directly.
class WebPmFileLoader final : public Component {
public:
    Routine LoadFileToStream(std::string pmFilePath);
    std::optional<std::string> PMFileStream; // none until it has come

private:
    DESCRIBE(WebPmFileLoader, Component)
};

}
