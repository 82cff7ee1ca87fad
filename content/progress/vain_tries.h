#pragma once
#include "engine/core.h"

/// Counts how often a child couldn't do an item of a lesson or book because something failed, such as a download. After
/// enough failed tries the next item opens, although this one isn't done. The count is kept on this device, and deleted
/// when the item is done.
class VainTries {
public:
    /// The count is for the child who is signed in, and for the item `contentId`. Without `contentId`, the count is for
    /// the assigned work as a whole: after enough failed tries, the home screen suggests other work first.
    explicit VainTries(std::string_view lessonId, std::string_view contentId = {});

    bool AreEnough() const;
    static constexpr float Enough = 2;
    void Add(float tries = Enough); // by default, the next item opens at once; pass 1 if this item may work next time
    void Forget();

    static inline Event<> _changed;

private:
    std::string _key;
};
