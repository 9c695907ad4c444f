// Creates views and widgets from the archive of the mail run.
#pragma once
#include "cloud/themes/FeatureAssets.h"

// Declarations are enough here because the methods return references; code that uses a view
// includes its own header.
class LevelRushFeatureButton;
class LevelRushProgressView;
struct LevelRushInfoView;
struct LevelRushIntroView;

class LevelRushAssetModel : public FeatureAssetModel {
public:
    using FeatureAssetModel::FeatureAssetModel;
    LevelRushInfoView& CreateLevelRushInfoView() const;
    LevelRushProgressView& CreateLevelRushProgressView() const;
    LevelRushProgressView& CreateLevelRushProgressView(Node& parent) const;
    // The caller owns this copy and must pass it on or keep it, unlike the views below and above,
    // which come back as references.
    std::unique_ptr<Node> CreateLevelRushAttemptConsequence() const;
    LevelRushFeatureButton& CreateLevelRushFeatureButton(Node& parent) const;
    LevelRushIntroView& CreateLevelRushIntroView() const;
};

using LevelRushFeatureAssets = IFeatureAssets<LevelRushAssetModel>;
