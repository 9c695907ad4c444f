/*
 * Gives access to the signed-in player's profile and stored team. The team is stored with a
 * profile id, and it only counts while that id matches the current profile.
 */
#include "TeamUserAccount.h"

#include "cloud/accounts/IAccount.h"

namespace teams {
void TeamCache::SetCachedTeam(Team team, const std::string& profileId) {
    team_ = std::move(team);
    // Reads from team_, so team_ must be set first.
    stored_ = {team_.GetData(), profileId};
    storage_.Save(stored_);
}

const std::string& TeamUserAccount::MyProfileId() const { return account_.GetProfile().Id; }
const std::string& TeamUserAccount::MyCountry() const { return account_.GetProfile().Country; }

TeamUser TeamUserAccount::MyTeamUser() const {
    return TeamUser::CreateFromProfileData(account_.GetProfile(), MyTeam());
}

Team TeamUserAccount::MyTeam() const { return IsTeamKnown() ? cache_.GetCachedTeam() : Team(); }

bool TeamUserAccount::IsTeamKnown() const {
    const std::string& me = MyProfileId();
    // Without the first check, two empty ids would match and make a team seem known.
    return !me.empty() && me == cache_.ProfileId();
}

void TeamUserAccount::UpdateMyTeamSettingsLocally(const TeamSettings& settings) {
    Team team = MyTeam();
    team.ApplyTeamSettings(settings);
    cache_.SetCachedTeam(team, MyProfileId());
    // Raised last, so that listeners already find the new settings.
    TeamChanged.Raise();
}
}  // namespace teams
