#include "content/inputs/template_downloadables.h"
#include "backend/services/metadata_service.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include <set>

void GetTemplateDownloadbles(std::string_view contentId, ContentType type, std::vector<std::string>& audios,
                             std::vector<std::string>& pictures)
{
    if (type != ContentType::ShapeEndLetter)
        return;
    const auto* input = PlayableInput<LetterShapesInput>(ContentMetadata(std::string(contentId), type, ""));
    if (!input)
        return;
    IMetadataService& words = Metadata();
    std::set<std::string> letters;
    for (const LetterShapeItem& item : input->_inputs) {
        const AudibleTextInfo word = words.GetAudible(item._questionText);
        audios.push_back(word._audioUrl);
        pictures.push_back(word._imageUrl);
        if (letters.insert(item._correctOptionKey).second)
            audios.push_back(words.GetAudible(item._correctOptionKey)._audioUrl);
    }
}
