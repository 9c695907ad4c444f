// Shows a texture that is known by an id, and loads it again with each new id:
//
//   TextureWidget: { image: "Icon", textureId: "WrennaHairwrenna-curls", loadingPivot: "Waiting" }
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/events/event.h"

class TextureImage;

class TextureWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;

    Event<TextureWidget&> TextureIdChanged;  // also when the same is set again
    Event<TextureWidget&> IsLoadedChanged;   // also when it stays the same

    const std::string& TextureId() const { return textureId_; }
    void SetTextureId(std::string textureId);
    // Of the last texture that was loaded: stays true while the next one is on its way.
    bool IsLoaded() const { return isLoaded_; }
    void SetIsLoaded(bool isLoaded);
    TextureImage* RawImage() const { return image_.Get(); }

private:
    void ShowPivot();

    Ref<TextureImage> image_;
    std::string textureId_;
    Ref<Node> loadingPivot_;  // seen until something is loaded
    bool isLoaded_ = false;
};
