#pragma once
#include "engine/sound/clip.h"

/// Notes what somebody beside the device hears while the app runs.
class Ear {
public:
    struct Sound {
        uint32_t _voice;
        engine::Clip _clip;
        std::string _file;     // empty if the sound comes from memory, such as a voice that was just downloaded
        double _begins, _ends; // seconds of the stepped clock since the ear began to listen

        bool IsSpoken() const; // false for effects and music
        std::string Name() const;
    };

    Ear();
    void ListenFor(double seconds); // steps the clock
    void Listen();                  // notes what is heard in the present frame; doesn't step the clock
    double Now() const;
    const std::vector<Sound>& Heard() const { return _heard; }

private:
    double _start;
    std::vector<Sound> _heard; // in the order in which they began
};
