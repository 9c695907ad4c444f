// A team and its members, as the service sends them and as the player's own team is stored. Levels
// count from 0; players see them counted from 1.
#pragma once
#include "cloud/accounts/Profile.h"

#include <memory>
#include <vector>

struct TeamDTO;
struct TeamUserDTO;

namespace teams {
class TeamUser;

namespace TeamTypes {
inline constexpr const char *OPEN = "open", *CLOSED = "closed";
}

constexpr int GetHumanNumber(int zeroIndexNumber) { return zeroIndexNumber + 1; }

struct TeamUserData : Profile {
    int Score = 0, Helps = 0;

    static TeamUserData From(const TeamUserDTO& sent);
    void Members(MemberList& m) {
        Profile::Members(m);
        m("score", Score);
        m("helps", Helps);
    }
};

struct TeamData {
    // The names in TeamDTO. Requests list the fields that they need by these names. If the one for
    // members differs, the service leaves the members out. The stored team has the same names.
    static constexpr const char *ID_PROPERTY_NAME = "_id", *NAME_PROPERTY_NAME = "name",
                                *DESCRIPTION_PROPERTY_NAME = "description",
                                *TYPE_PROPERTY_NAME = "type", *BANNER_PROPERTY_NAME = "banner",
                                *REQUIRED_LEVEL_PROPERTY_NAME = "requiredLevel",
                                *OWNER_PROPERTY_NAME = "owner", *MEMBERS_PROPERTY_NAME = "members",
                                *MEMBER_COUNT_PROPERTY_NAME = "membersCount",
                                *COUNTRY_PROPERTY_NAME = "country", *SCORE_PROPERTY_NAME = "score",
                                *WEEKLY_HELPS_PROPERTY_NAME = "helps",
                                *SETTINGS_PROPERTY_NAME = "settings";
    static constexpr int MAX_MEMBER_COUNT = 30;  // only shown; the limit is in service/Teams.h

    std::string Id;  // empty if there is no team
    std::string Name, Description, Type, Banner;
    int RequiredLevel = 0;
    std::string OwnerId;
    std::vector<TeamUserData> AllMembers;  // only if they were requested
    int MemberCount = 0;
    std::string Country;
    int Score = 0, WeeklyHelps = 0;
    Json Settings;  // settings of other features, even unknown ones

    static TeamData From(const TeamDTO& sent);
    void Members(MemberList& m);
};

// The settings that the team's owner can change.
struct TeamSettings {
    std::string Name, Description, Type, Banner;
    int RequiredLevel = 0;

    bool IsTeamClosed() const { return Type == TeamTypes::CLOSED; }
    bool operator==(const TeamSettings&) const = default;
    void Members(MemberList& m);
};

// All copies share their data. By default, the id is empty, which means that there is no team.
class Team {
public:
    Team() = default;
    explicit Team(TeamData data) : data_(std::make_shared<TeamData>(std::move(data))) {}

    const std::string& Id() const { return data_->Id; }
    bool Exists() const { return !Id().empty(); }
    const std::string& Name() const { return data_->Name; }
    const std::string& Description() const { return data_->Description; }
    const std::string& Type() const { return data_->Type; }
    const std::string& Banner() const { return data_->Banner; }
    int RequiredLevel() const { return data_->RequiredLevel; }
    int RequiredLevelHumanNumber() const { return GetHumanNumber(RequiredLevel()); }
    const std::string& OwnerId() const { return data_->OwnerId; }
    int MemberCount() const { return data_->MemberCount; }  // even if AllMembers is empty
    const std::string& Country() const { return data_->Country; }
    int Score() const { return data_->Score; }
    int WeeklyHelps() const { return data_->WeeklyHelps; }
    bool IsClosed() const { return Type() == TeamTypes::CLOSED; }
    std::vector<TeamUser> GetMembers() const;
    const Json& Settings() const { return data_->Settings; }

    TeamSettings GetTeamSettings() const;
    void ApplyTeamSettings(const TeamSettings& settings);
    const TeamData& GetData() const { return *data_; }
    bool operator==(const Team& other) const { return Id() == other.Id(); }

private:
    std::shared_ptr<TeamData> data_ = std::make_shared<TeamData>();
};

// A player and their team, if they have one.
class TeamUser {
public:
    explicit TeamUser(TeamUserData data, Team team = {})
        : data_(std::move(data)), team_(std::move(team)) {}
    static TeamUser CreateFromProfileData(const Profile& profile, Team team = {});

    const std::string& Id() const { return data_.Id; }
    const std::string& Name() const { return data_.Name; }
    const ::Avatar& Avatar() const { return data_.Avatar; }
    const std::string& Country() const { return data_.Country; }
    const std::string& UserId() const { return data_.UserId; }
    int Score() const { return data_.Score; }
    int Helps() const { return data_.Helps; }
    int Level() const;
    int HumanLevel() const { return GetHumanNumber(Level()); }

    const std::string& TeamId() const { return team_.Id(); }
    const std::string& TeamName() const { return team_.Name(); }
    const std::string& TeamBanner() const { return team_.Banner(); }
    bool HasTeam() const { return team_.Exists(); }
    bool IsTeamOwner() const { return !team_.OwnerId().empty() && team_.OwnerId() == Id(); }
    bool operator==(const TeamUser& other) const { return Id() == other.Id(); }

private:
    TeamUserData data_;
    Team team_;
};

// These put the best first.
std::vector<Team> SortByScore(std::vector<Team> teams);
std::vector<TeamUser> SortByScore(std::vector<TeamUser> users);
std::vector<TeamUser> SortByHelpAndLevel(std::vector<TeamUser> users);

// Compares timestamps from the service. An invalid one counts as earlier than any valid one.
int CompareTimestamps(const std::string& a, const std::string& b);
inline bool IsTimeALaterThanTimeB(const std::string& a, const std::string& b) {
    return CompareTimestamps(a, b) > 0;
}
}  // namespace teams
