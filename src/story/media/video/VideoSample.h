// A sample page with a film behind it. Parts of the page appear at certain points of the film.
#pragma once
#include "ViewVideoPlayer.h"
#include "engine/canvas/image.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class CanvasGroup;
struct IVideoLoader;
struct IVideoLoaderFactory;

class VideoSample : public Component, public IViewWithVideoPlayer {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override { playing_.Terminate(); }

    void Initialize(IViewVideoPlayerFactory& players, IVideoLoaderFactory& loaders, TierType tier);
    FilmPlayer& VideoPlayer() override { return *player_; }
    TextureImage& VideoCanvas() override { return *videoCanvas_; }

private:
    struct Part {
        Ref<CanvasGroup> group;
        Curve alpha;  // over the progress of the film, from 0 to 1
        void Members(MemberList& m);
    };

    Routine Play(TierType tier);
    void ShowParts();

    std::string film_;
    Ref<FilmPlayer> player_;
    Ref<TextureImage> videoCanvas_;
    std::vector<Part> parts_;
    std::shared_ptr<IVideoLoader> loader_;
    std::shared_ptr<IViewVideoPlayer> viewPlayer_;
    Fiber playing_;
};
