#pragma once
#include "engine/text/text.h"

/// An Arabic text on screen. You set it in reading order, and it joins the letters, breaks the lines and puts every
/// mark in its place. A text that begins with "KEY_" is looked up in the dictionary.
class RtlText : public Text {
public:
    std::string GetText() const override; // as it is drawn: joined shapes from left to right, marks before their letter
    std::string_view Written() const override;
    std::vector<LetterPlace> LetterPlaces() override;
    Point NaturalSize(float width = 0) const override;

    /// Removes the colour tags that older texts contain.
    static std::string TrimRichTags(std::string_view text);

    /// Finds a text in the dictionary. Set by the localization service.
    static std::string (*LookUp)(std::string_view key);
    static void LookUpAgain(); // updates all texts after the dictionary has changed

protected:
    TextLayout MakeLayout() const override;
    virtual bool KeepsPhrases() const { return false; }
    virtual bool IsMessage() const { return false; }

private:
    struct Shown;
    Shown Arrange() const;
    std::vector<LetterPlace> JoinedPlaces();
    std::u16string ReadingOrder() const;
    mutable std::string _lookedUp;

    DESCRIBE(RtlText, Text)
};

/// Like RtlText, but several numbers in a row are drawn in English order: "1 2 3" doesn't become "3 2 1".
class RtlTextEN final : public RtlText {
protected:
    bool KeepsPhrases() const override { return true; }
    DESCRIBE(RtlTextEN, RtlText)
};

/// A message in Arabic to a child, or in English to an author. Either may contain names in the other language.
class MessageText final : public RtlText {
protected:
    bool IsMessage() const override { return true; }
    DESCRIBE(MessageText, RtlText)
};
