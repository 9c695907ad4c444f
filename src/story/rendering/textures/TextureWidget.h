// Shows the texture with this id, and loads another one whenever the id changes:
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

    Event<TextureWidget&> TextureIdChanged;  // raised even if the id stays the same
    Event<TextureWidget&> IsLoadedChanged;   // raised after each load

    const std::string& TextureId() const { return textureId_; }
    void SetTextureId(std::string textureId);
    // True if the last load succeeded. Doesn't change while the next texture is being loaded.
    bool IsLoaded() const { return isLoaded_; }
    void SetIsLoaded(bool isLoaded);
    TextureImage* RawImage() const { return image_.Get(); }

private:
    void ShowPivot();

    Ref<TextureImage> image_;
    std::string textureId_;
    Ref<Node> loadingPivot_;  // visible while IsLoaded is false
    bool isLoaded_ = false;
};
