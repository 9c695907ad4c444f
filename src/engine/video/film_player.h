// Plays a film with its sound. It follows the game's clock, so that it pauses with the game and
// takes just as long if nothing is drawn. In that case, only the head of the file is read. Pictures
// are decoded ahead on other threads, unless waitsForPictures is set; late ones are skipped.
#pragma once
#include "engine/node/component.h"
#include "engine/sound/clip.h"
#include "engine/sound/source.h"

class FilmReadAhead;
class Target;
class Texture;

// Settings for all films.
struct FilmClock {
    bool isPaused = false;          // the window doesn't have the focus
    bool waitsForPictures = false;  // with --step, frames can pass faster than pictures are decoded
};
inline FilmClock filmClock;

class FilmPlayer : public Component {
public:
    bool covers = false;  // fills the whole target, and cuts off what doesn't fit

    FilmPlayer();
    ~FilmPlayer() override;
    void Members(MemberList& m) override;

    // The film's path on disk. Stops the current film.
    void SetFile(std::string file);
    // The target that films are drawn into, without distortion and as large as fits. The rest stays
    // transparent, unless the film "covers" the target. Null: only the sound is played.
    void SetTarget(std::shared_ptr<const Target> target);
    void SetVolume(float volume) { sound_.SetVolume(volume); }
    float Volume() const { return sound_.Settings().volume; }

    void Prepare();
    bool IsPrepared() const { return isPrepared_; }  // Play starts it at once
    // The film can't be played, or wasn't ready after some seconds, so don't wait for it. The
    // reason has been logged.
    bool HasFailed() const { return hasFailed_; }

    void Play();  // only if it is prepared
    void Stop();
    bool IsPlaying() const;                                   // even while it is paused
    double Time() const;                                      // seconds; its length once it's over
    double Length() const { return double(clip_.Length()); }  // valid once it's prepared

    void OnUpdate() override;
    void OnDisabled() override { Stop(); }

private:
    void CheckPrepared();
    void Fail(const std::string& why);
    void ShowPicture();
    void Draw();

    std::string file_;
    std::shared_ptr<FilmReadAhead> pictures_;
    std::shared_ptr<const Target> target_;
    std::unique_ptr<Texture> picture_;  // the latest one
    SoundClip clip_;
    SoundSource sound_;  // the time of the film is that of its sound
    float waited_ = 0;   // seconds, for its first picture
    bool isPrepared_ = false, hasFailed_ = false, isPlaying_ = false, isPaused_ = false;
};

void RegisterVideo();
