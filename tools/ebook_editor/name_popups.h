#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "tools/ebook_editor/ib_enumerations.h"

namespace engine {
class InputField;
class Shape;
}

namespace ebook_editor {

/// Base of the popups that ask for the name of a file in the school's storage. While such a popup is open, the editor's
/// shortcut keys don't work.
class NamePopup : public Component {
public:
    void OnPressClose() { Destroy(); }
    std::string Typed() const;

protected:
    static Object& OpenPacked(std::string_view name, const Object& partOfEditor);
    void Offer(std::string_view name); // fills in the present name, for the author to change

    void OnEnable() override;
    void OnDisable() override;

    Needed<InputField> _nameField;

    DESCRIBE(NamePopup, Component, _nameField, OnPressClose)
};

class CollectImageData final : public NamePopup {
public:
    static CollectImageData& Open(const Object& partOfEditor);
    void Populate(Function<void(std::string)> apply, std::string_view name);
    void OnPressApply();

private:
    Function<void(std::string)> _onPressApply;

    DESCRIBE(CollectImageData, NamePopup, OnPressApply)
};

class CollectAudioData final : public NamePopup {
public:
    static CollectAudioData& Open(const Object& partOfEditor);
    void Populate(Function<void(std::string, AUDIO_MODE)> apply, std::string_view name, AUDIO_MODE mode);
    void OnPressMode(AUDIO_MODE mode);
    /// Returns the typed file name, and adds ".wav" if that is missing. Returns an empty text if nothing was typed, or
    /// if the name contains ".mp3": the author must name the WAV file. Children later get the MP3 file of the same
    /// name.
    std::string Clip() const;
    void OnPressApply();

private:
    Needed<Shape> _audioByWord, _audioByLine;
    AUDIO_MODE _modeSelected{};
    Function<void(std::string, AUDIO_MODE)> _onPressApply;

    DESCRIBE(CollectAudioData, NamePopup, _audioByWord, _audioByLine, OnPressMode, OnPressApply)
};

}
