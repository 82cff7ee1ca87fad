#include "tests/walks/know_how.h"
#include "templates/questions/memory/memory_game_card.h"

using memory::MemoryGameCard;

/// Knows where every card is.
static const KnowHow Cards({ContentType::MemoryPun, ContentType::MemoryOpposite}, [](const Attempt& attempt) {
    const MemoryGameCard *open = nullptr, *next = nullptr;
    for (const MemoryGameCard& card : All<MemoryGameCard>())
        if (!card.IsOver())
            (card.IsFlipped() ? open : next) = &card;
    for (const MemoryGameCard& card : All<MemoryGameCard>())
        if (open && &card != open && card.Pair() == open->Pair() && !attempt.IsWrong())
            next = &card;
    if (next)
        Stroke(next->Owner(), next->Owner());
    return next != nullptr;
});

static const UntilRight Kinds{ContentType::MemoryPun, ContentType::MemoryOpposite};
