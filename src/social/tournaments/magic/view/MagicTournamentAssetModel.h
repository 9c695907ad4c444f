// The templates in Shimmerfest's archive.
#pragma once
#include "cloud/themes/FeatureAssets.h"
#include "social/tournaments/magic/MagicTournamentFeature.h"

namespace tournaments {
class MagicTournamentEndView;
class MagicTournamentFeatureButton;
class MagicTournamentInfoView;
class MagicTournamentIntroView;
class MagicTournamentLeaderboardEntry;
class MagicTournamentMainView;

class MagicTournamentAssetModel : public FeatureAssetModel {
public:
    using FeatureAssetModel::FeatureAssetModel;
    MagicTournamentInfoView& CreateMagicTournamentInfoView() const;
    MagicTournamentIntroView& CreateMagicTournamentIntroView() const;
    MagicTournamentMainView& CreateMagicTournamentMainView() const;
    MagicTournamentLeaderboardEntry& CreateMagicTournamentLeaderboardEntry(Node& parent) const;
    MagicTournamentEndView& CreateMagicTournamentEndView() const;
    MagicTournamentFeatureButton& CreateMagicTournamentFeatureButton(Node& parent) const;
    std::unique_ptr<Node> CreateMagicTournamentConsequence() const;
    std::unique_ptr<Node> CreateMagicTournamentCollectionEffect() const;
};

// Uses the same archive as MagicTournamentAssets.
class MagicTournamentViewAssets : public IFeatureAssets<MagicTournamentAssetModel> {
public:
    MagicTournamentViewAssets(const FeatureAssetsServices& services,
                              const MagicTournamentAssets& assets)
        : assets_(services, assets.identifier) {}
    bool AreAssetsAvailable() const override { return assets_.AreAssetsAvailable(); }
    MagicTournamentAssetModel& GetAssetModel() override { return assets_.GetAssetModel(); }

private:
    FeatureAssets<MagicTournamentAssetModel> assets_;
};
}  // namespace tournaments
