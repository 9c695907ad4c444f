/*
 * Fills in the name and picture of a reward and, if there is a fitter, adjusts the aspect whenever
 * the icon reports a change in loading.
 */
#include "CustomizationItemRewardIcon.h"

#include "engine/canvas/text.h"
#include "engine/text/capitals.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/views/widgets/layout/RawImageAspectRatioFitter.h"

void CustomizationItemRewardIcon::Members(MemberList& m) {
    m("nameLabel", nameLabel_);
    m("icon", icon_);
    m("aspectFitter", aspectFitter_);
}

void CustomizationItemRewardIcon::OnCreated() {
    // The label and the fitter are optional, but icon_ is used without a check and has to be set.
    if (aspectFitter_)
        isLoadedChanged_ = icon_->IsLoadedChanged.Connect(
            [this](const TextureWidget&) { aspectFitter_->AdjustAspect(); });
}

void CustomizationItemRewardIcon::UpdateUI(const std::string& itemName,
                                           const std::string& textureId) {
    if (nameLabel_) nameLabel_->Set(ToUpper(itemName));
    icon_->SetTextureId(textureId);
}
