#pragma once
#include "engine/core.h"
#include <optional>

namespace jigsaw {

/// Fetches the puzzle file if the app runs as a web page, because a web page can't read files directly. Put this
/// component on the board's object.
class WebPmFileLoader final : public Component {
public:
    Routine LoadFileToStream(std::string pmFilePath);
    std::optional<std::string> PMFileStream; // the file's contents; empty until it has been fetched

private:
    DESCRIBE(WebPmFileLoader, Component)
};

}
