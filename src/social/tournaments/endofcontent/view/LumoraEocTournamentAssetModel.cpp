#include "LumoraEocTournamentAssetModel.h"

#include "LumoraEocInLevels.h"
#include "LumoraEocTournamentViews.h"

namespace tournaments {
using Model = LumoraEocTournamentAssetModel;

LumoraEocTournamentErrorView& Model::CreateErrorView() const {
    return Create<LumoraEocTournamentErrorView>("ErrorView");
}
LumoraEocLeaderboardView& Model::CreateLeaderboardView() const {
    return Create<LumoraEocLeaderboardView>("LeaderboardView");
}
LumoraEocTournamentEndView& Model::CreateTournamentEndView() const {
    return Create<LumoraEocTournamentEndView>("TournamentEndView");
}
LumoraEocTournamentIntroView& Model::CreateIntroView() const {
    return Create<LumoraEocTournamentIntroView>("IntroView");
}
LumoraEocTournamentInfoView& Model::CreateInfoView() const {
    return Create<LumoraEocTournamentInfoView>("InfoView");
}
LumoraEocLeaderboardEntry& Model::CreateLeaderboardEntry(Node& parent) const {
    return Create<LumoraEocLeaderboardEntry>("LeaderboardEntry", parent);
}
LumoraEocLeaderboardEntry& Model::CreateLeaderboardEntryEnd(Node& parent) const {
    return Create<LumoraEocLeaderboardEntry>("LeaderboardEntryEnd", parent);
}
LumoraEocTournamentLeaderboardGroupSeparator& Model::CreateLeaderboardGroupSeparator(
    Node& parent) const {
    return Create<LumoraEocTournamentLeaderboardGroupSeparator>("LeaderboardGroupSeparator",
                                                                parent);
}
std::unique_ptr<Node> Model::CreateTournamentFeatureButton() const {
    return Copy("TournamentFeatureButton");
}
std::unique_ptr<Node> Model::CreateTournamentRewardIcon() const {
    return Copy("TournamentRewardIcon");
}
std::unique_ptr<Node> Model::CreateTournamentRewardBox() const {
    return Copy("TournamentRewardBox");
}
LumoraEocLevelAttemptsWidget& Model::CreateEOCLevelAttemptsWidget() const {
    return Create<LumoraEocLevelAttemptsWidget>("EOCLevelAttemptsWidget");
}
LumoraEocPlayButton& Model::CreateLumoraEocPlayButton() const {
    return Create<LumoraEocPlayButton>("LumoraEocPlayButton");
}
LumoraEocRewardWidget& Model::CreateEOCRewardWidget() const {
    return Create<LumoraEocRewardWidget>("EOCRewardWidget");
}
std::unique_ptr<Node> Model::CreateEOCConsequenceWidget() const {
    return Copy("EOCConsequenceWidget");
}
}  // namespace tournaments
