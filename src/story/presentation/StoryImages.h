// Pictures that the story shows somewhere in a place, such as a light on a wall. All surfaces show
// the same picture: the newest one. By default, it fades in over the one before.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/draw/cameras/visible.h"
#include "engine/draw/material.h"
#include "story/actions/ActionLogic.h"

class Commands;
struct ITextureLoader;

struct IStoryImageController {
    virtual ~IStoryImageController() = default;
    SharedTexture CurrentImage, PreviousImage;  // null: no picture
    float AnimationRatio = 1;                   // 0: shows the previous image, 1: the current one
};

// A surface that shows the picture. Without a picture, it's black, or invisible if isLight is set.
//   StoryImage: { width: 1.2, height: 1.2, isLight: true }
class StoryImage final : public ComponentLifecycleBroadcaster, public IVisible {
public:
    const IStoryImageController* Controller = nullptr;

    void Members(MemberList& m) override;
    void Draw(DrawList& list) override;
    Sorting GetSorting() const override { return {0, order_}; }

private:
    void Draw(DrawList& list, const SharedTexture& image, float alpha);

    Vector2 size_{1, 1};
    Colour tint_;
    bool isLight_ = false;
    int order_ = 0;
    SharedTexture black_;  // created when first needed
};

class StoryImageController final : public IStoryImageController,
                                   ComponentLifecycleHandler<StoryImage> {
public:
    StoryImageController() : ComponentLifecycleHandler(InitializationTiming::Creation) {}

private:
    void InitializeComponent(StoryImage& image) override { image.Controller = this; }
};

struct SetStoryImageActionData : ParallelActionData {
    std::string ImageId;  // a picture in content/Textures
    bool Animate = true;
    float AnimationDelay = 0.3f, AnimationDuration = 0.4f;  // seconds
    void Members(MemberList& m) override;
};

// Only one of these runs at a time, whichever scene it's in. The next one waits.
class SetStoryImageActionLogic final : public ActionLogic<SetStoryImageActionData> {
public:
    static inline bool Enabled = true;

    SetStoryImageActionLogic(ITextureLoader& textureLoader, IStoryImageController& imageController)
        : textureLoader_(textureLoader), imageController_(imageController) {}
    Routine Run(const SetStoryImageActionData& data, ActionRun& run) override;
    void Cleanup(const SetStoryImageActionData& data, ActionRun& run) override;

private:
    Routine BlendIn(float delay, float duration, SharedTexture texture);

    ITextureLoader& textureLoader_;
    IStoryImageController& imageController_;
    bool isActionRunning_ = false;
};

struct StoryImageActionConsoleCommands {
    explicit StoryImageActionConsoleCommands(Commands& commands);
};
