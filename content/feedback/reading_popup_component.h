#pragma once
#include "engine/core.h"

class ReadingPopup;

/// Opens the text, picture or page that the child should read for an exercise. You needn't add this component to an
/// activity's data file: ActivityBase::ReadingComponent() adds it when necessary.
class ReadingPopupComponent final : public Component {
public:
    /// Opens the popup inside `container`. Does nothing if the id is empty, or if there is nothing to read under this
    /// id.
    void ShowReading(std::string_view readingId, Object& container);

private:
    bool Fill(std::string_view readingId);

    std::string _readingId; // the id of the text, picture or page in the popup
    bool _staticReading = false;
    Ref<ReadingPopup> _readingPopup;

    DESCRIBE(ReadingPopupComponent, Component)
};
