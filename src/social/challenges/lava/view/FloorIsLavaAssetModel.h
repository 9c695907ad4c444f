// Creates views and widgets from the archive of the jam challenge.
#pragma once
#include "cloud/themes/FeatureAssets.h"

class FloorIsLavaFeatureButton;
class FloorIsLavaInfoView;
class FloorIsLavaIntroView;
class FloorIsLavaLobbyView;
class FloorIsLavaMainView;
class FloorIsLavaRewardView;

class FloorIsLavaAssetModel : public FeatureAssetModel {
public:
    using FeatureAssetModel::FeatureAssetModel;
    FloorIsLavaInfoView& CreateFloorIsLavaInfoView() const;
    FloorIsLavaIntroView& CreateFloorIsLavaIntroView() const;
    FloorIsLavaMainView& CreateFloorIsLavaMainView() const;
    FloorIsLavaMainView& CreateFloorIsLavaMainView(Node& parent) const;
    FloorIsLavaRewardView& CreateFloorIsLavaRewardView() const;
    FloorIsLavaLobbyView& CreateFloorIsLavaLobbyView() const;
    FloorIsLavaFeatureButton& CreateFloorIsLavaFeatureButton(Node& parent) const;
    std::unique_ptr<Node> CreateFloorIsLavaConsequenceWidget() const;
};

using IFloorIsLavaAssets = IFeatureAssets<FloorIsLavaAssetModel>;
