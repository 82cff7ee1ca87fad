#include "tests/walks/know_how.h"
#include "templates/questions/picture_ordering/picture_ordering_card.h"

using picture_ordering::PictureOrderingCard;

/// Returns the picture that belongs on this card, or null if the picture already lies on a card. Even on a wrong card,
/// a picture can't be moved until all cards are full.
static const Object* Loose(const PictureOrderingCard& of)
{
    const Object* picture = Reachable(of.ImageKey);
    return picture && !picture->GetAbove<PictureOrderingCard>() ? picture : nullptr;
}

static const KnowHow Pictures(ContentType::PictureOrdering, [](const Attempt& attempt) {
    std::vector<const PictureOrderingCard*> cards;
    for (const PictureOrderingCard& card : All<PictureOrderingCard>())
        cards.push_back(&card);
    const size_t first = attempt._manner == Attempt::Manner::AllWrong;
    for (size_t other = first; other < cards.size() + first; ++other)
        for (size_t place = 0; place < cards.size(); ++place)
            if (const Object* picture = Loose(*cards[(place + other) % cards.size()]);
                picture && !cards[place]->IsFilled())
                return Stroke(*picture, cards[place]->DropTarget()), true;
    return !cards.empty();
});
