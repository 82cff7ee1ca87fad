#pragma once
#include "engine/draw/texture.h"
#include "engine/scene/event.h"
#include "video_event.h"
#include <memory>

namespace engine {

class Film;

/// Plays a film into a texture. The film can be a file or come from a web address. It can also be an adaptive stream,
/// whose quality follows the speed of the network. Times are seconds. When the player's object is hidden, the film is
/// closed: it is silent at once and raises no more events.
class VideoPlayer final : public Component {
public:
    VideoPlayer();
    ~VideoPlayer() override;

    void Open(std::string_view address); // shows the first picture and waits; replaces the former film
    void Play();                         // a film that is over begins again
    void Pause();
    void Stop(); // closes the film
    bool IsPlaying() const;

    void SetMuted(bool muted);
    bool IsMuted() const { return _muted; }
    void Seek(float seconds);
    float Position() const;
    float Length() const;   // 0 until it is ready
    float Buffered() const; // how much of the length has come, 0 to 1
    int Error() const;      // an error number, after the event Failed

    const Texture& Picture() const { return _picture; } // empty until the first picture comes; later its pixels change
    Event<VideoEvent> _happened;

private:
    void OnFrame() override;
    void OnDisable() override;

    std::shared_ptr<Film> _film;
    uint32_t _voice = 0;
    Texture _picture;
    bool _muted = false;

    DESCRIBE(VideoPlayer, Component, _muted, _happened, Open, Play, Pause, Stop, SetMuted, Seek)
};

}
