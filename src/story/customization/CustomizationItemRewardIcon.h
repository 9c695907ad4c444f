// Shows an item that the player gets, with its picture and name.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

class RawImageAspectRatioFitter;
class Text;
class TextureWidget;

class CustomizationItemRewardIcon final : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void UpdateUI(const std::string& itemName, const std::string& textureId);

private:
    Ref<Text> nameLabel_;  // may be null, like aspectFitter_
    Ref<TextureWidget> icon_;
    Ref<RawImageAspectRatioFitter> aspectFitter_;
    Connection isLoadedChanged_;
};
