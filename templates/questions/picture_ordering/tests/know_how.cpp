#include "tests/walks/know_how.h"
#include "templates/questions/picture_ordering/picture_ordering_card.h"

using picture_ordering::PictureOrderingCard;

static const KnowHow Pictures(ContentType::PictureOrdering, [](const Attempt& attempt) {
    std::vector<const PictureOrderingCard*> cards;
    for (const PictureOrderingCard& card : All<PictureOrderingCard>())
        cards.push_back(&card);
    for (size_t place = 0; place < cards.size(); ++place) {
        const bool isWrong = attempt._manner == Attempt::Manner::AllWrong;
        const Object* picture = Reachable(cards[(place + isWrong) % cards.size()]->ImageKey);
        if (picture && !cards[place]->IsFilled()) {
            Stroke(*picture, cards[place]->DropTarget());
            break;
        }
    }
    return !cards.empty();
});
