// Plays a film within a view, and reports its progress, so that parts of the view can follow it:
//
//   const auto player = factory.Create(view);
//   player->Initialize(path, tier);   // the path comes from IVideoLoader
//   co_yield player->PrepareVideo();
//   co_yield player->PlayVideo();     // meanwhile VideoProgress() runs from 0 to 1
//   player->Clear();
#pragma once
#include "diagnostics/tier/IDeviceTier.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

class FilmPlayer;
class TextureImage;
struct ISoundLevels;

struct IViewWithVideoPlayer {
    virtual ~IViewWithVideoPlayer() = default;
    virtual FilmPlayer& VideoPlayer() = 0;
    virtual TextureImage& VideoCanvas() = 0;
};

struct IViewVideoPlayer {
    virtual ~IViewVideoPlayer() = default;
    virtual float VideoProgress() const = 0;  // stays as it is when the film is over
    virtual void Initialize(const std::string& videoUrl, TierType tier) = 0;
    virtual void Clear() = 0;
    virtual void ForceStop() = 0;
    // If the film can't be prepared, both routines just end.
    virtual Routine PrepareVideo() = 0;
    virtual Routine PlayVideo() = 0;
};

struct IViewVideoPlayerFactory {
    virtual ~IViewVideoPlayerFactory() = default;
    virtual std::unique_ptr<IViewVideoPlayer> Create(IViewWithVideoPlayer& view) = 0;
};

// The view owns this player, and runs its routines on its own fibers.
class ViewVideoPlayer final : public IViewVideoPlayer {
public:
    ViewVideoPlayer(IViewWithVideoPlayer& view, const ISoundLevels& soundLevels)
        : view_(view), soundLevels_(soundLevels) {}

    float VideoProgress() const override { return videoProgress_; }
    void Initialize(const std::string& videoUrl, TierType tier) override;
    void Clear() override;
    void ForceStop() override;
    Routine PrepareVideo() override;
    Routine PlayVideo() override;

private:
    IViewWithVideoPlayer& view_;
    const ISoundLevels& soundLevels_;
    float scale_ = 1, videoProgress_ = 0;
};

class ViewVideoPlayerFactory final : public IViewVideoPlayerFactory {
public:
    explicit ViewVideoPlayerFactory(const ISoundLevels& soundLevels) : soundLevels_(soundLevels) {}
    std::unique_ptr<IViewVideoPlayer> Create(IViewWithVideoPlayer& view) override {
        return std::make_unique<ViewVideoPlayer>(view, soundLevels_);
    }

private:
    const ISoundLevels& soundLevels_;
};

struct ViewVideoPlayingSystem {
    explicit ViewVideoPlayingSystem(ISoundLevels& soundLevels)
        : viewVideoPlayerFactory(soundLevels) {}
    ViewVideoPlayerFactory viewVideoPlayerFactory;
};
