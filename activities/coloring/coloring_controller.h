#pragma once
#include "activities/coloring/paint_ui.h"

namespace flood_fill {

/// A paint surface that answers each fill with a splash, saves what the child has painted on each drawing, and can put
/// the picture into the device's gallery. The settings keys under which it saves are made of the drawing's name and a
/// number, so no name may end in a digit.
class ColoringController final : public PaintUI {
public:
    void SetTexture(Picture drawing) override;
    void PickColor(std::string_view HexColor) override;
    void SetBorder(Ref<Object> border);
    void RandomColoring(); // these colours aren't saved
    void ResetProgress();
    void SaveImage();

private:
    void OnPainted(Point pixel, Point screen) override;
    void SaveProgress(Point pixel) const;
    std::vector<Fill> RetrieveLastColors() const override;
    void ShowEffects(Point screen);
    Object& Splash(const Object& kind, Point screen) const;
    void ImageSaved(std::string_view path, int number);

    Ref<Object> sphashMini, splats;
    std::vector<Picture> splateSprites;
    Ref<Object> currentBorder; // of the chosen colour's button
    std::string _keys;         // this child's settings keys for this drawing begin with this
    bool _isSaving = false;

    DESCRIBE(ColoringController, PaintUI, sphashMini, splats, splateSprites, currentBorder, SetBorder, RandomColoring,
             ResetProgress, SaveImage)
};

}
