#pragma once
#include "engine/core.h"

class ReadingPopup;

/// Opens the text, picture or page that the child should read for an exercise. An activity adds this component to its
/// object when it first needs it.
class ReadingPopupComponent final : public Component {
public:
    /// Shows the popup inside the container. Does nothing for an empty id, or one without anything to read.
    void ShowReading(std::string_view readingId, Object& container);

private:
    bool Fill(std::string_view readingId);

    std::string _readingId; // what the popup shows
    bool _staticReading = false;
    Ref<ReadingPopup> _readingPopup;

    DESCRIBE(ReadingPopupComponent, Component)
};
