// Records for the player's account on the service, and for those of friends.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"

#include <optional>
#include <string_view>
#include <vector>

// The service's error for requests that are signed for a user whose account was deleted on another
// device. Don't change this text, because older games compare it.
inline constexpr std::string_view accountDeletedError = "This account was deleted";

struct UserInformationDTO {
    std::optional<std::string> AccessToken, ExternalId, PreviousExternalId;
    std::optional<std::string> MigrateFromExternalId;  // the earlier sign-in of a moved account
    std::optional<std::vector<std::string>> FriendIds;
    std::optional<std::string> DisplayName;
    std::optional<bool> PushEnabled;
    std::optional<std::string> AccountType;

    void Members(MemberList& m) {
        m("accessToken", AccessToken);
        m("externalId", ExternalId);
        m("previousExternalId", PreviousExternalId);
        m("migrateFromExternalId", MigrateFromExternalId);
        m("friendIds", FriendIds);
        m("displayName", DisplayName);
        m("pushEnabled", PushEnabled);
        m("accountType", AccountType);
    }
};

struct CreateOrUpdateUserParameters {
    std::optional<UserInformationDTO> User;

    void Members(MemberList& m) { m("user", User); }
};

struct BasicCloudUserDTO {
    std::string ExternalId, Id, DisplayName, AccountType;

    void Members(MemberList& m) {
        m("externalId", ExternalId);
        m("_id", Id);
        m("displayName", DisplayName);
        m("accountType", AccountType);
    }
};

struct CloudUserDTO : BasicCloudUserDTO {
    // Signs this user's requests. Secrets in answers must also be listed in ErrorMessages.cpp,
    // otherwise they can get into the log.
    std::string AuthSecret;
    bool PushEnabled = false;

    void Members(MemberList& m) {
        BasicCloudUserDTO::Members(m);
        m("authSecret", AuthSecret);
        m("pushEnabled", PushEnabled);
    }
};

struct CreateOrUpdateUserResult {
    std::optional<CloudUserDTO> User;

    void Members(MemberList& m) { m("user", User); }
};

struct UserDeleteParameters {
    std::optional<std::string> UserId;

    void Members(MemberList& m) { m("userId", UserId); }
};

struct FriendUserSettingsDTO {
    std::string Id, UserId;
    Json PublicSettings;
    int Version = 0;

    void Members(MemberList& m) {
        m("_id", Id);
        m("userId", UserId);
        m("publicSettings", PublicSettings);
        m("version", Version);
    }
};

struct GetFriendsDataResult {
    std::vector<CloudUserDTO> Friends;
    std::vector<FriendUserSettingsDTO> Settings;

    void Members(MemberList& m) {
        m("friends", Friends);
        m("settings", Settings);
    }
};
