// The templates that each theme of the button box has, in addition to the intro, the info and the
// button on the main screen.
#pragma once
#include "liveops/progression/ProgressionFeatureAssets.h"
#include "minigames/codes/MasterMindData.h"

class MasterMindPiece;
class MasterMindProgressView;
class MasterMindView;

class MasterMindAssetModel : public ProgressionFeatureAssetModel {
public:
    using ProgressionFeatureAssetModel::ProgressionFeatureAssetModel;
    MasterMindPiece& CreateMasterMindPiece(Node& parent) const;
    MasterMindProgressView& CreateMasterMindProgressView() const;
    MasterMindView& CreateMasterMindView() const;
};

using MasterMindFeatureAssets =
    ProgressionFeatureAssets<MasterMindAssetModel, MasterMindFeatureMetaData>;
