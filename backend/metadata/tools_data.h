#pragma once
#include "core/vocabulary/serializable_vector2.h"
#include "engine/storage/one_of.h"
#include "engine/storage/text_map.h"
#include <optional>

// Content makers create these records with the authoring tools. The file "ProductionToolsData" stores them by id. The
// app reads them to show pages and interactive books.

enum class ToolType : int32_t { StaticPageDesign, InteractiveBookDesign, StaticDocumentDesign };
DESCRIBE_ENUM(ToolType, StaticPageDesign, InteractiveBookDesign, StaticDocumentDesign)

/// Base of the records that are stored by id. Use dynamic_cast to find out which kind a record is.
struct ToolsBaseData {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.ToolsBaseData";
    virtual ~ToolsBaseData() = default;
    std::string id;
    ToolType toolType{};
    DESCRIBE_RECORD(ToolsBaseData, id, toolType)
};

// ---- interactive books ----

struct SimpleVector3 {
    float x = 0, y = 0, z = 0;
    DESCRIBE_RECORD(SimpleVector3, x, y, z)
};

/// Marks a moment in the recording of a text line. There is a marker for the start of the line, one for each word, and
/// one for the end. Each word is highlighted at the time of its marker.
struct IEbookTimeLine {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.IEbookTimeLine";
    SimpleVector3 _position; // only for the editor
    float _timeInSeconds = 0;
    DESCRIBE_RECORD(IEbookTimeLine, _position, _timeInSeconds)
};

struct LineAttributes {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.LineAttributes";
    SimpleVector3 _position, _sizeDelta, _anchorMin, _anchorMax, _pivotPoint, _rotation, _scale;
    std::string _text;
    std::string _color; // such as "#62C3EE"
    std::string _highlightColor;
    int32_t _alignment = 0;                 // 0: left, 1: centre, 2: right
    std::optional<std::string> _fontStyles; // "b" for bold, "i" for italic, "u" for underlined
    int32_t _fontSize = 0;                  // the largest size; text that doesn't fit is smaller
    DESCRIBE_RECORD(LineAttributes, _position, _sizeDelta, _anchorMin, _anchorMax, _pivotPoint, _rotation, _scale,
                    _text, _color, _highlightColor, _alignment, _fontStyles, _fontSize)
};

struct IEbookLineData {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.IEbookLineData";
    LineAttributes _lineAttributes;
    std::string _audioFile;                // file name, without its ending
    std::vector<IEbookTimeLine> _timeLine; // if empty, the highlight moves evenly along the line
    DESCRIBE_RECORD(IEbookLineData, _lineAttributes, _audioFile, _timeLine)
};

/// An icon on a page of a book. A tap on the icon opens another content item.
struct ContentDetails {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.ContentDetails";
    int32_t _position = 0; // 0: no icon; 1 to 3: on the left, from the top; 4 to 6: on the right
    std::string _text;
    std::string _contentID;
    DESCRIBE_RECORD(ContentDetails, _position, _text, _contentID)
};

struct IEbookPaper {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.IEbookPaper";
    std::string _image;
    std::vector<IEbookLineData> _lineData;
    ContentDetails _contentDetails;
    DESCRIBE_RECORD(IEbookPaper, _image, _lineData, _contentDetails)
};

struct InteractiveEbooksEditorData final : ToolsBaseData {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.InteractiveEbooksEditorData";
    int32_t _screenWidth = 0, _screenHeight = 0; // size of a page in the editor when the book was saved
    std::vector<IEbookPaper> _ebookPages;
    DESCRIBE_RECORD(InteractiveEbooksEditorData, _screenWidth, _screenHeight, _ebookPages)
};

// ---- pages and documents ----

enum class StaticElementType : int32_t { TEXT, IMAGE, TABLE, PopupIcon };
DESCRIBE_ENUM(StaticElementType, TEXT, IMAGE, TABLE, PopupIcon)
enum class HorizontalTextAlignment : int32_t { RIGHT, CENTER, LEFT };
DESCRIBE_ENUM(HorizontalTextAlignment, RIGHT, CENTER, LEFT)
enum class VerticalTextAlignment : int32_t { TOP, CENTER, BOTTOM };
DESCRIBE_ENUM(VerticalTextAlignment, TOP, CENTER, BOTTOM)

struct BaseElementData {
    virtual ~BaseElementData() = default;
    virtual std::string AssociatedAudioUrl() const { return {}; } // empty if the element has no sound
    virtual std::string AssociatedImageUrl() const { return {}; }
    StaticElementType elementType{};
    int32_t siblingIndex = 0;                  // the order in which elements are drawn: 0 is behind all others
    SerializableVector2 position;              // only for the editor
    SerializableVector2 minAncors, maxAnchors; // two opposite corners, as fractions of the page
    DESCRIBE_RECORD(BaseElementData, elementType, siblingIndex, position, minAncors, maxAnchors)

protected:
    explicit BaseElementData(StaticElementType type = {}) : elementType(type) {}
};

struct TextElementData final : BaseElementData {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.TextElementData";

    /// Changes the look of a part of the text. Members that are -1 or unset change nothing.
    ///
    /// `startIndex` is the number of the part's first letter, and `endIndex` is the number of its last letter. The
    /// letters of each Arabic word are numbered backwards. For example, if a text begins with a word of three letters,
    /// these letters have the numbers 2, 1 and 0. The space after the word has the number 3. Stored pages rely on these
    /// numbers.
    struct TextRange {
        static constexpr std::string_view JsonType = "ProductionTools.MetaData.TextElementData+TextRange";
        int32_t startIndex = 0, endIndex = 0; // both inclusive
        std::optional<std::string> hexColor;
        int32_t fontSize = -1, fontStyle = -1, underline = -1, strickthrough = -1;
        DESCRIBE_RECORD(TextRange, startIndex, endIndex, hexColor, fontSize, fontStyle, underline, strickthrough)
    };

    std::string text;
    std::string audioName;
    std::vector<TextRange> txtRanges; // where ranges overlap, the later one counts
    HorizontalTextAlignment horizontalTextAlignment{};
    VerticalTextAlignment verticalTextAlignment{};
    TextElementData() : BaseElementData(StaticElementType::TEXT) {}
    std::string AudioUrl() const;
    std::string AssociatedAudioUrl() const override { return AudioUrl(); }
    DESCRIBE_RECORD(TextElementData, text, audioName, txtRanges, horizontalTextAlignment, verticalTextAlignment)
};

struct ImageElementData final : BaseElementData {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.ImageElementData";
    std::string hexColor = "#FFFFFF";
    std::string imageName;
    std::string audioName; // played when the picture is tapped
    bool playAnimation = false;
    bool preserveAspect = false;
    ImageElementData() : BaseElementData(StaticElementType::IMAGE) {}
    std::string AudioUrl() const;
    std::string ImageUrl() const;
    std::string AssociatedAudioUrl() const override { return AudioUrl(); }
    std::string AssociatedImageUrl() const override { return ImageUrl(); }
    DESCRIBE_RECORD(ImageElementData, hexColor, imageName, audioName, playAnimation, preserveAspect)
};

struct TableElementData final : BaseElementData {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.TableElementData";
    std::optional<std::string> hexColor;
    int32_t rows = 2, columns = 2;
    float bordersThickness = 0.5f;
    TableElementData() : BaseElementData(StaticElementType::TABLE) {}
    DESCRIBE_RECORD(TableElementData, hexColor, rows, columns, bordersThickness)
};

struct PopupElementData final : BaseElementData {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.PopupElementData";
    std::string text = "رَكِّبُ";
    std::string contentId;
    bool preserveAspect = true;
    HorizontalTextAlignment horizontalAlignment = HorizontalTextAlignment::LEFT;
    PopupElementData() : BaseElementData(StaticElementType::PopupIcon) {}
    DESCRIBE_RECORD(PopupElementData, text, contentId, preserveAspect, horizontalAlignment)
};

struct StaticPageData final : ToolsBaseData {
    static constexpr std::string_view JsonType = "ProductionTools.MetaData.StaticPageData";
    using Element =
        engine::OneOf<BaseElementData, TextElementData, ImageElementData, TableElementData, PopupElementData>;
    float pageLengthInInches = 3; // 3 inches fill one screen
    /// In the order in which they were made. Each Element keeps its BaseElementData on the heap. Pointers to this data
    /// therefore stay valid when other elements are added or removed.
    std::vector<Element> pageElements;

    static Element CreateElementData(StaticElementType type); // for an unknown type, makes a PopupElementData
    BaseElementData& AddElement(Element element) { return *pageElements.emplace_back(std::move(element)); }
    Element RemoveElement(const BaseElementData* element); // returns the removed element, or an empty one

    DESCRIBE_RECORD(StaticPageData, pageLengthInInches, pageElements)
};

using ToolsRecord = engine::OneOf<ToolsBaseData, ToolsBaseData, StaticPageData, InteractiveEbooksEditorData>;

/// The versions of the files that a stored record uses, by file name, such as "ImagesLibrary/moon.png". When a file has
/// a new version, the app downloads the file again. The authoring tools add `_fileVersions` to the JSON of each record
/// when they publish the record.
struct FilesOfRecord {
    engine::TextMap<std::string> _fileVersions;
    DESCRIBE_RECORD(FilesOfRecord, _fileVersions)
};
