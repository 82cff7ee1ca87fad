#pragma once
#include "engine/text/text.h"

/// Arabic text: set in reading order, shown joined, broken into lines and with every mark in its place. A text that
/// begins with "KEY_" is looked up in the dictionary.
class RtlText : public Text {
public:
    std::string GetText() const override; // as it is drawn: joined shapes from left to right, marks before their letter
    std::string_view Written() const override;
    std::vector<LetterPlace> LetterPlaces() override;
    Point NaturalSize(float width = 0) const override;

    /// Colours were once written into texts; this takes those signs out.
    static std::string TrimRichTags(std::string_view text);

    /// Set by the localization service.
    static std::string (*LookUp)(std::string_view key);
    static void LookUpAgain(); // another dictionary: all texts on show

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

/// The same for texts with English phrases, in which also numbers next to each other are read from the left.
class RtlTextEN final : public RtlText {
protected:
    bool KeepsPhrases() const override { return true; }
    DESCRIBE(RtlTextEN, RtlText)
};

/// To a child in Arabic, to an author in English. Either may name something in the other one.
class MessageText final : public RtlText {
protected:
    bool IsMessage() const override { return true; }
    DESCRIBE(MessageText, RtlText)
};
