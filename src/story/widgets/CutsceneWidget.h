// A scene of the story that plays in a picture of a view, as in "Widgets/Scene". It needs no place
// and ends with the view.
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
    void SetCutsceneAsset(std::string cutsceneId);  // begins anew, also with the same one

    Event<> CutsceneAssetChanged;
    bool ReadyToPlay = false;  // set by whoever has the widget wait

private:
    Ref<TextureImage> image_;
    float aspectRatio_ = 0;      // width to height of what is seen; 0: that of the picture
    std::string cutsceneAsset_;  // its id, as of all scenes; it may come later
    bool waitForSetToReady_ = false;
    bool adjustTextureResolution_ = false;  // coarser where the machine is slow
};
