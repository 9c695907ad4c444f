// Shows a texture that is known by an id. Whoever loads it hears of each new id.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/events/event.h"
#include "foundation/records/members.h"

class TextureWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("textureId", textureId_); }

    Event<> TextureIdChanged;  // also when the same is set again
    const std::string& TextureId() const { return textureId_; }
    void SetTextureId(std::string textureId) {
        textureId_ = std::move(textureId);
        TextureIdChanged.Raise();
    }

private:
    std::string textureId_;
};
