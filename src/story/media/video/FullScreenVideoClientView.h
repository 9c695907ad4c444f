// A full-screen film, with its subtitles.
#pragma once
#include "SubtitledVideoPlayer.h"
#include "engine/video/film_player.h"
#include "ui/views/stack/GenericView.h"

class Text;
class TextureImage;

class FullScreenVideoClientView : public GenericView, public ISubtitleDisplay {
public:
    void Members(MemberList& m) override;
    // True during playback, so that commands and tests don't wait for the film to end.
    bool AwaitsAnswer() const override;

    // film is a path on the disk, subtitles may be null. Ends with the film or with the view.
    Routine PlayVideo(std::string film, const Subtitles* subtitles);
    void SetVolume(float volume);
    void Stop();

    const FilmPlayer& Player() const { return *player_; }
    const std::string& Text() const override;
    void SetText(std::string text) override;

private:
    static Routine Play(Ref<FullScreenVideoClientView> view);

    Ref<FilmPlayer> player_;
    Ref<TextureImage> videoCanvas_;
    Ref<::Text> subtitlesText_;
    SubtitledVideoPlayer playback_;
};
