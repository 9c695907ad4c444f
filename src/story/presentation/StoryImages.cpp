#include "StoryImages.h"

#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/rendering/textures/ITextureLoader.h"

// ---------------------------------------------------------------- the surface
void StoryImage::Members(MemberList& m) {
    m("width", size_.x);
    m("height", size_.y);
    m("tint", tint_);
    m("isLight", isLight_);
    m("order", order_);
}

// Fades the new picture in over the old one.
void StoryImage::Draw(DrawList& list) {
    if (!Controller) return;
    list.SetMaterial(nullptr);
    if (Controller->AnimationRatio < 1) Draw(list, Controller->PreviousImage, 1);
    Draw(list, Controller->CurrentImage, Controller->AnimationRatio);
}

void StoryImage::Draw(DrawList& list, const SharedTexture& image, float alpha) {
    if (!image && isLight_) return;
    if (!image && !black_) black_ = std::make_shared<Texture>(Bitmap(1, 1, 0xFF000000));
    Colour tint = tint_;
    tint.a *= alpha;
    list.Quad({-size_.x / 2, -size_.y / 2, size_.x, size_.y}, image ? *image : *black_, tint);
}

// ---------------------------------------------------------------- in scenes
void SetStoryImageActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("id", ImageId);
    m("a", Animate);
    m("ad", AnimationDelay);
    m("adur", AnimationDuration);
}

Routine SetStoryImageActionLogic::Run(const SetStoryImageActionData& data, ActionRun& run) {
    if (!Enabled || run.isSkipping) co_return;
    while (isActionRunning_) co_yield NextStep;
    isActionRunning_ = true;
    co_yield OnExit([this] { isActionRunning_ = false; });
    EnumeratorResult<SharedTexture> texture;
    co_yield textureLoader_.LoadTexture(data.ImageId, texture);
    if (texture.value) {
        imageController_.PreviousImage = data.Animate ? imageController_.CurrentImage : nullptr;
        imageController_.CurrentImage = texture.value;
        imageController_.AnimationRatio = data.Animate ? 0 : 1;
    }
    if (data.Animate) co_yield BlendIn(data.AnimationDelay, data.AnimationDuration, texture.value);
}

// If the picture couldn't be loaded, nothing changes, but this takes just as long.
Routine SetStoryImageActionLogic::BlendIn(float delay, float duration, SharedTexture texture) {
    co_yield FiberHelper::Wait(delay);
    co_yield FiberAnimation::Animate(duration, [this, texture](float ratio) {
        if (texture && imageController_.CurrentImage == texture)
            imageController_.AnimationRatio = ratio;
    });
}

void SetStoryImageActionLogic::Cleanup(const SetStoryImageActionData&, ActionRun&) {
    imageController_.CurrentImage = imageController_.PreviousImage = nullptr;
}

StoryImageActionConsoleCommands::StoryImageActionConsoleCommands(Commands& commands) {
    commands.Add("SetStoryImageAction.Enabled",
                 "Turns the pictures that scenes show in places on or off", {{"enabled"}},
                 [](bool enabled) { SetStoryImageActionLogic::Enabled = enabled; });
}
