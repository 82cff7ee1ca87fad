#pragma once
#include "engine/core.h"

/// How often a child has tried an item of a lesson or book in vain, on this device. What can't be done now stays
/// undone, but the next one on its path opens all the same. It is remembered until the item is done.
class VainTries {
public:
    /// Of the child who is signed in. Without an item: of the whole, when nothing else is left in it.
    explicit VainTries(std::string_view lessonId, std::string_view contentId = {});

    bool AreEnough() const;
    static constexpr float Enough = 2;
    void Add(float tries = Enough); // fewer where it may go the next time
    void Forget();

    static inline Event<> _changed;

private:
    std::string _key;
};
