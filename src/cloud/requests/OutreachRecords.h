// Records for what reaches players outside the game (e-mails, presents by link, messages), and for
// purchases elsewhere, the player's journey and ratings of levels.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <optional>
#include <vector>

// ---------------------------------------------------------------- e-mails
struct EmailSubscriptionsSubscribeParameters {
    std::optional<std::string> ListName;  // "harbour-tailor_general_en"
    std::optional<std::string> ContactEmail;

    void Members(MemberList& m) {
        m("listName", ListName);
        m("contactEmail", ContactEmail, Mark::Personal);
    }
};

// ---------------------------------------------------------------- presents by link
// The service only creates ids like these, and the game ignores links with any others.
inline bool IsPresentId(std::string_view id) {
    constexpr std::string_view letters =
        "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
    return !id.empty() && id.size() <= 64 && id.find_first_not_of(letters) == id.npos;
}

struct EngagementRewardGetParameters {
    std::optional<std::string> RewardId;

    void Members(MemberList& m) { m("rewardId", RewardId); }
};

struct EngagementRewardPrizeDTO {
    int Amount = 0;
    std::string Name, GameEnum;

    void Members(MemberList& m) {
        m("amount", Amount);
        m("name", Name);
        m("gameEnum", GameEnum);
    }
};

struct EngagementRewardDTO {
    std::string CampaignId, RewardId;
    std::string Network;  // where it was published
    std::optional<std::vector<EngagementRewardPrizeDTO>> Prizes;
    std::string ClaimedByDeviceId, ClaimedAt;
    std::optional<bool> Rejected, CanClaim;

    void Members(MemberList& m) {
        m("campaignId", CampaignId);
        m("rewardId", RewardId);
        m("network", Network);
        m("prizes", Prizes);
        m("claimedByDeviceId", ClaimedByDeviceId);
        m("claimedAt", ClaimedAt);
        m("rejected", Rejected);
        m("canClaim", CanClaim);
    }
};

struct EngagementRewardGetResult {
    std::optional<EngagementRewardDTO> Reward;

    void Members(MemberList& m) { m("reward", Reward); }
};

struct EngagementRewardClaimParameters : EngagementRewardGetParameters {};

struct EngagementRewardClaimResult {
    bool Claimed = false;

    void Members(MemberList& m) { m("claimed", Claimed); }
};

// ---------------------------------------------------------------- messages from the service
struct PushMessageDTO {
    std::string Id, Title, Body, LaunchUrl;
    Json AdditionalData;

    void Members(MemberList& m) {
        m("id", Id);
        m("title", Title);
        m("body", Body);
        m("launchUrl", LaunchUrl);
        m("additionalData", AdditionalData);
    }
};

struct PushMessagesGetParameters {
    std::optional<std::string> PlayerId, Token;        // if the player accepts notifications
    std::optional<std::vector<std::string>> Received;  // ids of messages not to send again
    Json Tags;                                         // null: unchanged

    void Members(MemberList& m) {
        m("playerId", PlayerId);
        m("token", Token);
        m("received", Received);
        m("tags", Tags);
    }
};

struct PushMessagesGetResult {
    std::vector<PushMessageDTO> Messages;
    Json Tags;

    void Members(MemberList& m) {
        m("messages", Messages);
        m("tags", Tags);
    }
};

// ---------------------------------------------------------------- bought outside the game
struct WebshopProduct {
    std::string Network, TransactionId, ProductId;

    void Members(MemberList& m) {
        m("network", Network);
        m("transactionId", TransactionId);
        m("productId", ProductId);
    }
};

struct GetProductsResult {
    std::vector<WebshopProduct> Products;

    void Members(MemberList& m) { m("products", Products); }
};

struct RedeemProductsParameters {
    std::optional<std::vector<WebshopProduct>> Products;

    void Members(MemberList& m) { m("products", Products); }
};

struct RedeemProductsResult {
    int RedeemedCount = 0;

    void Members(MemberList& m) { m("redeemedCount", RedeemedCount); }
};

// ---------------------------------------------------------------- the player's journey
struct PlayerJourneyEventDTO {
    std::optional<std::string> Id, Name;
    std::int64_t Time = 0;
    std::optional<std::string> SessionId;
    Json EventData, PlayerState, ActionRespondersSettings;

    void Members(MemberList& m) {
        m("id", Id);
        m("name", Name);
        m("time", Time);
        m("sessionId", SessionId);
        m("eventData", EventData);
        m("playerState", PlayerState);
        m("actionRespondersSettings", ActionRespondersSettings);
    }
};

struct PlayerJourneyEventPostParameters {
    std::optional<PlayerJourneyEventDTO> Event;

    void Members(MemberList& m) { m("event", Event); }
};

struct PlayerJourneySessionResultDTO {
    std::string Id, SessionStatus;

    void Members(MemberList& m) {
        m("id", Id);
        m("sessionStatus", SessionStatus);
    }
};

struct PlayerJourneyActionsDTO {
    std::string Type;
    Json Data;

    void Members(MemberList& m) {
        m("type", Type);
        m("data", Data);
    }
};

struct PlayerJourneyEventPostResult {
    bool Processed = false;
    std::string Message;
    std::optional<PlayerJourneySessionResultDTO> Session;
    std::vector<PlayerJourneyActionsDTO> Actions;

    void Members(MemberList& m) {
        m("processed", Processed);
        m("message", Message);
        m("session", Session);
        m("actions", Actions);
    }
};

// ---------------------------------------------------------------- ratings of levels
struct LevelRatingGetParameters {
    std::optional<std::vector<std::string>> Levels;  // their hashes

    void Members(MemberList& m) { m("levels", Levels); }
};

struct LevelRatingEmotionDTO {
    std::string Emotion;
    int Count = 0;

    void Members(MemberList& m) {
        m("emotion", Emotion);
        m("count", Count);
    }
};

struct LevelRatingDTO {
    std::string LevelHash;
    std::vector<LevelRatingEmotionDTO> Emotions;

    void Members(MemberList& m) {
        m("levelHash", LevelHash);
        m("emotions", Emotions);
    }
};

struct LevelRatingGetResult {
    std::vector<LevelRatingDTO> Ratings;

    void Members(MemberList& m) { m("ratings", Ratings); }
};
