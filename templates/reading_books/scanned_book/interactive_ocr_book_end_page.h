#pragma once
#include "engine/core.h"

namespace engine {
class Button;
}
class ImageCache;
class RtlText;

namespace ocr_book {

/// Behind the last page: the child says that the book is read, and how it was. Not so after too short a time.
class InteractiveOCRbookEndPage final : public Component {
public:
    void Populate(bool wasLongEnough, int earlierRating, std::string_view pictureUrl);

    Event<> Completed;
    Event<int> Rated; // 1 or -1

private:
    void OnPressComplete();
    void OnPressFeedback(int status); // 1 like, 0 dislike
    void ShowRating(int rating);

    Ref<RtlText> _endPageMessage;
    Ref<Button> _completeButton, _likeButton, _dislikeButton, _returnButton;
    Ref<ImageCache> _endImage;
    Ref<Object> _bookCompleteStamp;

    DESCRIBE(InteractiveOCRbookEndPage, Component, _endPageMessage, _completeButton, _likeButton, _dislikeButton,
             _returnButton, _endImage, _bookCompleteStamp, OnPressComplete, OnPressFeedback)
};

}
