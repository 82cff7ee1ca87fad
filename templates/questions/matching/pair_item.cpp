#include "templates/questions/matching/pair_item.h"
#include "backend/services/metadata_service.h"
#include "core/pictures/image_cache.h"
#include "engine/text/text.h"

namespace matching {

COMPONENT(QAData);

PairItem ItemOf(const MatchingOptionsInput& input, int pair, int group)
{
    const auto& member = *std::next(input._matchingInputs[size_t(pair)].begin(), group);
    return {member._key, member._value == 0 ? KeyType::Text : KeyType::Image};
}

void QAData::Populate(const PairItem& item)
{
    _key = item._key;
    const AudibleTextInfo audible = Metadata().GetAudible(_key);
    _text->SetText(audible._letters);
    const bool isPicture = item._kind == KeyType::Image && !audible.GetImageUrl().empty();
    _text->SetShown(!isPicture);
    _image->SetShown(isPicture);
    if (isPicture)
        _image->LoadImage(audible.GetImageUrl());
}

}
