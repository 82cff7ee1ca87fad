#pragma once
#include "engine/core.h"

/// How each kind of content shows on a path.
class ContentKinds final : public Component {
public:
    struct Kind {
        Picture _icon;
        std::string _name;
        DESCRIBE_RECORD(Kind, _icon, _name)
    };
    Kind _activity; // whatever is none of the others
    Kind _assessment, _ene, _game, _interactiveBook, _video;

    DESCRIBE(ContentKinds, Component, _activity, _assessment, _ene, _game, _interactiveBook, _video)
};
