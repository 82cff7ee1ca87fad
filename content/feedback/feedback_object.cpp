#include "content/feedback/feedback_object.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"

COMPONENT(FeedbackObject);

std::string FeedbackObject::Text() const { return std::string(_text->Written()); }
void FeedbackObject::SetText(std::string_view text) { _text->SetText(text); }
std::string FeedbackObject::FeedbackText() const { return std::string(_feedbackTxt->Written()); }
void FeedbackObject::SetFeedbackText(std::string_view text) { _feedbackTxt->SetText(text); }
Texture FeedbackObject::Sprite() const { return _image->Shown(); }
void FeedbackObject::SetSprite(const Texture& picture) { _image->SetTexture(picture); }
