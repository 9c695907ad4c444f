// Keeps players' accounts, the devices on which they have signed in, and their friends.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/UserRecords.h"
#include "foundation/files/hash.h"
#include "foundation/random/guid.h"
#include "service/Page.h"
#include "service/Passes.h"
#include "service/Subject.h"

namespace {
// ---------------------------------------------------------------- signing in
std::string FindUserId(Database& data, const std::string& type, const std::string& externalId) {
    const auto known =
        data.Query("SELECT id FROM users WHERE type = ? AND external = ?", type, externalId);
    return known.empty() ? "" : known[0][0].Text();
}

std::string MakeUser(const Caller& caller, const std::string& type, const std::string& externalId) {
    std::string id = NewGuid();
    caller.data.Execute("INSERT INTO users (id, type, external, made) VALUES (?, ?, ?, ?)", id,
                        type, externalId, caller.now);
    return id;
}

// Moves the account on this device from its former external account to another one. If it isn't
// connected with the former one, creates a new account. Returns an empty string if the other
// external account already belongs to another account here, because two accounts are never merged.
std::string ChangeExternalAccount(const Caller& caller, const std::string& former,
                                  const std::string& type, const std::string& externalId) {
    const std::string taken = FindUserId(caller.data, type, externalId);
    if (!taken.empty()) return taken == caller.user ? taken : "";
    const int moved =
        caller.data.Execute("UPDATE users SET type = ?, external = ? WHERE id = ? AND external = ?",
                            type, externalId, caller.user, former);
    return moved ? caller.user : MakeUser(caller, type, externalId);
}

// The profile stays with the account. The device gets back the one that it had before signing in,
// if there was one.
void SignOutDevice(const Caller& caller) {
    caller.data.Execute("UPDATE users SET profile = ? WHERE id = ?", caller.profile, caller.user);
    caller.data.Execute("UPDATE devices SET user = '', secret = '', profile = own WHERE id = ?",
                        caller.device);
}

std::string ProfileOfUser(Database& data, const std::string& user) {
    const auto profiles = data.Query(
        "SELECT profile FROM users WHERE id = ? AND profile <> '' UNION ALL "
        "SELECT profile FROM devices WHERE user = ? AND profile <> ''",
        user, user);
    return profiles.empty() ? "" : profiles[0][0].Text();
}

// An account without a profile gets that of this device, and so do its other devices.
void SignInDevice(const Caller& caller, const std::string& user) {
    if (caller.user == user) return;
    if (!caller.user.empty()) SignOutDevice(caller);
    if (const std::string profile = ProfileOfUser(caller.data, user); profile.empty())
        caller.data.Execute("UPDATE devices SET own = '' WHERE id = ?", caller.device);
    else
        caller.data.Execute("UPDATE devices SET own = profile, profile = ? WHERE id = ?", profile,
                            caller.device);
    caller.data.Execute("UPDATE devices SET user = ?, former = ?, secret = ? WHERE id = ?", user,
                        user, ToHex(RandomBytes(32)), caller.device);
    caller.data.Execute("INSERT OR IGNORE INTO signed_in VALUES (?, ?)", user, caller.device);
    caller.data.Execute(
        "UPDATE devices SET profile = (SELECT profile FROM devices WHERE id = ?) "
        "WHERE user = ? AND profile = ''",
        caller.device, user);
}

void KeepFriends(Database& data, const std::string& user, const UserInformationDTO& told) {
    if (!told.FriendIds) return;
    data.Execute("DELETE FROM friends WHERE user = ?", user);
    for (const std::string& id : *told.FriendIds)
        data.Execute("INSERT OR IGNORE INTO friends VALUES (?, ?)", user, id);
}

CloudUserDTO UserOf(const Caller& caller, const std::string& user) {
    const Row known = caller.data
                          .Query(
                              "SELECT external, name, type, secret FROM users, devices "
                              "WHERE users.id = ? AND devices.id = ?",
                              user, caller.device)
                          .at(0);
    CloudUserDTO result;
    result.Id = user;
    result.ExternalId = known[0].Text();
    result.DisplayName = known[1].Text();
    result.AccountType = known[2].Text();
    result.AuthSecret = known[3].Text();
    return result;
}

// Only the token proves who the player is. Everything else is just what the game says.
Reply<CreateOrUpdateUserResult> RegisterUser(const Caller& caller,
                                             const CreateOrUpdateUserParameters& asked) {
    const UserInformationDTO told = asked.User.value_or(UserInformationDTO());
    const std::string type = told.AccountType.value_or("");
    if (type.empty()) return Refusal{ReturnCode::InvalidOrMissingDataInBody, "No user"};
    const auto holder = Passes::HolderOf(caller.data, told.AccessToken.value_or(""), caller.now);
    if (!holder || holder->id != told.ExternalId)
        return Refusal{ReturnCode::InvalidFacebookAccessToken, "The access token isn't valid"};
    std::string user =
        told.MigrateFromExternalId
            ? ChangeExternalAccount(caller, *told.MigrateFromExternalId, type, holder->id)
            : FindUserId(caller.data, type, holder->id);
    if (user.empty() && told.MigrateFromExternalId)
        return Refusal{ReturnCode::ExternalIDMigrationConflict,
                       "This external account already has an account here"};
    if (user.empty()) user = MakeUser(caller, type, holder->id);
    caller.data.Execute("UPDATE users SET name = ?, seen = ? WHERE id = ?", holder->name,
                        caller.now, user);
    SignInDevice(caller, user);
    KeepFriends(caller.data, user, told);
    return CreateOrUpdateUserResult{UserOf(caller, user)};
}

// ---------------------------------------------------------------- signing out and deleting
Reply<NullResult> SignOut(const Caller& caller, const NullParameters&) {
    SignOutDevice(caller);
    return NullResult();
}

// Also looks at the last user of each device, because older versions stored nothing else.
std::vector<Subject::DeletedAccount::Device> DevicesOf(Database& data, const std::string& user) {
    std::vector<Subject::DeletedAccount::Device> devices;
    for (const Row& row :
         data.Query("SELECT id, uid, install FROM devices WHERE ? IN (user, former) "
                    "OR id IN (SELECT device FROM signed_in WHERE user = ?)",
                    user, user))
        devices.push_back({row[0].Text(), row[1].Text(), row[2].Text()});
    return devices;
}

// The account's profile, and those that the player had before signing in. The game has already
// signed out on this device.
std::vector<std::string> ProfilesOf(const Caller& caller, const std::string& user) {
    std::vector<std::string> profiles{ProfileOfUser(caller.data, user)};
    for (const Row& row :
         caller.data.Query("SELECT own FROM devices WHERE own <> '' AND (id = ? OR user = ?)",
                           caller.device, user))
        profiles.push_back(row[0].Text());
    return profiles;
}

// Succeeds even if the account was already deleted, because games repeat requests.
Reply<NullResult> DeleteUser(const Caller& caller, const std::string& user, Subject& subject) {
    const auto allowed = caller.data.Query(
        "SELECT 1 FROM devices WHERE id = ? AND former = ? AND former <> ''", caller.device, user);
    if (allowed.empty())
        return Refusal{ReturnCode::NotAllowedOperation,
                       "This user wasn't the last one to sign in on this device"};
    const auto known = caller.data.Query("SELECT external FROM users WHERE id = ?", user);
    if (known.empty()) return NullResult();
    const auto devices = DevicesOf(caller.data, user);
    for (const std::string& profile : ProfilesOf(caller, user))
        subject.DeleteDataOf(caller.data, {user, profile, devices});
    Passes::Delete(caller.data, known[0][0].Text());
    return NullResult();
}

void ForgetUser(Database& data, const Subject::DeletedAccount& leaver) {
    data.Execute("DELETE FROM users WHERE id = ?", leaver.user);
    data.Execute("DELETE FROM friends WHERE user = ?", leaver.user);
    data.Execute("DELETE FROM signed_in WHERE user = ?", leaver.user);
    data.Execute(
        "UPDATE devices SET gone = user, user = '', secret = '', profile = '', own = '' "
        "WHERE user = ?",
        leaver.user);
}

// ---------------------------------------------------------------- friends
// Friends who have an account here. Their secrets aren't sent.
Reply<GetFriendsDataResult> ListFriends(const Caller& caller, const NullParameters&) {
    GetFriendsDataResult result;
    for (const Row& row : caller.data.Query(
             "SELECT users.id, external, name, type, documents.id, version, public FROM friends "
             "JOIN users ON external = friend LEFT JOIN documents ON documents.user = users.id "
             "WHERE friends.user = ? ORDER BY name",
             caller.user)) {
        CloudUserDTO one;
        one.Id = row[0].Text();
        one.ExternalId = row[1].Text();
        one.DisplayName = row[2].Text();
        one.AccountType = row[3].Text();
        result.Friends.push_back(std::move(one));
        if (row[4].Is() == Json::Kind::Null) continue;
        result.Settings.push_back({row[4].Text(), row[0].Text(),
                                   JsonSerializer::Decode<Json>(row[6].Text()).value_or(Json()),
                                   int(row[5].Integer())});
    }
    return result;
}

// ---------------------------------------------------------------- the page
void ShowUsers(Page& page, Database& data) {
    page.Title("Accounts");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row : data.Query(
             "SELECT name, type, seen, (SELECT group_concat(substr(install, 1, 8), ', ') FROM "
             "devices WHERE devices.user = users.id), version, length(private) + "
             "length(public) FROM users LEFT JOIN documents ON documents.user = users.id "
             "ORDER BY seen DESC"))
        rows.push_back({row[0].Text(), row[3].Text(), Ago(row[2].Integer()),
                        row[4].Is() == Json::Kind::Null ? "none" : row[4].AsText(),
                        std::to_string((row[5].Integer() + 1023) / 1024) + " KB"});
    if (rows.empty()) return page.Text("Nobody has signed in yet.");
    page.Table({"player", "devices", "last signed in", "version of the document", "size"}, rows);
}
}  // namespace

void AddUsers(Subject& subject) {
    subject.CreateTable("users",
                        "id TEXT PRIMARY KEY, type TEXT, external TEXT, name TEXT DEFAULT '', "
                        "profile TEXT DEFAULT '', made INT, seen INT, UNIQUE (type, external)");
    subject.CreateTable("friends", "user TEXT, friend TEXT, PRIMARY KEY (user, friend)");
    // Keeps the devices on which each user has ever signed in.
    subject.CreateTable("signed_in", "user TEXT, device TEXT, PRIMARY KEY (user, device)");
    subject.AddEndpoint(Endpoints::CreateOrUpdateUser, RegisterUser);
    subject.AddEndpoint(Endpoints::LogoutFromDeviceUser, SignOut);
    subject.AddEndpoint(Endpoints::LogoutFromCurrentDevice, SignOut);
    subject.AddEndpoint(Endpoints::UserDelete2,
                        [&subject](const Caller& caller, const UserDeleteParameters& asked) {
                            return DeleteUser(caller, asked.UserId.value_or(""), subject);
                        });
    subject.AddEndpoint(Endpoints::GetFriendsData, ListFriends);
    subject.OnUserDeleted(ForgetUser);
    subject.Count("users", [](Database& data) {
        return data.Query("SELECT count(*) FROM users")[0][0].Integer();
    });
    subject.ShowOnPage(ShowUsers);
}
