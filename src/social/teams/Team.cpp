/*
 * Converts the service's records of teams and members into the game's own data, names their
 * fields, and sorts and compares the results. Team is a handle to data that its copies share, and
 * TeamUser pairs one member's data with such a handle. A change of settings through one Team
 * therefore shows in its other copies and in the users made from it.
 */
#include "Team.h"

#include "cloud/accounts/PublicData.h"
#include "cloud/requests/TeamRecords.h"
#include "foundation/time/date.h"

#include <algorithm>
#include <functional>

namespace teams {
TeamUserData TeamUserData::From(const TeamUserDTO& sent) {
    return {Profile::From(sent), sent.Score, sent.Helps};
}

// The values follow the order of the fields in TeamData, so a new field there needs its place
// here. The empty braces stand for AllMembers, which the loop fills. Any type but closed becomes
// open.
TeamData TeamData::From(const TeamDTO& sent) {
    TeamData data{
        sent.Id,           sent.Name,
        sent.Description,  sent.Type == TeamType::closed ? TeamTypes::CLOSED : TeamTypes::OPEN,
        sent.Banner,       sent.RequiredLevel,
        sent.Owner,        {},
        sent.MembersCount, sent.Country,
        sent.Score,        sent.Helps,
        sent.Settings};
    for (const TeamUserDTO& member : sent.AllMembers)
        data.AllMembers.push_back(TeamUserData::From(member));
    return data;
}

void TeamData::Members(MemberList& m) {
    m(ID_PROPERTY_NAME, Id);
    m(NAME_PROPERTY_NAME, Name);
    m(DESCRIPTION_PROPERTY_NAME, Description);
    m(TYPE_PROPERTY_NAME, Type);
    m(BANNER_PROPERTY_NAME, Banner);
    m(REQUIRED_LEVEL_PROPERTY_NAME, RequiredLevel);
    m(OWNER_PROPERTY_NAME, OwnerId);
    m(MEMBERS_PROPERTY_NAME, AllMembers);
    m(MEMBER_COUNT_PROPERTY_NAME, MemberCount);
    m(COUNTRY_PROPERTY_NAME, Country);
    m(SCORE_PROPERTY_NAME, Score);
    m(WEEKLY_HELPS_PROPERTY_NAME, WeeklyHelps);
    m(SETTINGS_PROPERTY_NAME, Settings);
}

void TeamSettings::Members(MemberList& m) {
    m("Name", Name);
    m("Description", Description);
    m("Type", Type);
    m("Banner", Banner);
    m("RequiredLevel", RequiredLevel);
}

// The list is empty if the members weren't requested, even if MemberCount is 12.
std::vector<TeamUser> Team::GetMembers() const {
    std::vector<TeamUser> members;
    for (const TeamUserData& member : data_->AllMembers) members.emplace_back(member, *this);
    return members;
}

TeamSettings Team::GetTeamSettings() const {
    return {Name(), Description(), Type(), Banner(), RequiredLevel()};
}

// Writes into the shared data, so it changes every copy of this team. The id, owner, members and
// scores stay as they are.
void Team::ApplyTeamSettings(const TeamSettings& settings) {
    data_->Name = settings.Name;
    data_->Description = settings.Description;
    data_->Type = settings.Type;
    data_->Banner = settings.Banner;
    data_->RequiredLevel = settings.RequiredLevel;
}

// Only the profile is given, so Score and Helps stay 0.
TeamUser TeamUser::CreateFromProfileData(const Profile& profile, Team team) {
    return TeamUser({profile}, std::move(team));
}

int TeamUser::Level() const { return ProfileProgressProvider().GetProgress(data_); }

// ---------------------------------------------------------------- sorting
std::vector<Team> SortByScore(std::vector<Team> teams) {
    // Stable, so teams with equal scores keep the order in which they came.
    std::ranges::stable_sort(teams, std::greater(), &Team::Score);
    return teams;
}

std::vector<TeamUser> SortByScore(std::vector<TeamUser> users) {
    std::ranges::stable_sort(users, std::greater(), &TeamUser::Score);
    return users;
}

std::vector<TeamUser> SortByHelpAndLevel(std::vector<TeamUser> users) {
    // Level and helps count alike: level 40 with 5 helps gives 45 and comes before level 43 with 1
    // help, which gives 44.
    std::ranges::stable_sort(users, std::greater(),
                             [](const TeamUser& user) { return user.Level() + user.Helps(); });
    return users;
}

static std::optional<DateTime> ReadTimestamp(const std::string& text) {
    DateTime time;
    return FromText(text, time) ? std::optional(time.ToUtc()) : std::nullopt;
}

int CompareTimestamps(const std::string& a, const std::string& b) {
    const auto timeA = ReadTimestamp(a), timeB = ReadTimestamp(b);
    // A valid a with an invalid b gives 1 - 0 = 1, the reverse gives -1, and two invalid ones
    // count as equal.
    if (!timeA || !timeB) return int(bool(timeA)) - int(bool(timeB));
    return *timeA < *timeB ? -1 : *timeB < *timeA;
}
}  // namespace teams
