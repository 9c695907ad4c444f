#include "TeamCollectionMainViewUxData.h"

#include "social/teamevents/TeamCollectionStandings.h"

void TeamCollectionMainViewUxData::LeaderboardEntry::Members(MemberList& m) {
    m("entryName", entryName);
    m("points", points, AtLeast(0));
}

void TeamCollectionMainViewUxData::Members(MemberList& m) {
    m("teamName", teamName);
    m("teamBanner", teamBanner);
    m("playerEntry", playerEntry);
    m("leaderboardEntries", leaderboardEntries, "The other members");
    m("milestones", milestones);
    m("leaderboardRewards", leaderboardRewards);
    m("lastSeenProgress", lastSeenProgress, "With the points of each milestone as \"mid\"");
}

teams::Team TeamCollectionMainViewUxData::Team() const {
    return teams::Team({.Id = "sample", .Name = teamName, .Banner = teamBanner});
}

static tournaments::TournamentLeaderboardEntry MakeMember(
    const TeamCollectionMainViewUxData::LeaderboardEntry& member, tournaments::EntryType type) {
    return {member.entryName, member.points, type,
            std::make_shared<tournaments::LeaderboardUser>(Avatar(), member.entryName)};
}

TeamCollectionMainViewData TeamCollectionMainViewUxData::Data() const {
    static const TeamTournamentRankResolver ranks;
    tournaments::LeaderboardEntries members = {
        MakeMember(playerEntry, tournaments::EntryType::LocalUserSubmitted)};
    for (const LeaderboardEntry& member : leaderboardEntries)
        members.push_back(MakeMember(member, tournaments::EntryType::OtherUser));
    const auto standings =
        std::make_shared<tournaments::TournamentLeaderboard>(std::move(members), ranks);
    const int points = standings->GetTotalScore();
    return {standings, leaderboardRewards, CalculateShelves(milestones, points, lastSeenProgress),
            points, milestones.empty() ? 0 : milestones.back().RequiredPoints};
}
