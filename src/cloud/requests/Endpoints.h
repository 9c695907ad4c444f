// The endpoints for requests to the game's service. The game and the service share this list, but
// neither uses all of them. The records are only declared here: to use an endpoint, also include
// the header that defines its records.
#pragma once
#include "Endpoint.h"

struct AbTestsGetInfoParameters;
struct AbTestsGetParameters;
struct AbTestsGetResult;
struct AbTestsInfoResult;
struct AcceptTeamInviteResult;
struct AssetBundlesGetParameters;
struct AssetBundlesGetResult;
struct ChangeTeamOwnerParameters;
struct ClaimBoostersInTeamParameters;
struct ClaimBoostersInTeamResult;
struct ClaimLevelHelpParameters;
struct ClaimLevelHelpResult;
struct ClaimTierBoostersInTeamResult;
struct ConfigurationGetParameters;
struct ConfigurationGetResult;
struct CreateLevelHelpRequestParameters;
struct CreateLevelHelpRequestResult;
struct CreateOrUpdateDeviceParameters;
struct CreateOrUpdateDeviceResult;
struct CreateOrUpdateProfileParameters;
struct CreateOrUpdateUserParameters;
struct CreateOrUpdateUserResult;
struct CreateTeamInviteParameters;
struct CreateTeamParameters;
struct CreateTeamResult;
struct EmailSubscriptionsSubscribeParameters;
struct EngagementRewardClaimParameters;
struct EngagementRewardClaimResult;
struct EngagementRewardGetParameters;
struct EngagementRewardGetResult;
struct FeaturesGetParameters;
struct FeaturesGetResult;
struct GenericTournamentGetPastUnclaimedParameters;
struct GenericTournamentIdParameters;
struct GenericTournamentJoinParameters;
struct GenericTournamentPresentResult;
struct GenericTournamentProfilePresentResult;
struct GenericTournamentProfileStatusResult;
struct GenericTournamentStatusResult;
struct GenericTournamentSubmitParameters;
struct GetFriendsDataResult;
struct GetFriendsInTeamsResult;
struct GetJoinTeamRequestsResult;
struct GetLevelHelpRequestByProfileResult;
struct GetProductsResult;
struct GetTeamChatParameters;
struct GetTeamChatResult;
struct GetTeamInvitesResult;
struct GetTeamLeaderboardParameters;
struct GetTeamLeaderboardResult;
struct GetTeamParameters;
struct GetTeamResult;
struct GetTeamUserLeaderboardParameters;
struct GetTeamUserLeaderboardResult;
struct InboxGetResult;
struct InboxUseItemParameters;
struct JoinTeamParameters;
struct JoinTeamRequestParameters;
struct LeaderboardSubmitParameters;
struct LeaderboardSubmitResult;
struct LeaderboardsGetParameters;
struct LeaderboardsGetResult;
struct LevelDashJoinParameters;
struct LevelDashResult;
struct LevelDashStatusParameters;
struct LevelDashSubmitParameters;
struct LevelRatingGetParameters;
struct LevelRatingGetResult;
struct NullParameters;
struct NullResult;
struct PatchTeamSettingsParameters;
struct PatchTeamSettingsResult;
struct PlayerJourneyEventPostParameters;
struct PlayerJourneyEventPostResult;
struct ProfileResult;
struct PushMessagesGetParameters;
struct PushMessagesGetResult;
struct RedeemProductsParameters;
struct RedeemProductsResult;
struct RemoveTeamMemberParameters;
struct RequestBoostersInTeamParameters;
struct RequestBoostersInTeamResult;
struct RequestLivesInTeamParameters;
struct RequestLivesInTeamResult;
struct RequestTierBoostersInTeamParameters;
struct RespondToTeamInviteParameters;
struct RespondToTeamJoinRequestParameters;
struct ScheduledFeaturesGetParameters;
struct ScheduledFeaturesGetResult;
struct SearchTeamParameters;
struct SearchTeamResult;
struct SendBoosterInTeamParameters;
struct SendLifeInTeamParameters;
struct SendTeamChatMessageParameters;
struct SendTierBoosterInTeamParameters;
struct SocialChallengeGetResult;
struct SocialChallengeReseatResult;
struct SocialChallengeStatusParameters;
struct SocialChallengeStatusResult;
struct SocialChallengeSubmitChestParameters;
struct SocialChallengeSubmitLevelParameters;
struct SocialChallengeSubmitResult;
struct SocialChallengeVersionParameters;
struct StarTournamentJoinParameters;
struct StarTournamentPresentResult;
struct StarTournamentStatusParameters;
struct StarTournamentStatusResult;
struct StarTournamentSubmitParameters;
struct TeamInboxGetNewCountParameters;
struct TeamInboxGetNewCountResult;
struct TournamentJoinParameters;
struct TournamentPresentResult;
struct TournamentReferenceParameters;
struct TournamentResult;
struct TournamentSubmitParameters;
struct UpdateLevelHelpRequestParameters;
struct UpdateLevelHelpRequestResult;
struct UpdateTeamParameters;
struct UserDeleteParameters;
struct UserSettingsParameters;
struct UserSettingsPatchParameters;
struct UserSettingsResult;
struct UserSupportBackupParameters;
struct UserSupportConversationCheckUnreadResult;
struct UserSupportConversationsClaimAllAttachmentsResult;
struct UserSupportConversationsClaimAttachmentsParameters;
struct UserSupportConversationsClaimAttachmentsResult;
struct UserSupportConversationsGeneratePartialUploadRequestResult;
struct UserSupportConversationsSetConversationsReadParameters;
struct UserSupportConversationsSubmitParameters;
struct UserSupportConversationsSubmitResult;
struct UserSupportMessagesResult;

namespace Endpoints {
// Devices and device backup
inline constexpr Endpoint<NullParameters, NullResult> BackupSave{"/devices/v1/backup/save"};
inline constexpr Endpoint<CreateOrUpdateDeviceParameters, CreateOrUpdateDeviceResult>
    CreateOrUpdateDevice{"/devices/v1/create-or-update", AuthenticationMode::DeviceRegistration};

// Users
inline constexpr Endpoint<CreateOrUpdateUserParameters, CreateOrUpdateUserResult>
    CreateOrUpdateUser{"/users/v4/create-or-update"};
inline constexpr Endpoint<NullParameters, NullResult> UserDelete{"/users/v1/delete",
                                                                 AuthenticationMode::User};
inline constexpr Endpoint<UserDeleteParameters, NullResult> UserDelete2{"/users/v2/delete"};
inline constexpr Endpoint<NullParameters, NullResult> LogoutFromCurrentDevice{
    "/users/v1/logout-from-current-device", AuthenticationMode::User};
inline constexpr Endpoint<NullParameters, NullResult> LogoutFromDeviceUser{
    "/users/v1/logout-from-device", AuthenticationMode::User};

// Profile and profile inbox
inline constexpr Endpoint<CreateOrUpdateProfileParameters, ProfileResult> CreateProfile{
    "/profile/v1/create"};
inline constexpr Endpoint<NullParameters, ProfileResult> GetProfile{"/profile/v1/get"};
inline constexpr Endpoint<NullParameters, InboxGetResult> GetProfileInbox{"/profile/v1/inbox/get"};
inline constexpr Endpoint<InboxUseItemParameters, NullResult> UseProfileInboxItem{
    "/profile/v1/inbox/useItem"};
inline constexpr Endpoint<CreateOrUpdateProfileParameters, ProfileResult> UpdateProfile{
    "/profile/v1/update"};

// User settings
inline constexpr Endpoint<UserSettingsParameters, UserSettingsResult> UserSettingsCreate{
    "/game/v1/user-settings/create", AuthenticationMode::User};
inline constexpr Endpoint<NullParameters, NullResult> UserSettingsDelete{
    "/game/v1/user-settings/delete", AuthenticationMode::User};
inline constexpr Endpoint<NullParameters, UserSettingsResult> UserSettingsGet{
    "/game/v1/user-settings/get", AuthenticationMode::User};
inline constexpr Endpoint<NullParameters, GetFriendsDataResult> GetFriendsData{
    "/game/v1/user-settings/get-friends", AuthenticationMode::User};
inline constexpr Endpoint<UserSettingsParameters, UserSettingsResult> UserSettingsUpdate{
    "/game/v1/user-settings/update", AuthenticationMode::User};
inline constexpr Endpoint<UserSettingsPatchParameters, UserSettingsResult> UserSettingsPatch{
    "/game/v2/user-settings/patch", AuthenticationMode::User};

// Feature schedule, configuration, A/B tests and asset bundles
inline constexpr Endpoint<AbTestsGetParameters, AbTestsGetResult> AbTestsGet{
    "/game/v1/ab-tests/get"};
inline constexpr Endpoint<AbTestsGetInfoParameters, AbTestsInfoResult> AbTestsInfo{
    "/game/v1/ab-tests/info"};
inline constexpr Endpoint<AssetBundlesGetParameters, AssetBundlesGetResult> AssetBundlesGet{
    "/game/v1/asset-bundles/get"};
inline constexpr Endpoint<ConfigurationGetParameters, ConfigurationGetResult> ConfigurationGet{
    "/game/v3/configuration/get"};
inline constexpr Endpoint<FeaturesGetParameters, FeaturesGetResult> FeaturesGet{
    "/game/v1/features/get"};
inline constexpr Endpoint<ScheduledFeaturesGetParameters, ScheduledFeaturesGetResult>
    ScheduledFeaturesGet{"/game/v3/scheduled-features/get"};

// Tournaments, leaderboards, level dash and social challenge
inline constexpr Endpoint<GenericTournamentGetPastUnclaimedParameters,
                          GenericTournamentStatusResult>
    GenericTournamentGetPastUnclaimed{"/game/v1/generic-tournament/get-past-unclaimed"};
inline constexpr Endpoint<GenericTournamentJoinParameters, GenericTournamentStatusResult>
    GenericTournamentJoin{"/game/v1/generic-tournament/join"};
inline constexpr Endpoint<GenericTournamentIdParameters, GenericTournamentPresentResult>
    GenericTournamentPresent{"/game/v1/generic-tournament/present"};
inline constexpr Endpoint<GenericTournamentIdParameters, GenericTournamentStatusResult>
    GenericTournamentStatus{"/game/v1/generic-tournament/status"};
inline constexpr Endpoint<GenericTournamentSubmitParameters, NullResult> GenericTournamentSubmit{
    "/game/v1/generic-tournament/submit"};
inline constexpr Endpoint<GenericTournamentIdParameters, GenericTournamentPresentResult>
    GenericTournamentPresentV2{"/game/v2/generic-tournament/present"};
inline constexpr Endpoint<GenericTournamentGetPastUnclaimedParameters,
                          GenericTournamentProfileStatusResult>
    GenericTournamentProfileGetPastUnclaimed{"/game/v3/generic-tournament/get-past-unclaimed"};
inline constexpr Endpoint<GenericTournamentJoinParameters, GenericTournamentProfileStatusResult>
    GenericTournamentProfileJoin{"/game/v3/generic-tournament/join"};
inline constexpr Endpoint<GenericTournamentIdParameters, GenericTournamentProfilePresentResult>
    GenericTournamentProfilePresent{"/game/v3/generic-tournament/present"};
inline constexpr Endpoint<GenericTournamentIdParameters, GenericTournamentProfileStatusResult>
    GenericTournamentProfileStatus{"/game/v3/generic-tournament/status"};
inline constexpr Endpoint<GenericTournamentSubmitParameters, NullResult>
    GenericTournamentProfileSubmit{"/game/v3/generic-tournament/submit"};
inline constexpr Endpoint<LeaderboardsGetParameters, LeaderboardsGetResult> LeaderboardsGet{
    "/game/v1/leaderboards/get", AuthenticationMode::User};
inline constexpr Endpoint<LeaderboardSubmitParameters, LeaderboardSubmitResult> LeaderboardsSubmit{
    "/game/v1/leaderboards/submit", AuthenticationMode::User};
inline constexpr Endpoint<LevelDashJoinParameters, LevelDashResult> LevelDashJoin{
    "/game/v1/level-dash/join"};
inline constexpr Endpoint<LevelDashStatusParameters, LevelDashResult> LevelDashRewardStatus{
    "/game/v1/level-dash/reward-status"};
inline constexpr Endpoint<LevelDashStatusParameters, LevelDashResult> LevelDashStatus{
    "/game/v1/level-dash/status"};
inline constexpr Endpoint<LevelDashSubmitParameters, LevelDashResult> LevelDashSubmitScore{
    "/game/v1/level-dash/submit-score"};
inline constexpr Endpoint<SocialChallengeVersionParameters, SocialChallengeGetResult>
    SocialChallengeGet{"/game/v1/social-challenge/get", AuthenticationMode::User};
inline constexpr Endpoint<SocialChallengeVersionParameters, SocialChallengeReseatResult>
    SocialChallengeReseat{"/game/v1/social-challenge/reseat", AuthenticationMode::User};
inline constexpr Endpoint<SocialChallengeStatusParameters, SocialChallengeStatusResult>
    SocialChallengeStatus{"/game/v1/social-challenge/status", AuthenticationMode::User};
inline constexpr Endpoint<SocialChallengeSubmitChestParameters, SocialChallengeSubmitResult>
    SocialChallengeSubmitChest{"/game/v1/social-challenge/submitChest", AuthenticationMode::User};
inline constexpr Endpoint<SocialChallengeSubmitLevelParameters, SocialChallengeSubmitResult>
    SocialChallengeSubmitLevel{"/game/v1/social-challenge/submitLevel", AuthenticationMode::User};
inline constexpr Endpoint<StarTournamentStatusParameters, StarTournamentPresentResult>
    StarTournamentPresent{"/game/v1/star-tournament/present"};
inline constexpr Endpoint<StarTournamentStatusParameters, StarTournamentStatusResult>
    StarTournamentStatus{"/game/v1/star-tournament/status"};
inline constexpr Endpoint<StarTournamentJoinParameters, StarTournamentStatusResult>
    StarTournamentJoin{"/game/v2/star-tournament/join"};
inline constexpr Endpoint<StarTournamentSubmitParameters, NullResult> StarTournamentSubmitScore{
    "/game/v2/star-tournament/submit-score"};
inline constexpr Endpoint<TournamentReferenceParameters, TournamentResult> TournamentGet{
    "/game/v1/tournament/get"};
inline constexpr Endpoint<TournamentJoinParameters, TournamentResult> TournamentJoin{
    "/game/v1/tournament/join"};
inline constexpr Endpoint<TournamentReferenceParameters, TournamentPresentResult> TournamentPresent{
    "/game/v1/tournament/present"};
inline constexpr Endpoint<NullParameters, TournamentResult> TournamentStatus{
    "/game/v1/tournament/status"};
inline constexpr Endpoint<TournamentSubmitParameters, TournamentResult> TournamentSubmit{
    "/game/v1/tournament/submit"};

// Team
inline constexpr Endpoint<ChangeTeamOwnerParameters, NullResult> ChangeTeamOwner{
    "/team/v1/change-owner"};
inline constexpr Endpoint<GetTeamChatParameters, GetTeamChatResult> GetTeamChat{
    "/team/v1/chat/get"};
inline constexpr Endpoint<SendTeamChatMessageParameters, NullResult> SendTeamChatMessage{
    "/team/v1/chat/send"};
inline constexpr Endpoint<CreateTeamParameters, CreateTeamResult> CreateTeam{"/team/v1/create"};
inline constexpr Endpoint<GetTeamParameters, GetTeamResult> GetTeam{"/team/v1/get"};
inline constexpr Endpoint<NullParameters, GetFriendsInTeamsResult> GetFriendsInTeams{
    "/team/v1/get-friends"};
inline constexpr Endpoint<ClaimBoostersInTeamParameters, ClaimBoostersInTeamResult>
    ClaimBoostersInTeam{"/team/v1/helps/claim"};
inline constexpr Endpoint<RequestBoostersInTeamParameters, RequestBoostersInTeamResult>
    RequestBoostersInTeam{"/team/v1/helps/request"};
inline constexpr Endpoint<SendBoosterInTeamParameters, NullResult> SendBoosterInTeam{
    "/team/v1/helps/send"};
inline constexpr Endpoint<ClaimBoostersInTeamParameters, ClaimTierBoostersInTeamResult>
    ClaimTierBoostersInTeam{"/team/v2/helps/claim"};
inline constexpr Endpoint<RequestTierBoostersInTeamParameters, RequestBoostersInTeamResult>
    RequestTierBoostersInTeam{"/team/v2/helps/request"};
inline constexpr Endpoint<SendTierBoosterInTeamParameters, RequestBoostersInTeamResult>
    SendTierBoosterInTeam{"/team/v2/helps/send"};
inline constexpr Endpoint<TeamInboxGetNewCountParameters, TeamInboxGetNewCountResult>
    GetInboxNewItemsCount{"/team/v1/inbox/get-new-count"};
inline constexpr Endpoint<RespondToTeamInviteParameters, AcceptTeamInviteResult> AcceptInviteToTeam{
    "/team/v1/invite/accept"};
inline constexpr Endpoint<CreateTeamInviteParameters, NullResult> CreateInviteToTeam{
    "/team/v1/invite/create"};
inline constexpr Endpoint<NullParameters, GetTeamInvitesResult> GetInvitesToTeam{
    "/team/v1/invite/get"};
inline constexpr Endpoint<RespondToTeamInviteParameters, NullResult> RejectInviteToTeam{
    "/team/v1/invite/reject"};
inline constexpr Endpoint<JoinTeamParameters, NullResult> JoinTeam{"/team/v1/join"};
inline constexpr Endpoint<RespondToTeamJoinRequestParameters, NullResult> AcceptTeamJoinRequest{
    "/team/v1/join/accept"};
inline constexpr Endpoint<NullParameters, GetJoinTeamRequestsResult> GetJoinTeamRequests{
    "/team/v1/join/get"};
inline constexpr Endpoint<RespondToTeamJoinRequestParameters, NullResult> RejectTeamJoinRequest{
    "/team/v1/join/reject"};
inline constexpr Endpoint<JoinTeamRequestParameters, NullResult> JoinTeamRequest{
    "/team/v1/join/request"};
inline constexpr Endpoint<GetTeamLeaderboardParameters, GetTeamLeaderboardResult>
    GetTeamLeaderboard{"/team/v1/leaderboard/get"};
inline constexpr Endpoint<NullParameters, NullResult> LeaveTeam{"/team/v1/leave"};
inline constexpr Endpoint<UpdateLevelHelpRequestParameters, UpdateLevelHelpRequestResult>
    UpdateLevelHelpRequestAttempt{"/team/v1/level-help/attempt-update"};
inline constexpr Endpoint<ClaimLevelHelpParameters, ClaimLevelHelpResult> ClaimLevelHelpReward{
    "/team/v1/level-help/claim"};
inline constexpr Endpoint<NullParameters, GetLevelHelpRequestByProfileResult>
    GetLevelHelpRequestByProfile{"/team/v1/level-help/get-by-profile"};
inline constexpr Endpoint<CreateLevelHelpRequestParameters, CreateLevelHelpRequestResult>
    CreateLevelHelpRequest{"/team/v1/level-help/request"};
inline constexpr Endpoint<RequestLivesInTeamParameters, RequestLivesInTeamResult>
    RequestLivesInTeam{"/team/v1/lives/request"};
inline constexpr Endpoint<SendLifeInTeamParameters, NullResult> SendLifeInTeam{
    "/team/v1/lives/send"};
inline constexpr Endpoint<GetTeamUserLeaderboardParameters, GetTeamUserLeaderboardResult>
    GetTeamUserLeaderboard{"/team/v1/profile-leaderboard/get"};
inline constexpr Endpoint<RemoveTeamMemberParameters, NullResult> RemoveTeamMember{
    "/team/v1/remove-member"};
inline constexpr Endpoint<SearchTeamParameters, SearchTeamResult> SearchTeam{"/team/v1/search"};
inline constexpr Endpoint<PatchTeamSettingsParameters, PatchTeamSettingsResult> PatchTeamSettings{
    "/team/v1/settings/patch"};
inline constexpr Endpoint<UpdateTeamParameters, NullResult> UpdateTeam{"/team/v1/update"};

// User support
inline constexpr Endpoint<UserSupportBackupParameters, NullResult>
    UserSupportConversationsApplyBackup{"/game/v1/user-support-conversations/apply-backup"};
inline constexpr Endpoint<NullParameters, UserSupportConversationCheckUnreadResult>
    UserSupportConversationCheckUnread{"/game/v1/user-support-conversations/check-unread"};
inline constexpr Endpoint<NullParameters, UserSupportConversationsClaimAllAttachmentsResult>
    UserSupportConversationsClaimAllAttachments{
        "/game/v1/user-support-conversations/claim-all-attachments"};
inline constexpr Endpoint<UserSupportConversationsClaimAttachmentsParameters,
                          UserSupportConversationsClaimAttachmentsResult>
    UserSupportConversationsClaimAttachments{
        "/game/v1/user-support-conversations/claim-attachments"};
inline constexpr Endpoint<UserSupportBackupParameters, NullResult>
    UserSupportConversationsDismissBackup{"/game/v1/user-support-conversations/dismiss-backup"};
inline constexpr Endpoint<NullParameters,
                          UserSupportConversationsGeneratePartialUploadRequestResult>
    UserSupportConversationsGeneratePartialUploadRequest{
        "/game/v1/user-support-conversations/generate-partial-upload-request"};
inline constexpr Endpoint<NullParameters, UserSupportMessagesResult> UserSupportConversationsGetAll{
    "/game/v1/user-support-conversations/get-all"};
inline constexpr Endpoint<UserSupportConversationsSetConversationsReadParameters, NullResult>
    UserSupportConversationsSetConversationsRead{
        "/game/v1/user-support-conversations/set-conversation-read"};
inline constexpr Endpoint<UserSupportConversationsSubmitParameters,
                          UserSupportConversationsSubmitResult>
    UserSupportConversationsSubmit{"/game/v1/user-support-conversations/submit"};

// Webshop, e-mail subscriptions, engagement rewards, player journey and level rating
inline constexpr Endpoint<EmailSubscriptionsSubscribeParameters, NullResult>
    EmailSubscriptionsSubscribe{"/email-subscriptions/v1/subscribe"};
inline constexpr Endpoint<EngagementRewardClaimParameters, EngagementRewardClaimResult>
    EngagementRewardClaim{"/game/v1/engagement-reward/claim"};
inline constexpr Endpoint<EngagementRewardGetParameters, EngagementRewardGetResult>
    EngagementRewardGet{"/game/v1/engagement-reward/get"};
inline constexpr Endpoint<LevelRatingGetParameters, LevelRatingGetResult> LevelRatingGet{
    "/game/v1/level-rating/get"};
inline constexpr Endpoint<PlayerJourneyEventPostParameters, PlayerJourneyEventPostResult>
    PlayerJourneyEventPost{"/game/v1/player-journey/event"};
inline constexpr Endpoint<NullParameters, GetProductsResult> WebshopGetProducts{
    "/webshop/get-products"};
inline constexpr Endpoint<RedeemProductsParameters, RedeemProductsResult> WebshopRedeemProducts{
    "/webshop/redeem-products"};

// Messages to the player
inline constexpr Endpoint<PushMessagesGetParameters, PushMessagesGetResult> PushMessagesGet{
    "/push-messages/v1/get"};
}  // namespace Endpoints
