#pragma once
#include "engine/core.h"
#include <optional>

namespace jigsaw {

/// Belongs on the board's object: fetches its puzzle file on a web page, where files can't be read directly.
class WebPmFileLoader final : public Component {
public:
    Routine LoadFileToStream(std::string pmFilePath);
    std::optional<std::string> PMFileStream; // empty until it has arrived

private:
    DESCRIBE(WebPmFileLoader, Component)
};

}
