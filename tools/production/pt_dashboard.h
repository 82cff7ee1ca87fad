#pragma once
#include "shell/screens/screen_base.h"

// A dashboard for books. So far only the navigation between its screens exists.

class PTDashboard final : public Component {
public:
    void OnClickAddEditBook();

private:
    void OnCreate() override;

    Ref<Object> _uiManager;

    DESCRIBE(PTDashboard, Component, _uiManager, OnClickAddEditBook)
};

class PTAddEditBook final : public ScreenBase {
public:
    void OnClickPDF();

    DESCRIBE(PTAddEditBook, ScreenBase, OnClickPDF)
};

namespace engine {
class InputField;
class Toggle;
}

class PTAddPopup final : public ScreenBase {
public:
    enum class BookSelectionOrientation { Portrait, Landscape };

private:
    Ref<InputField> _contentId, _popupText;

    DESCRIBE(PTAddPopup, ScreenBase, _contentId, _popupText)
};

class PTLandscapeOrPortrait final : public ScreenBase {
public:
    enum class BookSelectionOrientation { Portrait, Landscape };

private:
    Ref<InputField> _fileName;
    Ref<Toggle> _portrait;

    DESCRIBE(PTLandscapeOrPortrait, ScreenBase, _fileName, _portrait)
};
