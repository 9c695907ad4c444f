// Keeps what players see of each other: a profile for each player, with name, face and progress.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/ProfileRecords.h"
#include "engine/host/facts.h"
#include "foundation/random/guid.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"
#include "service/KnownPlayers.h"
#include "service/Page.h"
#include "service/Subject.h"

namespace {
template <class T> T StoredRecord(const Json& text) {
    return JsonSerializer::Decode<T>(text.Text()).value_or(T());
}

// Players without a profile get an empty result, not an error.
ProfileResult ProfileOf(const Caller& caller) {
    ProfileResult result{FindPlayerProfile(caller.data, caller.profile)};
    if (!result.Profile) return result;
    result.Profile->UserId = caller.user;
    result.Profile->DeviceId = caller.device;
    return result;
}

// Returns an empty string if the name is valid. Also refuses names that no game would send. The
// limits must allow all names that ProfileEditView accepts: up to 20 letters, and as few as two if
// they're Chinese. Otherwise players can't save their profile.
std::string FindNameProblem(std::string_view name) {
    constexpr int shortest = 2, longest = 20;
    if (CountLetters(name) > longest) return Format("A name can have at most {0} letters", longest);
    int seen = 0;
    while (!name.empty()) {
        const char32_t letter = TakeLetter(name);
        if (IsControl(letter))
            return "A name can't contain line breaks or other control characters";
        seen += !IsBlank(letter);
    }
    return seen < shortest ? Format("A name must have at least {0} letters", shortest) : "";
}

Reply<ProfileResult> ChangeProfile(const Caller& caller,
                                   const CreateOrUpdateProfileParameters& asked) {
    if (!ProfileOf(caller).Profile) return Refusal{ReturnCode::ProfileMissing, "No profile"};
    if (asked.UserName) {
        if (std::string why = FindNameProblem(*asked.UserName); !why.empty())
            return Refusal{ReturnCode::ValidationError, std::move(why)};
        caller.data.Execute("UPDATE profiles SET name = ? WHERE id = ?", *asked.UserName,
                            caller.profile);
    }
    if (asked.Avatar)
        caller.data.Execute("UPDATE profiles SET avatar = ? WHERE id = ?",
                            JsonSerializer::Encode(*asked.Avatar), caller.profile);
    caller.data.Execute("UPDATE profiles SET data = ? WHERE id = ?",
                        JsonSerializer::Encode(asked.PublicData), caller.profile);
    return ProfileOf(caller);
}

// If the player already has a profile, returns it, because the game may not have received it the
// first time. After signing in, the profile is the same on all devices.
Reply<ProfileResult> MakeProfile(Caller caller, const CreateOrUpdateProfileParameters& asked,
                                 const std::string& country) {
    if (ProfileResult known = ProfileOf(caller); known.Profile) return known;
    if (!asked.UserName) return Refusal{ReturnCode::ValidationError, "No name"};
    caller.profile = NewGuid();
    caller.data.Execute("INSERT INTO profiles (id, country) VALUES (?, ?)", caller.profile,
                        country);
    caller.data.Execute(
        "UPDATE devices SET profile = ? WHERE id = ? OR (user = ? AND user <> '' AND profile = '')",
        caller.profile, caller.device, caller.user);
    return ChangeProfile(caller, asked);
}

Outcome RenameProfile(const Caller& player, const std::string& name) {
    if (std::string why = FindNameProblem(name); !why.empty())
        return std::unexpected(std::move(why));
    if (!player.data.Execute("UPDATE profiles SET name = ? WHERE id = ?", name, player.profile))
        return std::unexpected("The player has no profile yet. Create one with Player.Name");
    return "";
}

void ShowProfiles(Page& page, Database& data) {
    page.Title("Profiles");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row : data.Query("SELECT name, avatar, data FROM profiles ORDER BY name"))
        rows.push_back({row[0].Text(), StoredRecord<AvatarDTO>(row[1]).Value.value_or(""),
                        std::to_string(LevelOf(StoredRecord<Json>(row[2])))});
    if (rows.empty()) return page.Text("None yet.");
    page.Table({"name", "picture", "level"}, rows);
    page.Action("Rename");
}
}  // namespace

void AddProfiles(Subject& subject) {
    subject.CreateTable("profiles",
                        "id TEXT PRIMARY KEY, name TEXT DEFAULT '', avatar TEXT DEFAULT '{}', "
                        "country TEXT, data TEXT DEFAULT '{}'");
    subject.AddEndpoint(Endpoints::GetProfile,
                        [](const Caller& caller, const NullParameters&) -> Reply<ProfileResult> {
                            return ProfileOf(caller);
                        });
    subject.AddEndpoint(Endpoints::CreateProfile,
                        [country = hostFacts.country](const auto& caller, const auto& asked) {
                            return MakeProfile(caller, asked, country);
                        });
    subject.AddEndpoint(Endpoints::UpdateProfile, ChangeProfile);
    subject.OnUserDeleted([](Database& data, const Subject::DeletedAccount& leaver) {
        data.Execute("DELETE FROM profiles WHERE id = ?", leaver.profile);
        data.Execute("UPDATE devices SET profile = '', own = '' WHERE profile = ?", leaver.profile);
    });
    subject.Count("profiles", [](Database& data) {
        return data.Query("SELECT count(*) FROM profiles")[0][0].Integer();
    });
    subject.Action(
        "Rename", "Renames the player's profile, as another device would", {{"name"}},
        [](const Caller& player, std::string name) { return RenameProfile(player, name); });
    subject.ShowOnPage(ShowProfiles);
}
