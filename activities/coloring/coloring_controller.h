#pragma once
#include "activities/coloring/paint_ui.h"

namespace flood_fill {

/// A drawing that the child paints, with a splash for each fill. It saves what the child has painted on each drawing,
/// and can put the picture into the device's gallery.
///
/// The name of a drawing must not end in a digit. Each fill is saved under the drawing's name and the fill's number:
/// "cat12" could mean fill 12 of "cat", or fill 2 of "cat1".
class ColoringController final : public PaintUI {
public:
    void SetTexture(Picture drawing) override;
    void PickColor(std::string_view HexColor) override;
    void SetBorder(Ref<Object> border);
    void RandomColoring(); // fills a random part with a random colour; this isn't saved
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
    Ref<Object> currentBorder; // the border around the button of the chosen colour
    /// What the child paints is saved in the app's settings. The names of these settings begin with this text, which
    /// contains the child's id and the drawing's name.
    std::string _keys;
    bool _isSaving = false;

    DESCRIBE(ColoringController, PaintUI, sphashMini, splats, splateSprites, currentBorder, SetBorder, RandomColoring,
             ResetProgress, SaveImage)
};

}
