#include "content/activity/templates_common_data.h"
#include "content/activity/activity_option.h"
#include "content/activity/question_text.h"
#include "content/assets/activity_download_progress.h"
#include "core/pictures/image_cache.h"
#include "engine/scene/data.h"
#include <algorithm>

COMPONENT(TemplatesCommonData);

Object* TemplatesCommonData::Instantiate(std::string_view name, Object& parent) const
{
    const Object* packed = name.empty() ? nullptr : Packed(_commonPrefabsRoot + std::string(name));
    return packed ? &Copy(*packed, &parent) : nullptr;
}

template <class T>
static T* On(Object* made)
{
    return made ? made->Get<T>() : nullptr;
}

IHud* TemplatesCommonData::InstantiateHud(Object& parent, HudType hudType) const
{
    const auto header = std::ranges::find(_headers, hudType, &Header::type);
    return header == _headers.end() ? nullptr : On<IHud>(Instantiate(header->prefabName, parent));
}

ImageCache* TemplatesCommonData::InstantiateBackground(Object& parent, bool setAsFirstSibling) const
{
    Object* background = Instantiate(_backgroundPrefab, parent);
    if (background && setAsFirstSibling)
        background->MoveFirst();
    return background ? background->GetBelow<ImageCache>(Hidden::Too) : nullptr;
}

ActivityDownloadProgress* TemplatesCommonData::InstantiateProgressLoader(Object& parent) const
{
    return On<ActivityDownloadProgress>(Instantiate(_progressPrefabPath, parent));
}
Object* TemplatesCommonData::InstantiateActivityEndPopup(Object& parent) const
{
    return Instantiate(_activityEndPopupPath, parent);
}
QuestionText* TemplatesCommonData::InstantiateQuestion(Object& parent) const
{
    return On<QuestionText>(Instantiate(_questionTxtPrefab, parent));
}
IActivityOption* TemplatesCommonData::InstantiateImageOption(Object& parent) const
{
    return On<IActivityOption>(Instantiate(_imageOptionPrefab, parent));
}
IActivityOption* TemplatesCommonData::InstantiateTextOption(Object& parent) const
{
    return On<IActivityOption>(Instantiate(_textOptionPrefab, parent));
}

Clip TemplatesCommonData::GetChimeSFX() const { return _chimeSFXs.empty() ? Clip() : _chimeSFXs.front(); }
Clip TemplatesCommonData::GetDingSFX() const { return _dingSFXs.empty() ? Clip() : _dingSFXs.front(); }
