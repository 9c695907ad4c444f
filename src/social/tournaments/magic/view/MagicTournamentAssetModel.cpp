#include "MagicTournamentAssetModel.h"

#include "MagicTournamentButton.h"
#include "MagicTournamentViews.h"

namespace tournaments {
MagicTournamentInfoView& MagicTournamentAssetModel::CreateMagicTournamentInfoView() const {
    return Create<MagicTournamentInfoView>("MagicTournamentInfoView");
}
MagicTournamentIntroView& MagicTournamentAssetModel::CreateMagicTournamentIntroView() const {
    return Create<MagicTournamentIntroView>("MagicTournamentIntroView");
}
MagicTournamentMainView& MagicTournamentAssetModel::CreateMagicTournamentMainView() const {
    return Create<MagicTournamentMainView>("MagicTournamentMainView");
}
MagicTournamentLeaderboardEntry& MagicTournamentAssetModel::CreateMagicTournamentLeaderboardEntry(
    Node& parent) const {
    return Create<MagicTournamentLeaderboardEntry>("MagicTournamentLeaderboardEntry", parent);
}
MagicTournamentEndView& MagicTournamentAssetModel::CreateMagicTournamentEndView() const {
    return Create<MagicTournamentEndView>("MagicTournamentEndView");
}
MagicTournamentFeatureButton& MagicTournamentAssetModel::CreateMagicTournamentFeatureButton(
    Node& parent) const {
    return Create<MagicTournamentFeatureButton>("MagicTournamentFeatureButton", parent);
}
std::unique_ptr<Node> MagicTournamentAssetModel::CreateMagicTournamentConsequence() const {
    return Copy("MagicTournamentConsequence");
}
std::unique_ptr<Node> MagicTournamentAssetModel::CreateMagicTournamentCollectionEffect() const {
    return Copy("MagicTournamentCollectionEffect");
}
}  // namespace tournaments
