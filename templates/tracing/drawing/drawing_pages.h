#pragma once
#include "content/play/endless.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "templates/tracing/toolkit/finger_activity.h"

namespace tracing {

/// Base of the pages on which the child colours with pencils and saves the picture in the end. The pencils stand in a
/// row. The chosen pencil is a little higher than the others.
class PencilPage : public FingerActivity {
public:
    void SetColor(int colorIndex);
    void SaveScreenshotToGallery();
    void ScreenshotSaved(std::string_view path);

protected:
    struct Manner {
        std::string_view _pictureName;
        float _lowered, _raised; // y positions of the pencils that aren't chosen, and of the chosen one
    };
    explicit PencilPage(Manner manner) : _manner(manner) {}
    void LeadToSaving() const; // from now on, a child who hesitates is told to tap the save button

    Colour _currentColor{1, 1, 1, 1};

private:
    std::vector<Ref<Object>> _pencils;
    std::vector<Colour> _pencilColors;
    Clip _selectSfx;

    Manner _manner;
    Ref<Object> _currentPencil;

    DESCRIBE(PencilPage, FingerActivity, _pencils, _pencilColors, _selectSfx, SetColor, SaveScreenshotToGallery)
};

/// An empty sheet to draw on. The white pencil is the eraser.
class FreeDraw_Manager final : public PencilPage {
public:
    FreeDraw_Manager() : PencilPage({"FreeDraw", -506, -459}) {}
    void Reset() { EraseTraced(); }

private:
    void OnStart() override;
    void Press(Object& area, Point screen) override;
    void Move(Object& area, Point screen) override;
    void Release(Object*) override { currentLineRender = nullptr; }

    Needed<Object> _eraserTemplate;
    Clip _bgm;

    DESCRIBE(FreeDraw_Manager, PencilPage, _eraserTemplate, _bgm, Reset)
};

/// Shows the letters of a name. A tap on a letter fills it with the colour of the chosen pencil.
class ColorYourName_Manager final : public PencilPage {
public:
    ColorYourName_Manager() : PencilPage({"ColorMyName", -480, -410}) {}
    void ApplyColor(Ref<Object> selectedLetter);
    void PrintWorksheet(std::string_view WorkSheetUrl);

private:
    // The letters are buttons: nothing is drawn here.
    bool HasStrokes() const override { return false; }
    void Press(Object&, Point) override {}
    void Move(Object&, Point) override {}
    void Release(Object*) override {}

    std::vector<Ref<Object>> _letters;
    Clip _applySfx;

    DESCRIBE(ColorYourName_Manager, PencilPage, _letters, _applySfx, ApplyColor, PrintWorksheet)
};

/// A sheet to draw on. Lifting the finger doesn't end the line: the next press continues it. The line ends when the
/// finger slides off the sheet, or when the child chooses another colour. Only the Back button ends the activity.
class path_template final : public FingerActivity, public ContentPlayer::Endless {
public:
    void SetColor(int colorIndex);
    void Reset() { EraseTraced(); }

private:
    void Press(Object& area, Point screen) override;
    void Move(Object& area, Point screen) override;
    void Release(Object*) override {}

    Needed<Object> _eraserTemplate;
    Colour _currentColor{1, 1, 1, 1};

    DESCRIBE(path_template, FingerActivity, _eraserTemplate, SetColor, Reset)
};

}
