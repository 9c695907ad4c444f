#pragma once
#include "ITeamUserAccount.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct IAccount;

namespace teams {
// The last team that the service has sent, and the profile that it belongs to.
class TeamCache {
public:
    const Team& GetCachedTeam() const { return team_; }
    const std::string& ProfileId() const { return stored_.ProfileId; }
    void SetCachedTeam(Team team, const std::string& profileId);

private:
    struct Stored : TeamData {
        std::string ProfileId;
        void Members(MemberList& m) {
            TeamData::Members(m);
            m("profile", ProfileId);
        }
    };

    PlayerPrefsSignedString slot_{"Team", "MyTeam"};
    LocalStorageJSONObject<Stored> storage_{slot_};
    Stored stored_ = storage_.Load();
    Team team_{stored_};
};

class TeamUserAccount final : public ITeamUserAccount {
public:
    TeamUserAccount(const IAccount& account, TeamCache& cache) : account_(account), cache_(cache) {}

    const std::string& MyProfileId() const override;
    const std::string& MyCountry() const override;
    TeamUser MyTeamUser() const override;
    // If another player has signed in, there is no team until the service has sent theirs.
    Team MyTeam() const override;
    bool IsTeamKnown() const override;
    void UpdateMyTeamSettingsLocally(const TeamSettings& settings) override;

private:
    const IAccount& account_;
    TeamCache& cache_;
};
}  // namespace teams
