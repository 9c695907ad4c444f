#include "TeamCollectionState.h"

#include "foundation/collections/contains.h"
#include "social/tournaments/common/TournamentFeature.h"

void TeamCollectionMilestone::Members(MemberList& m) {
    m("rp", RequiredPoints, AtLeast(1, "Points of the whole team"));
    m("r", Rewards);
}

void TeamCollectionTieredMilestone::Members(MemberList& m) { m("mr", MilestoneRewards); }

void TeamCollectionMetaData::Members(MemberList& m) {
    m("tmr", TieredMilestoneRewards, "What all members can claim, for each tier of teams");
    m("lr", LeaderboardRewards,
      "Rewards for the best members at the end, beginning with the first");
    m("th", Theme, "Names a folder in content/Themes/TeamCollection");
}

void TeamCollectionState::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    m("tj", TeamJoined);
    m("tid", TournamentId);
    m("ja", JoinedProfileId);
    m("oj", HasNoPointsYet);
    m("mc", MilestonesClaimed);
    m("lsp", LastSeenMilestoneProgress);
    m("tier", Tier);
    m("plt", PlayerLeftTeam);
    m("up", UnsubmittedPoints, AtLeast(0));
    m("st", SentTotal);
    m("sp", SentPoints);
    m("ep", EndPaid);
}

bool TeamCollectionFeatureHandler::HasProgress(const ActivatedFeatureInstanceData& run,
                                               const IUserSettings&) const {
    const auto state = run.GetCustomInstanceData<TeamCollectionState>();
    return !state->TournamentId.empty() && !state->HasNoPointsYet;
}

// False for players who aren't signed in: their account may have joined the run on another device,
// so a run that they end is only over on this one.
bool TeamCollectionFeatureHandler::HasJoined(const ActivatedFeatureInstanceData& run) const {
    return account_.IsUserLoggedIn() &&
           !run.GetCustomInstanceData<TeamCollectionState>()->TeamJoined.empty();
}

// ---------------------------------------------------------------- merging
namespace {
using Progress = std::vector<TeamCollectionMilestoneProgressData>;

// Compares the shelves one by one, except the last. Returns the save with more progress on the
// first shelf that differs.
const Progress& FindHighestProgress(const Progress& current, const Progress& cloud) {
    for (std::size_t i = 0; i + 1 < cloud.size() && i < current.size(); ++i)
        if (current[i].MilestoneProgress != cloud[i].MilestoneProgress)
            return cloud[i].MilestoneProgress > current[i].MilestoneProgress ? cloud : current;
    return cloud.empty() ? current : cloud;
}

const std::string& FirstNonEmpty(const std::string& current, const std::string& cloud) {
    return current.empty() ? cloud : current;
}
}  // namespace

// If the player has joined on one device, they've joined on both. If the teams are different, it's
// unclear which one counts, so the player counts as having left. If a guest has joined on this
// device and the account on another, the account's state replaces the guest's, with its team and
// its chests.
void TeamCollectionFeatureHandler::MergeFeatureInstanceStates(
    TeamCollectionState& toMerge, const TeamCollectionState& current,
    const TeamCollectionState& cloud) const {
    if (!current.JoinedProfileId.empty() && !cloud.JoinedProfileId.empty() &&
        current.JoinedProfileId != cloud.JoinedProfileId) {
        toMerge = cloud;
        toMerge.EndPaid = current.EndPaid || cloud.EndPaid;
        return;
    }
    toMerge = current;
    toMerge.TeamJoined = FirstNonEmpty(current.TeamJoined, cloud.TeamJoined);
    toMerge.TournamentId = FirstNonEmpty(current.TournamentId, cloud.TournamentId);
    toMerge.JoinedProfileId = FirstNonEmpty(current.JoinedProfileId, cloud.JoinedProfileId);
    toMerge.HasNoPointsYet = (current.TournamentId.empty() || current.HasNoPointsYet) &&
                             (cloud.TournamentId.empty() || cloud.HasNoPointsYet);
    toMerge.Tier = current.Tier < 0 ? cloud.Tier : current.Tier;
    const bool differ = !current.TeamJoined.empty() && !cloud.TeamJoined.empty() &&
                        current.TeamJoined != cloud.TeamJoined;
    toMerge.PlayerLeftTeam = differ || current.PlayerLeftTeam || cloud.PlayerLeftTeam;
    toMerge.EndPaid = current.EndPaid || cloud.EndPaid;
    if (cloud.UnsubmittedPoints > current.UnsubmittedPoints) {
        toMerge.UnsubmittedPoints = cloud.UnsubmittedPoints;
        toMerge.SentTotal = cloud.SentTotal;
        toMerge.SentPoints = cloud.SentPoints;
    }
    toMerge.LastSeenMilestoneProgress =
        FindHighestProgress(current.LastSeenMilestoneProgress, cloud.LastSeenMilestoneProgress);
    for (const int id : cloud.MilestonesClaimed)
        if (!Contains(toMerge.MilestonesClaimed, id)) toMerge.MilestonesClaimed.push_back(id);
}

// Picks the earlier run if prizes may be waiting there. Nothing is lost in the later run: when the
// player joins it again, the service still has their points, and chests can't be opened twice. If
// there are three weeks or more between the two, the later run wins, because the notes about paid
// prizes may be gone: CommonPresents.cpp only keeps the last 400. A guest's run never pays the
// account. The runs are compared by their start, because the end of a cancelled run isn't the real
// one.
ActivatedFeature TeamCollectionFeatureHandler::PickInstance(const ActivatedFeature& current,
                                                            const ActivatedFeature& cloud) const {
    const auto startOf = [](const ActivatedFeature& run) {
        return run->GetFeatureData().StartUnixTime;
    };
    const bool isOursLater = startOf(current) >= startOf(cloud);
    const ActivatedFeature &earlier = isOursLater ? cloud : current,
                           &later = isOursLater ? current : cloud;
    const auto waiting = earlier->GetCustomInstanceData<TeamCollectionState>(),
               next = later->GetCustomInstanceData<TeamCollectionState>();
    constexpr std::int64_t threeWeeks = 21 * 24 * 3600;
    // This device may not know about points that were won on another one.
    const bool mayHavePoints =
        !waiting->HasNoPointsYet || next->HasNoPointsYet || next->TeamJoined.empty();
    const bool isWaiting = !waiting->TeamJoined.empty() && mayHavePoints &&
                           !tournaments::MustRejoin(waiting->JoinedProfileId, account_) &&
                           !waiting->PlayerLeftTeam && !waiting->EndPaid &&
                           startOf(later) - startOf(earlier) < threeWeeks;
    return isWaiting ? earlier : later;
}
