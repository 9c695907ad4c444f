// Plays a scene from the story in a view, as in "Widgets/Scene". The scene needs no place, and ends
// with the view.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/events/event.h"

#include <string>

class TextureImage;

class CutsceneWidget final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    TextureImage& Image() const;
    float AspectRatio() const { return aspectRatio_; }
    bool WaitForSetToReady() const { return waitForSetToReady_; }
    bool AdjustTextureResolution() const { return adjustTextureResolution_; }

    const std::string& CutsceneAsset() const { return cutsceneAsset_; }
    // Starts from the beginning, even if it's the same scene.
    void SetCutsceneAsset(std::string cutsceneId);

    Event<> CutsceneAssetChanged;
    bool ReadyToPlay = false;  // waitForSetToReady: set this to start the scene

private:
    Ref<TextureImage> image_;
    float aspectRatio_ = 0;      // width / height of the camera's view; 0: that of the image
    std::string cutsceneAsset_;  // the scene's id; can be set later
    bool waitForSetToReady_ = false;
    bool adjustTextureResolution_ = false;  // use a lower resolution on all but fast machines
};
