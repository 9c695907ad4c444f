#include "FindHiddenItemsAssets.h"

#include "FindHiddenItemsButton.h"
#include "FindHiddenItemsView.h"
#include "foundation/text/format.h"
#include "minigames/hiddenitems/FindHiddenItemsBoards.h"

TemplatePath FindHiddenItemsHolderDatabase::GetHolderForTier(int numberOfTiers,
                                                             int tierIndex) const {
    const auto found = std::ranges::find(tieredHolderData, numberOfTiers,
                                         &FindHiddenItemsTieredHolderData::tierCount);
    const auto index = std::size_t(tierIndex);
    return found == tieredHolderData.end() || index >= found->Holders.size()
               ? TemplatePath()
               : found->Holders[index];
}

// ---------------------------------------------------------------- templates and records
template <class T> const T& FindHiddenItemsAssetModel::Data() const {
    static const T none;
    const std::string* const path = Archive().FindAsset(T::path);
    const T* const data = path ? Templates::Current().FindData<T>(*path) : nullptr;
    return data ? *data : none;
}

const FindHiddenItemsCompositionDatabase&
FindHiddenItemsAssetModel::GetFindHiddenItemsCompositionDatabase() const {
    return Data<FindHiddenItemsCompositionDatabase>();
}
const FindHiddenItemsHolderDatabase& FindHiddenItemsAssetModel::GetFindHiddenItemsHolderDatabase()
    const {
    return Data<FindHiddenItemsHolderDatabase>();
}
FindHiddenItemsView& FindHiddenItemsAssetModel::CreateFindHiddenItemsView() const {
    return Create<FindHiddenItemsView>("FindHiddenItemsView");
}
FindHiddenItemsFeatureButton& FindHiddenItemsAssetModel::CreateFindHiddenItemsFeatureButton(
    Node& parent) const {
    return Create<FindHiddenItemsFeatureButton>("FindHiddenItemsFeatureButton", parent);
}
FindHiddenItemsObstacle& FindHiddenItemsAssetModel::CreateObstacleView(Node& parent) const {
    return Create<FindHiddenItemsObstacle>("ObstacleView", parent);
}
FindHiddenItemsRewardView& FindHiddenItemsAssetModel::CreateRewardView(Node& parent) const {
    return Create<FindHiddenItemsRewardView>("RewardView", parent);
}
HiddenItem& FindHiddenItemsAssetModel::CreateHiddenItem(Node& parent) const {
    return Create<HiddenItem>("HiddenItem", parent);
}
FindHiddenItemsInfoView& FindHiddenItemsAssetModel::CreateFindHiddenItemsInfoView() const {
    return Create<FindHiddenItemsInfoView>("FindHiddenItemsInfoView");
}
FindHiddenItemsEndedView& FindHiddenItemsAssetModel::CreateFindHiddenItemsEndedView() const {
    return Create<FindHiddenItemsEndedView>("FindHiddenItemsEndedView");
}
HiddenItemsLastChanceToUseCurrencyView&
FindHiddenItemsAssetModel::CreateHiddenItemsLastChanceToUseCurrencyView() const {
    return Create<HiddenItemsLastChanceToUseCurrencyView>("HiddenItemsLastChanceToUseCurrencyView");
}
std::unique_ptr<Node> FindHiddenItemsAssetModel::CreateHiddenItemsConsequenceToken() const {
    return Copy("HiddenItemsConsequenceToken");
}

int FindHiddenItemsAssetModel::CountChests() const {
    const Node& view = AssetLoader::GetNode(Archive(), "FindHiddenItemsView");
    return view.FindBelow<FindHiddenItemsRewardsWidget>(Search::All)->CountChests();
}

// ---------------------------------------------------------------- for the rules
const FindHiddenItemsCompositionAsset* FindHiddenItemsAssets::FindComposition(int tiers) {
    return GetAssetModel().GetFindHiddenItemsCompositionDatabase().GetCompositionForNumberOfTiers(
        tiers);
}

std::string FindHiddenItemsAssets::FindProblem(int tiers) {
    if (tiers < 1) return "There are no tiers";
    if (!FindComposition(tiers))
        return Format(
            "No hidden items composition defined for {0} number of tiers. Please define a new "
            "composition with {0} gameboards and place it in the composition database.",
            tiers);
    const FindHiddenItemsAssetModel& model = GetAssetModel();
    if (!model.GetFindHiddenItemsHolderDatabase().GetHolderForTier(tiers, tiers - 1))
        return Format("There are no holders for {0} tiers", tiers);
    return model.CountChests() < tiers ? Format("There are no chests for {0} tiers", tiers) : "";
}
