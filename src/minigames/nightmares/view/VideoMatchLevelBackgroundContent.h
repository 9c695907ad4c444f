// Behind the board of a dream: a film, then a scene that runs while the level is played. It's
// created once for each visit.
#pragma once
#include "FilmPath.h"
#include "engine/canvas/graphic.h"
#include "foundation/events/event.h"
#include "level/view/IGameViewContent.h"
#include "story/media/video/ViewVideoPlayer.h"

#include <optional>

class CutsceneWidget;
struct ILevelCutscenesController;
struct ILevelSessionEvents;
struct IVideoLocalStorageTool;
struct IVideoMatchLevelsAssets;

struct VideoMatchLevelBackgroundServices {
    ILevelCutscenesController& levelCutscenesController;
    ILevelSessionEvents& sessionEvents;
    const IVideoMatchLevelsAssets& assets;
    IViewVideoPlayerFactory& viewVideoPlayerFactory;
    IVideoLocalStorageTool& videoLocalStorageTool;
    const IDeviceTier& deviceTier;
};

class VideoMatchLevelBackgroundContent : public Component,
                                         public IGameViewBackgroundContent,
                                         public IViewWithVideoPlayer {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override { RemoveFilmFromCache(); }
    void Initialize(const std::string& cutscene, const VideoMatchLevelBackgroundServices& services);

    FilmPlayer& VideoPlayer() override;
    TextureImage& VideoCanvas() override;
    bool IsFilmPlaying() const;
    void EndFilm() { viewVideoPlayer_->ForceStop(); }

    bool RequiresFullReset() const override { return true; }
    void AttachToParent(Node& parent) override;
    Routine WaitUntilLoaded() override;  // ends when the film is ready
    Routine AnimateOut() override;
    Routine CleanUp() override;

    void SetPlayState(const ILevelPlayStateReader& playStateReader);
    virtual Routine AnimateStartState() = 0;
    virtual Routine AnimateEndState() = 0;
    virtual void OnRescue() {}  // called when the player has tapped to see the rescue
    virtual Routine FadeOutCharacter(float wait, float duration);
    float VisibleSceneShare() const;  // 0 before the scene has begun

protected:
    // Null once the level is closed; this content stays a moment longer.
    const ILevelPlayStateReader* PlayState() const { return playStateReader_; }
    Routine SimpleLinearFadeIn(float duration) const;
    Routine SimpleLinearFadeOut(float duration) const;
    void SetBackgroundImageState(bool isEnabled) const;
    Ref<Graphic> WidgetCanvas() const;
    bool HasFilm() const;

    Ref<CutsceneWidget> widget_;
    Ref<FilmPlayer> videoPlayer_;
    Ref<TextureImage> videoRawImage_;
    Ref<Graphic> staticBackgroundImage_, fadeImage_;
    std::optional<VideoMatchLevelBackgroundServices> services_;
    std::unique_ptr<IViewVideoPlayer> viewVideoPlayer_;

private:
    void RemoveFilmFromCache();

    FilmPath film_;
    const ILevelPlayStateReader* playStateReader_ = nullptr;
    Connection levelWillBeDestroyed_;
};
