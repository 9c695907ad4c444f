// A look that the player gets: its picture and its name.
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
    Ref<Text> nameLabel_;  // may be none, as the fitter
    Ref<TextureWidget> icon_;
    Ref<RawImageAspectRatioFitter> aspectFitter_;
    Connection isLoadedChanged_;
};
