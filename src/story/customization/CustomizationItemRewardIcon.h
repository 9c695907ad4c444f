// A look that the player gets: its picture and its name.
#pragma once
#include "engine/node/node.h"

class Text;
class TextureWidget;

class CustomizationItemRewardIcon final : public Component {
public:
    void Members(MemberList& m) override;
    void UpdateUI(const std::string& itemName, const std::string& textureId);

private:
    Ref<Text> nameLabel_;
    Ref<TextureWidget> icon_;
};
