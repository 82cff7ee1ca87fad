#pragma once
#include "core/vocabulary/content_type.h"
#include "engine/core.h"

/// The icon and the name that each kind of content has on a path.
class ContentKinds final : public Component {
public:
    struct Kind {
        Picture _icon;
        std::string _name;
        DESCRIBE_RECORD(Kind, _icon, _name)
    };
    Kind _activity; // for content that is of no other kind
    Kind _assessment, _ene, _game, _interactiveBook, _video;

    /// An icon that shows what children do in some types of activities, such as writing. All other activities have the
    /// icon of `_activity`.
    struct Doing {
        Picture _icon;
        std::vector<ContentType> _types;
        DESCRIBE_RECORD(Doing, _icon, _types)
    };
    std::vector<Doing> _doings;
    Picture IconOf(const Kind& kind, ContentType type) const;

    DESCRIBE(ContentKinds, Component, _activity, _assessment, _ene, _game, _interactiveBook, _video, _doings)
};
