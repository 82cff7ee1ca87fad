#pragma once
#include "content/activity/hud.h"
#include "engine/sound/clip.h"

class ActivityDownloadProgress;
class IActivityOption;
class ImageCache;
class QuestionText;

/// Objects, sounds and pauses that many templates share. It is a data asset (a record in JSON). There are two: one for
/// the lesson templates and one for the word games.
class TemplatesCommonData final : public Component {
public:
    struct Header {
        HudType type{};
        std::string prefabName;
        DESCRIBE_RECORD(Header, type, prefabName)
    };

    // Each of these functions creates an object as a child object of `parent`. The private members below contain the
    // names of the packed objects. If a name is missing there, the function returns null.
    IHud* InstantiateHud(Object& parent, HudType hudType) const;
    ImageCache* InstantiateBackground(Object& parent, bool setAsFirstSibling) const;
    ActivityDownloadProgress* InstantiateProgressLoader(Object& parent) const;
    Object* InstantiateActivityEndPopup(Object& parent) const;
    QuestionText* InstantiateQuestion(Object& parent) const;
    IActivityOption* InstantiateImageOption(Object& parent) const;
    IActivityOption* InstantiateTextOption(Object& parent) const;

    Clip GetChimeSFX() const; // for right answers
    Clip GetDingSFX() const;  // for wrong answers

    float _transitionDelay = 2;       // seconds between pages
    float _activityPopupDelay = 2.5f; // seconds for which the praise at the end stays
    Clip _tryAgainAudio;
    Clip _welldonAudio;
    Clip _wrong;
    Clip _tracingSFX;

private:
    Object* Instantiate(std::string_view name, Object& parent) const;

    std::string _commonPrefabsRoot = "Prefabs/TemplatesCommon/";
    std::vector<Header> _headers;
    std::string _backgroundPrefab;
    std::string _questionTxtPrefab;
    std::string _imageOptionPrefab;
    std::string _textOptionPrefab;
    std::string _activityEndPopupPath;
    std::string _progressPrefabPath;
    std::vector<Clip> _chimeSFXs;
    std::vector<Clip> _dingSFXs;

    DESCRIBE(TemplatesCommonData, Component, _commonPrefabsRoot, _headers, _backgroundPrefab, _questionTxtPrefab,
             _imageOptionPrefab, _textOptionPrefab, _activityEndPopupPath, _progressPrefabPath, _transitionDelay,
             _activityPopupDelay, _tryAgainAudio, _welldonAudio, _wrong, _tracingSFX, _chimeSFXs, _dingSFXs)
};
