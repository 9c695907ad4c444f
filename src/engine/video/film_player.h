// Plays a film with its sound. It goes by the game's clock, so that it stands still with the game
// and has its length without a window, too: there only the head of the file is read. Pictures are
// decoded ahead, beside the frames; one that comes late is passed over.
#pragma once
#include "engine/node/component.h"
#include "engine/sound/clip.h"
#include "engine/sound/source.h"

class DecodedAhead;
class Target;
class Texture;

// What holds for all films.
struct FilmClock {
    bool standsStill = false;       // the player looks elsewhere
    bool waitsForPictures = false;  // frames of a fixed length come faster than work is done
};
inline FilmClock filmClock;

class FilmPlayer : public Component {
public:
    FilmPlayer();
    ~FilmPlayer() override;

    // Its path on the disk. Ends what plays.
    void SetFile(std::string file);
    // Films are drawn into it as large as they fit without being stretched; around them it stays
    // transparent. None: they are only heard.
    void SetTarget(std::shared_ptr<const Target> target);
    void SetVolume(float volume) { sound_.SetVolume(volume); }
    float Volume() const { return sound_.Settings().volume; }

    void Prepare();
    bool IsPrepared() const { return isPrepared_; }  // its first picture is there
    // It can't be played, or wasn't ready after some seconds, so nobody should wait for it. The log
    // has told why.
    bool HasFailed() const { return hasFailed_; }

    void Play();  // what is prepared
    void Stop();
    bool IsPlaying() const;                                   // also while it stands still
    double Time() const;                                      // seconds; its length when it's over
    double Length() const { return double(clip_.Length()); }  // 0 until it's prepared

    void OnUpdate() override;
    void OnDisabled() override { Stop(); }

private:
    void TakeHead();
    void Fail(const std::string& why);
    void ShowPicture();
    void Draw();

    std::string file_;
    std::shared_ptr<DecodedAhead> pictures_;
    std::shared_ptr<const Target> target_;
    std::unique_ptr<Texture> picture_;  // the latest one
    SoundClip clip_;
    SoundSource sound_;  // the time of the film is that of its sound
    float waited_ = 0;   // seconds, for its first picture
    bool isPrepared_ = false, hasFailed_ = false, isPlaying_ = false, standsStill_ = false;
};

void RegisterVideo();
