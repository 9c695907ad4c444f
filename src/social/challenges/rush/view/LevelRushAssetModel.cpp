/*
 * Builds the views and widgets of the mail run from named archive entries. Each method passes a
 * fixed name to Create or Copy of the base class, so an entry renamed in the archive has to be
 * renamed here as well.
 */
#include "LevelRushAssetModel.h"

#include "LevelRushFeatureButton.h"
#include "LevelRushInfoViews.h"
#include "LevelRushProgressView.h"

LevelRushInfoView& LevelRushAssetModel::CreateLevelRushInfoView() const {
    return Create<LevelRushInfoView>("LevelRushInfoView");
}
LevelRushProgressView& LevelRushAssetModel::CreateLevelRushProgressView() const {
    return Create<LevelRushProgressView>("LevelRushProgressView");
}
LevelRushProgressView& LevelRushAssetModel::CreateLevelRushProgressView(Node& parent) const {
    return Create<LevelRushProgressView>("LevelRushProgressView", parent);
}
// A plain node is enough here: LevelRushConsequence::Show looks up the widget inside it.
std::unique_ptr<Node> LevelRushAssetModel::CreateLevelRushAttemptConsequence() const {
    return Copy("LevelRushAttemptConsequence");
}
LevelRushFeatureButton& LevelRushAssetModel::CreateLevelRushFeatureButton(Node& parent) const {
    return Create<LevelRushFeatureButton>("LevelRushFeatureButton", parent);
}
LevelRushIntroView& LevelRushAssetModel::CreateLevelRushIntroView() const {
    return Create<LevelRushIntroView>("LevelRushIntroView");
}
