// Records for teams: members, searching and joining, chat, and requests for help.
#pragma once
#include "ProfileRecords.h"

// These names are in lower case, because the service sends them. Numbers can be read as well.
NAMED_ENUM(TeamType, open = 0, closed = 1)

// ---------------------------------------------------------------- teams and members

struct TeamUserDTO : ProfileDTO {
    int Score = 0, Helps = 0;

    void Members(MemberList& m) {
        ProfileDTO::Members(m);
        m("score", Score);
        m("helps", Helps);
    }
};

struct TeamDTO {
    TeamType Type = TeamType::open;
    std::string Id, Name, Description, Banner;
    int RequiredLevel = 0;
    std::string Owner;
    std::vector<TeamUserDTO> AllMembers;
    int MembersCount = 0;
    std::string Country;
    int Score = 0, Helps = 0;
    Json Settings;

    void Members(MemberList& m) {
        m("type", Type);
        m("_id", Id);
        m("name", Name);
        m("description", Description);
        m("banner", Banner);
        m("requiredLevel", RequiredLevel);
        m("owner", Owner);
        m("members", AllMembers);
        m("membersCount", MembersCount);
        m("country", Country);
        m("score", Score);
        m("helps", Helps);
        m("settings", Settings);
    }
};

struct TeamUserWithTeamDTO {
    std::optional<TeamUserDTO> Profile;
    std::optional<TeamDTO> Team;

    void Members(MemberList& m) {
        m("profile", Profile);
        m("team", Team);
    }
};

struct TeamIdDTO {
    std::string Id;

    void Members(MemberList& m) { m("_id", Id); }
};

struct CreateTeamParametersTeam {
    std::optional<std::string> Name, Description, Type, Banner;
    int RequiredLevel = 0;

    void Members(MemberList& m) {
        m("name", Name);
        m("description", Description);
        m("type", Type);
        m("banner", Banner);
        m("requiredLevel", RequiredLevel);
    }
};

struct CreateTeamParameters {
    std::optional<CreateTeamParametersTeam> Team;

    void Members(MemberList& m) { m("team", Team); }
};

struct CreateTeamResult {
    std::optional<TeamIdDTO> Team;

    void Members(MemberList& m) { m("team", Team); }
};

struct UpdateTeamParameters {
    std::optional<CreateTeamParametersTeam> Team;

    void Members(MemberList& m) { m("team", Team); }
};

struct GetTeamParameters {
    std::optional<std::string> TeamId;
    std::optional<std::vector<std::string>> Fields;

    void Members(MemberList& m) {
        m("teamId", TeamId);
        m("fields", Fields);
    }
};

struct GetTeamResult {
    std::optional<TeamDTO> Team;

    void Members(MemberList& m) { m("team", Team); }
};

struct PatchTeamSettingsParameters {
    Json Set;
    Json Unset;

    void Members(MemberList& m) {
        m("set", Set);
        m("unset", Unset);
    }
};

struct PatchTeamSettingsResult {
    Json Settings;

    void Members(MemberList& m) { m("settings", Settings); }
};

struct ChangeTeamOwnerParameters {
    std::optional<std::string> NewOwnerId;

    void Members(MemberList& m) { m("newOwnerId", NewOwnerId); }
};

struct RemoveTeamMemberParameters {
    std::optional<std::string> ProfileId;

    void Members(MemberList& m) { m("profileId", ProfileId); }
};

struct JoinTeamParameters {
    std::optional<std::string> TeamId;

    void Members(MemberList& m) { m("teamId", TeamId); }
};

struct JoinTeamRequestParameters {
    std::optional<std::string> TeamId;

    void Members(MemberList& m) { m("teamId", TeamId); }
};

// ---------------------------------------------------------------- finding teams

struct TeamSearchFilterDTO {
    std::optional<std::string> Country, Name;
    std::optional<int> MaxRequiredLevel;
    std::optional<bool> Full;
    std::optional<std::string> Type;

    void Members(MemberList& m) {
        m("country", Country);
        m("name", Name);
        m("maxRequiredLevel", MaxRequiredLevel);
        m("full", Full);
        m("type", Type);
    }
};

struct SearchTeamParameters {
    std::optional<TeamSearchFilterDTO> Filters;
    std::optional<std::string> SortField;
    std::optional<bool> Descending;
    std::optional<int> MaxResults;

    void Members(MemberList& m) {
        m("filters", Filters);
        m("sortField", SortField);
        m("descending", Descending);
        m("maxResults", MaxResults);
    }
};

struct SearchTeamResult {
    std::vector<TeamDTO> Teams;

    void Members(MemberList& m) { m("teams", Teams); }
};

struct GetTeamLeaderboardParameters {
    std::optional<std::string> Country;
    std::optional<int> MaxResults;

    void Members(MemberList& m) {
        m("country", Country);
        m("maxResults", MaxResults);
    }
};

struct GetTeamLeaderboardResult {
    std::vector<TeamDTO> Teams;

    void Members(MemberList& m) { m("teams", Teams); }
};

struct GetTeamUserLeaderboardParameters {
    std::optional<std::string> Country;
    std::optional<int> MaxResults;

    void Members(MemberList& m) {
        m("country", Country);
        m("maxResults", MaxResults);
    }
};

struct GetTeamUserLeaderboardResult {
    std::vector<TeamUserWithTeamDTO> Profiles;

    void Members(MemberList& m) { m("profiles", Profiles); }
};

struct GetFriendsInTeamsResult {
    std::vector<TeamUserWithTeamDTO> Friends;

    void Members(MemberList& m) { m("friends", Friends); }
};

// ---------------------------------------------------------------- invites, requests to join

struct CreateTeamInviteParameters {
    std::optional<std::string> InvitedProfileId;

    void Members(MemberList& m) { m("invitedProfileId", InvitedProfileId); }
};

struct RespondToTeamInviteParameters {
    std::optional<std::string> InviteId;

    void Members(MemberList& m) { m("inviteId", InviteId); }
};

struct AcceptTeamInviteResult {
    std::string Outcome;

    void Members(MemberList& m) { m("outcome", Outcome); }
};

struct TeamInviteDTO {
    std::string Id, CreatedAt;
    std::optional<ProfileDTO> Inviter;
    std::optional<TeamDTO> Team;

    void Members(MemberList& m) {
        m("_id", Id);
        m("createdAt", CreatedAt);
        m("inviter", Inviter);
        m("team", Team);
    }
};

struct GetTeamInvitesResult {
    std::vector<TeamInviteDTO> Invites;

    void Members(MemberList& m) { m("invites", Invites); }
};

struct RespondToTeamJoinRequestParameters {
    std::optional<std::string> RequestId;

    void Members(MemberList& m) { m("requestId", RequestId); }
};

struct JoinRequestDTO {
    std::string Id, CreatedAt;
    std::optional<ProfileDTO> Profile;

    void Members(MemberList& m) {
        m("_id", Id);
        m("createdAt", CreatedAt);
        m("profile", Profile);
    }
};

struct GetJoinTeamRequestsResult {
    std::vector<JoinRequestDTO> JoinRequests;

    void Members(MemberList& m) { m("joinRequests", JoinRequests); }
};

struct TeamInboxGetNewCountParameters {
    std::optional<std::string> LastReceivedInboxTimestamp;

    void Members(MemberList& m) { m("lastReceivedInboxTimestamp", LastReceivedInboxTimestamp); }
};

struct TeamInboxGetNewCountResult {
    int Invites = 0, JoinRequests = 0;

    void Members(MemberList& m) {
        m("invites", Invites);
        m("joinRequests", JoinRequests);
    }
};

// ---------------------------------------------------------------- chat and requests for help

struct GetTeamChatParameters {
    std::optional<std::string> LastReceivedMessageId;
    std::optional<std::string> LastReceivedMessageTimestamp;
    std::optional<int> Limit;

    void Members(MemberList& m) {
        m("lastReceivedMessageId", LastReceivedMessageId);
        m("lastReceivedMessageTimestamp", LastReceivedMessageTimestamp);
        m("limit", Limit);
    }
};

struct ChatMessageDTO {
    std::string Id, Text;
    Json Meta;
    std::optional<ProfileDTO> Sender;
    std::string Team, Type, CreatedAt;

    void Members(MemberList& m) {
        m("_id", Id);
        m("text", Text);
        m("meta", Meta);
        m("sender", Sender);
        m("team", Team);
        m("type", Type);
        m("createdAt", CreatedAt);
    }
};

struct ReceivedItemsDTO {
    std::string Sender, SendDate;

    void Members(MemberList& m) {
        m("sender", Sender);
        m("sendDate", SendDate);
    }
};

struct LivesRequestDTO {
    std::string Id;
    std::optional<ProfileDTO> Profile;
    int Amount = 0;
    std::vector<ReceivedItemsDTO> ReceivedLives;
    std::string CreatedAt;

    void Members(MemberList& m) {
        m("_id", Id);
        m("profile", Profile);
        m("amount", Amount);
        m("receivedLives", ReceivedLives);
        m("createdAt", CreatedAt);
    }
};

struct BoostersRequestDTO {
    std::string Id;
    std::optional<ProfileDTO> Profile;
    int Amount = 0;
    std::vector<ReceivedItemsDTO> ReceivedItems;
    std::string CreatedAt;

    void Members(MemberList& m) {
        m("_id", Id);
        m("profile", Profile);
        m("amount", Amount);
        m("receivedItems", ReceivedItems);
        m("createdAt", CreatedAt);
    }
};

struct RequestTierBoosterDTO {
    int Helps = 0, Reward = 0;

    void Members(MemberList& m) {
        m("helps", Helps);
        m("reward", Reward);
    }
};

struct TierBoostersRequestDTO {
    std::string Id;
    std::optional<ProfileDTO> Profile;
    int Amount = 0;
    std::vector<ReceivedItemsDTO> ReceivedItems;
    std::string CreatedAt, Type;
    std::vector<RequestTierBoosterDTO> Tiers;

    void Members(MemberList& m) {
        m("_id", Id);
        m("profile", Profile);
        m("amount", Amount);
        m("receivedItems", ReceivedItems);
        m("createdAt", CreatedAt);
        m("type", Type);
        m("tiers", Tiers);
    }
};

struct LevelHelpAttemptDTO {
    std::optional<ProfileDTO> Profile;
    std::string AttemptedAt;
    bool PassedLevel = false;

    void Members(MemberList& m) {
        m("profile", Profile);
        m("attemptedAt", AttemptedAt);
        m("passedLevel", PassedLevel);
    }
};

struct LevelHelpRequestDTO {
    std::string Id;
    int Attempts = 0;
    std::string LevelDatabaseId;
    int LevelId = 0;
    std::string Team;
    bool Claimed = false;
    std::optional<ProfileDTO> Profile;
    std::vector<LevelHelpAttemptDTO> Helpers;
    std::string CreatedAt, UpdatedAt;

    void Members(MemberList& m) {
        m("_id", Id);
        m("attempts", Attempts);
        m("levelDatabaseId", LevelDatabaseId);
        m("levelId", LevelId);
        m("team", Team);
        m("claimed", Claimed);
        m("profile", Profile);
        m("helpers", Helpers);
        m("createdAt", CreatedAt);
        m("updatedAt", UpdatedAt);
    }
};

struct GetTeamChatResult {
    std::vector<ChatMessageDTO> Messages;
    std::vector<LivesRequestDTO> LifeRequests;
    std::vector<BoostersRequestDTO> HelpRequests;
    std::vector<TierBoostersRequestDTO> TierHelpRequests;
    std::vector<LevelHelpRequestDTO> LevelHelpRequests;
    bool FullRefresh = false;
    int OnlineMembersCount = 0;

    void Members(MemberList& m) {
        m("messages", Messages);
        m("lifeRequests", LifeRequests);
        m("helpRequests", HelpRequests);
        m("tierHelpRequests", TierHelpRequests);
        m("levelHelpRequests", LevelHelpRequests);
        m("fullRefresh", FullRefresh);
        m("onlineMembersCount", OnlineMembersCount);
    }
};

struct SendTeamChatMessageParameters {
    std::optional<std::string> Text;

    void Members(MemberList& m) { m("text", Text); }
};

struct CreatedItemRequestDTO {
    std::string Id;

    void Members(MemberList& m) { m("_id", Id); }
};

struct RequestLivesInTeamParameters {
    std::optional<int> Amount;
    std::optional<bool> KeepInventoryItemRequests;

    void Members(MemberList& m) {
        m("amount", Amount);
        m("keepInventoryItemRequests", KeepInventoryItemRequests);
    }
};

struct RequestLivesInTeamResult {
    std::optional<CreatedItemRequestDTO> LivesRequest;

    void Members(MemberList& m) { m("livesRequest", LivesRequest); }
};

struct SendLifeInTeamParameters {
    std::optional<std::string> LifeRequestId;

    void Members(MemberList& m) { m("lifeRequestId", LifeRequestId); }
};

struct RequestTierBoostersInTeamParameters {
    std::optional<std::vector<RequestTierBoosterDTO>> Tiers;
    std::optional<std::string> Type;
    std::optional<bool> KeepProfileLivesRequests;

    void Members(MemberList& m) {
        m("tiers", Tiers);
        m("type", Type);
        m("keepProfileLivesRequests", KeepProfileLivesRequests);
    }
};

struct RequestBoostersInTeamResult {
    std::optional<CreatedItemRequestDTO> InventoryItemRequest;

    void Members(MemberList& m) { m("inventoryItemRequest", InventoryItemRequest); }
};

struct SendTierBoosterInTeamParameters {
    std::optional<std::string> InventoryItemRequestId;

    void Members(MemberList& m) { m("inventoryItemRequestId", InventoryItemRequestId); }
};

struct ClaimBoostersInTeamParameters {
    std::optional<std::string> InventoryItemRequestId;

    void Members(MemberList& m) { m("inventoryItemRequestId", InventoryItemRequestId); }
};

struct InventoryTierItemDTO {
    std::string Id, Type;
    std::vector<RequestTierBoosterDTO> Tiers;
    int ReceivedHelps = 0;

    void Members(MemberList& m) {
        m("_id", Id);
        m("type", Type);
        m("tiers", Tiers);
        m("receivedHelps", ReceivedHelps);
    }
};

struct ClaimTierBoostersInTeamResult {
    std::optional<InventoryTierItemDTO> InventoryItemRequest;

    void Members(MemberList& m) { m("inventoryItemRequest", InventoryItemRequest); }
};

// The first version of helping with boosters, which this game doesn't use.
struct RequestBoostersInTeamParameters {
    std::optional<int> Amount;

    void Members(MemberList& m) { m("amount", Amount); }
};

struct SendBoosterInTeamParameters {
    std::optional<std::string> InventoryItemRequestId, Type;

    void Members(MemberList& m) {
        m("inventoryItemRequestId", InventoryItemRequestId);
        m("type", Type);
    }
};

struct DonorDTO {
    std::optional<ProfileDTO> Sender;
    std::string SendDate, Type;

    void Members(MemberList& m) {
        m("sender", Sender);
        m("sendDate", SendDate);
        m("type", Type);
    }
};

struct InventoryItemDTO {
    std::string Id;
    double Amount = 0;
    std::vector<DonorDTO> ReceivedItems;

    void Members(MemberList& m) {
        m("_id", Id);
        m("amount", Amount);
        m("receivedItems", ReceivedItems);
    }
};

struct ClaimBoostersInTeamResult {
    std::optional<InventoryItemDTO> InventoryItemRequest;

    void Members(MemberList& m) { m("inventoryItemRequest", InventoryItemRequest); }
};

// ---------------------------------------------------------------- help with a level

struct CreateLevelHelpRequestParameters {
    std::optional<std::string> LevelDatabaseId;
    int LevelId = 0, Attempts = 0;

    void Members(MemberList& m) {
        m("levelDatabaseId", LevelDatabaseId);
        m("levelId", LevelId);
        m("attempts", Attempts);
    }
};

struct CreateLevelHelpRequestResult {
    std::optional<LevelHelpRequestDTO> LevelHelpRequest;

    void Members(MemberList& m) { m("levelHelpRequest", LevelHelpRequest); }
};

struct UpdateLevelHelpRequestParameters {
    std::optional<std::string> LevelHelpRequestId;
    bool PassedLevel = false;

    void Members(MemberList& m) {
        m("levelHelpRequestId", LevelHelpRequestId);
        m("passedLevel", PassedLevel);
    }
};

struct UpdateLevelHelpRequestResult {
    std::optional<LevelHelpRequestDTO> LevelHelpRequest;

    void Members(MemberList& m) { m("levelHelpRequest", LevelHelpRequest); }
};

struct GetLevelHelpRequestByProfileResult {
    std::optional<LevelHelpRequestDTO> LevelHelpRequest;

    void Members(MemberList& m) { m("levelHelpRequest", LevelHelpRequest); }
};

struct ClaimLevelHelpParameters {
    std::optional<std::string> LevelHelpRequestId;

    void Members(MemberList& m) { m("levelHelpRequestId", LevelHelpRequestId); }
};

struct ClaimLevelHelpResult {
    void Members(MemberList&) {}
};
