// The templates in the Golden Thimble's archive.
#pragma once
#include "cloud/themes/FeatureAssets.h"
#include "social/tournaments/endofcontent/LumoraEocTournamentActivation.h"

namespace tournaments {
class LumoraEocLeaderboardEntry;
class LumoraEocLeaderboardView;
class LumoraEocLevelAttemptsWidget;
class LumoraEocPlayButton;
class LumoraEocRewardWidget;
class LumoraEocTournamentEndView;
class LumoraEocTournamentErrorView;
class LumoraEocTournamentInfoView;
class LumoraEocTournamentIntroView;
class LumoraEocTournamentLeaderboardGroupSeparator;

// Views need no parent. Other nodes are added to the given parent. If a function takes no parent,
// the caller must add the node.
class LumoraEocTournamentAssetModel : public FeatureAssetModel {
public:
    using FeatureAssetModel::FeatureAssetModel;
    LumoraEocTournamentErrorView& CreateErrorView() const;
    LumoraEocLeaderboardView& CreateLeaderboardView() const;
    LumoraEocTournamentEndView& CreateTournamentEndView() const;
    LumoraEocTournamentIntroView& CreateIntroView() const;
    LumoraEocTournamentInfoView& CreateInfoView() const;
    LumoraEocLeaderboardEntry& CreateLeaderboardEntry(Node& parent) const;
    LumoraEocLeaderboardEntry& CreateLeaderboardEntryEnd(Node& parent) const;
    LumoraEocTournamentLeaderboardGroupSeparator& CreateLeaderboardGroupSeparator(
        Node& parent) const;
    std::unique_ptr<Node> CreateTournamentFeatureButton() const;
    std::unique_ptr<Node> CreateTournamentRewardIcon() const;
    std::unique_ptr<Node> CreateTournamentRewardBox() const;
    LumoraEocLevelAttemptsWidget& CreateEOCLevelAttemptsWidget() const;
    LumoraEocPlayButton& CreateLumoraEocPlayButton() const;
    LumoraEocRewardWidget& CreateEOCRewardWidget() const;
    std::unique_ptr<Node> CreateEOCConsequenceWidget() const;
};

struct LumoraEocTournamentViewAssets {
    LumoraEocTournamentViewAssets(const FeatureAssetsServices& services,
                                  const LumoraEocTournamentAssetLoader& loader)
        : assets(services, loader.identifier) {}

    bool AreAssetsAvailable() const { return assets.AreAssetsAvailable(); }
    LumoraEocTournamentAssetModel& Get() { return assets.GetAssetModel(); }

    FeatureAssets<LumoraEocTournamentAssetModel> assets;
};
}  // namespace tournaments
