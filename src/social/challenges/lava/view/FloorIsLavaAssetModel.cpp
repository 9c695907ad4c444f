#include "FloorIsLavaAssetModel.h"

#include "FloorIsLavaFeatureButton.h"
#include "FloorIsLavaMainView.h"
#include "FloorIsLavaViews.h"

using JamModel = FloorIsLavaAssetModel;

FloorIsLavaInfoView& JamModel::CreateFloorIsLavaInfoView() const {
    return Create<FloorIsLavaInfoView>("Views/FloorIsLavaInfoView");
}
FloorIsLavaIntroView& JamModel::CreateFloorIsLavaIntroView() const {
    return Create<FloorIsLavaIntroView>("Views/FloorIsLavaIntroView");
}
FloorIsLavaMainView& JamModel::CreateFloorIsLavaMainView() const {
    return Create<FloorIsLavaMainView>("Views/FloorIsLavaMainView");
}
FloorIsLavaMainView& JamModel::CreateFloorIsLavaMainView(Node& parent) const {
    return Create<FloorIsLavaMainView>("Views/FloorIsLavaMainView", parent);
}
FloorIsLavaRewardView& JamModel::CreateFloorIsLavaRewardView() const {
    return Create<FloorIsLavaRewardView>("Views/FloorIsLavaRewardView");
}
FloorIsLavaLobbyView& JamModel::CreateFloorIsLavaLobbyView() const {
    return Create<FloorIsLavaLobbyView>("Views/FloorIsLavaLobbyView");
}
FloorIsLavaFeatureButton& JamModel::CreateFloorIsLavaFeatureButton(Node& parent) const {
    return Create<FloorIsLavaFeatureButton>("Widgets/FloorIsLavaFeatureButton", parent);
}
std::unique_ptr<Node> JamModel::CreateFloorIsLavaConsequenceWidget() const {
    return Copy("Widgets/FloorIsLavaConsequenceWidget");
}
