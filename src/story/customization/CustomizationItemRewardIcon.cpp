#include "CustomizationItemRewardIcon.h"

#include "engine/canvas/text.h"
#include "story/rendering/textures/TextureWidget.h"

void CustomizationItemRewardIcon::Members(MemberList& m) {
    m("nameLabel", nameLabel_);
    m("icon", icon_);
}

void CustomizationItemRewardIcon::UpdateUI(const std::string& itemName,
                                           const std::string& textureId) {
    nameLabel_->Set(itemName);
    icon_->SetTextureId(textureId);
}
