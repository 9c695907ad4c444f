/*
 * Holds the settings of a scene in a view and announces when another scene is chosen.
 */
#include "CutsceneWidget.h"

#include "engine/canvas/image.h"

void CutsceneWidget::Members(MemberList& m) {
    m("image", image_);
    m("aspectRatio", aspectRatio_);
    m("cutsceneAsset", cutsceneAsset_);
    m("waitForSetToReady", waitForSetToReady_);
    m("adjustTextureResolution", adjustTextureResolution_);
}

TextureImage& CutsceneWidget::Image() const { return *image_; }

void CutsceneWidget::SetCutsceneAsset(std::string cutsceneId) {
    cutsceneAsset_ = std::move(cutsceneId);
    // Raised after the id is stored, so that listeners read the new one.
    CutsceneAssetChanged.Raise();
}
