// Records for earlier kinds of competitions. This game doesn't use them, and its service doesn't
// support them.
#pragma once
#include "TournamentRecords.h"
#include "UserRecords.h"

#include <map>

// ---------------------------------------------------------------- tournaments of users and devices

struct GenericTournamentEntryDTO {
    std::string Id, User, Device;
    Json Score;
    void Members(MemberList& m) {
        m("_id", Id);
        m("user", User);
        m("device", Device);
        m("score", Score);
    }
};

struct GenericTournamentPlayerEntryDTO : GenericTournamentBaseEntryDTO {
    std::string Id, User, Device;
    Json Score;
    void Members(MemberList& m) {
        GenericTournamentBaseEntryDTO::Members(m);
        m("_id", Id);
        m("user", User);
        m("device", Device);
        m("score", Score);
    }
};

struct GenericTournamentCompetitorsDTO {
    std::vector<GenericTournamentEntryDTO> Entries;
    std::vector<BasicCloudUserDTO> Users;
    void Members(MemberList& m) {
        m("entries", Entries);
        m("users", Users);
    }
};

struct GenericTournamentBaseResponseDTO : GenericTournamentIdDTO {
    std::optional<GenericTournamentPlayerEntryDTO> Entry;
    std::optional<GenericTournamentCompetitorsDTO> Competitors;
    void Members(MemberList& m) {
        GenericTournamentIdDTO::Members(m);
        m("entry", Entry);
        m("competitors", Competitors);
    }
};

struct GenericTournamentStatusResult : GenericTournamentBaseResponseDTO {
    std::optional<GenericTournamentCompetitorsDTO> RawCompetitors;
    std::int64_t EndAt = 0;
    void Members(MemberList& m) {
        GenericTournamentBaseResponseDTO::Members(m);
        m("rawCompetitors", RawCompetitors);
        m("endAt", EndAt);
    }
};

struct GenericTournamentPresentResult : GenericTournamentBaseResponseDTO {
    PresentResultEnum PresentResult = PresentResultEnum::TournamentActive;
    void Members(MemberList& m) {
        GenericTournamentBaseResponseDTO::Members(m);
        m("presentResult", PresentResult);
    }
};

// ---------------------------------------------------------------- stars

struct StarTournamentStatusParameters {
    std::optional<std::string> FeatureId;
    void Members(MemberList& m) { m("featureId", FeatureId); }
};

struct StarTournamentJoinParameters : StarTournamentStatusParameters {
    int Level = 0;
    void Members(MemberList& m) {
        StarTournamentStatusParameters::Members(m);
        m("level", Level);
    }
};

struct StarTournamentSubmitParameters : StarTournamentStatusParameters {
    int Stars = 0, LevelId = 0;
    void Members(MemberList& m) {
        StarTournamentStatusParameters::Members(m);
        m("stars", Stars);
        m("levelId", LevelId);
    }
};

struct StarTournamentEntryDTO {
    std::string UserId, DeviceId;
    int Stars = 0, MaxLevel = 0;
    void Members(MemberList& m) {
        m("userId", UserId);
        m("deviceId", DeviceId);
        m("stars", Stars);
        m("maxLevel", MaxLevel);
    }
};

struct StarTournamentPlayerEntryDTO : StarTournamentEntryDTO {
    std::int64_t TournamentId = 0;
    void Members(MemberList& m) {
        StarTournamentEntryDTO::Members(m);
        m("tournamentId", TournamentId);
    }
};

struct StarTournamentCompetitorsDTO {
    std::vector<StarTournamentEntryDTO> Entries;
    std::vector<BasicCloudUserDTO> Users;
    void Members(MemberList& m) {
        m("entries", Entries);
        m("users", Users);
    }
};

struct StarTournamentStatusResult {
    std::optional<StarTournamentPlayerEntryDTO> Entry;
    std::optional<StarTournamentCompetitorsDTO> Competitors;
    std::string FeatureId;
    std::int64_t EndAt = 0;
    void Members(MemberList& m) {
        m("entry", Entry);
        m("competitors", Competitors);
        m("featureId", FeatureId);
        m("endAt", EndAt);
    }
};

struct StarTournamentPresentResult {
    PresentResultEnum PresentResult = PresentResultEnum::TournamentActive;
    std::optional<StarTournamentCompetitorsDTO> Competitors;
    void Members(MemberList& m) {
        m("presentResult", PresentResult);
        m("competitors", Competitors);
    }
};

// ---------------------------------------------------------------- level dash

// If "rewardStatus" is missing, the value is TournamentActive, not Default.
NAMED_ENUM(RewardStatusEnum, Default = -100, Unknown = -2, NoValidEntry = -1, TournamentActive = 0,
           Presented = 1, PreviouslyPresented = 2)

struct LevelDashStatusParameters {
    std::optional<std::string> FeatureId;
    void Members(MemberList& m) { m("featureId", FeatureId); }
};

struct LevelDashJoinParameters : LevelDashStatusParameters {
    int Level = 0;
    void Members(MemberList& m) {
        LevelDashStatusParameters::Members(m);
        m("level", Level);
    }
};

struct LevelDashSubmitParameters : LevelDashStatusParameters {
    int LevelId = 0;
    void Members(MemberList& m) {
        LevelDashStatusParameters::Members(m);
        m("levelId", LevelId);
    }
};

struct LevelDashEntryDTO {
    std::string UserId, DeviceId;
    int MaxLevel = 0;
    std::int64_t TournamentId = 0;
    void Members(MemberList& m) {
        m("userId", UserId);
        m("deviceId", DeviceId);
        m("maxLevel", MaxLevel);
        m("tournamentId", TournamentId);
    }
};

struct LevelDashCompetitorsDTO {
    std::vector<LevelDashEntryDTO> Entries;
    std::vector<CloudUserDTO> Users;
    void Members(MemberList& m) {
        m("entries", Entries);
        m("users", Users);
    }
};

struct LevelDashResult {
    RewardStatusEnum RewardStatus = RewardStatusEnum::TournamentActive;
    std::optional<LevelDashEntryDTO> Entry;
    std::string FeatureId;
    std::int64_t EndAt = 0;
    std::optional<LevelDashCompetitorsDTO> Competitors;
    void Members(MemberList& m) {
        m("rewardStatus", RewardStatus);
        m("entry", Entry);
        m("featureId", FeatureId);
        m("endAt", EndAt);
        m("competitors", Competitors);
    }
};

// ---------------------------------------------------------------- the challenge among friends

struct SocialChallengeVersionParameters {
    int ChallengeVersion = 0;
    void Members(MemberList& m) { m("challengeVersion", ChallengeVersion); }
};

struct SocialChallengeStatusParameters : SocialChallengeVersionParameters {
    bool IsPlaying = false;
    std::optional<std::string> ExpirationDate;
    void Members(MemberList& m) {
        SocialChallengeVersionParameters::Members(m);
        m("isPlaying", IsPlaying);
        m("expirationDate", ExpirationDate);
    }
};

struct SocialChallengeSubmitChestParameters : SocialChallengeVersionParameters {
    int ChestRank = 0;
    void Members(MemberList& m) {
        SocialChallengeVersionParameters::Members(m);
        m("chestRank", ChestRank);
    }
};

struct SocialChallengeSubmitLevelParameters : SocialChallengeVersionParameters {
    int LevelId = 0;
    void Members(MemberList& m) {
        SocialChallengeVersionParameters::Members(m);
        m("levelId", LevelId);
    }
};

struct SocialChallengePlayerDTO {
    std::string UserId;
    int HighestLevelCompleted = 0;
    void Members(MemberList& m) {
        m("userId", UserId);
        m("highestLevelCompleted", HighestLevelCompleted);
    }
};

struct SocialChallengeUserEntryDTO {
    int ChallengeId = 0, ChallengeEntryId = 0, HighestLevelCompleted = 0, HighestChestOpened = 0;
    void Members(MemberList& m) {
        m("challengeId", ChallengeId);
        m("challengeEntryId", ChallengeEntryId);
        m("highestLevelCompleted", HighestLevelCompleted);
        m("highestChestOpened", HighestChestOpened);
    }
};

struct SocialChallengeGetResult {
    std::vector<CloudUserDTO> Users;
    std::vector<SocialChallengePlayerDTO> Entries;
    void Members(MemberList& m) {
        m("users", Users);
        m("entries", Entries);
    }
};

struct SocialChallengeReseatResult {
    std::optional<SocialChallengeUserEntryDTO> UserEntry;
    void Members(MemberList& m) { m("userEntry", UserEntry); }
};

struct SocialChallengeStatusResult {
    int SecondsLeft = 0;
    std::optional<SocialChallengeUserEntryDTO> UserEntry;
    void Members(MemberList& m) {
        m("secondsLeft", SecondsLeft);
        m("userEntry", UserEntry);
    }
};

struct SocialChallengeSubmitResult {
    bool Submitted = false;
    void Members(MemberList& m) { m("submitted", Submitted); }
};

// ---------------------------------------------------------------- tournaments by periods

NAMED_ENUM(TournamentTypeEnum, Unknown = 0, Bronze = 1, Silver = 2, Gold = 3)

struct TournamentJoinParameters {
    TournamentTypeEnum TournamentType = TournamentTypeEnum::Unknown;
    void Members(MemberList& m) { m("tournamentType", TournamentType); }
};

struct TournamentReferenceParameters {
    int PeriodId = 0;
    std::int64_t TournamentId = 0;
    void Members(MemberList& m) {
        m("periodId", PeriodId);
        m("tournamentId", TournamentId);
    }
};

struct LeaderboardSubmitDTO {
    int Score = 0, Leaderboard = 0;
    void Members(MemberList& m) {
        m("score", Score);
        m("leaderboard", Leaderboard);
    }
};

struct TournamentSubmitParameters : TournamentReferenceParameters {
    std::optional<LeaderboardSubmitDTO> Score;
    void Members(MemberList& m) {
        TournamentReferenceParameters::Members(m);
        m("score", Score);
    }
};

struct TournamentEntryDTO {
    std::string UserId, DeviceId;
    std::map<std::string, int> Scores;
    void Members(MemberList& m) {
        m("userId", UserId);
        m("deviceId", DeviceId);
        m("scores", Scores);
    }
};

struct TournamentResult {
    std::vector<TournamentEntryDTO> Entries;
    std::vector<BasicCloudUserDTO> Users;
    int PeriodId = 0;
    std::int64_t TournamentId = 0;
    int Ends = 0, Closes = 0;
    void Members(MemberList& m) {
        m("entries", Entries);
        m("users", Users);
        m("periodId", PeriodId);
        m("tournamentId", TournamentId);
        m("ends", Ends);
        m("closes", Closes);
    }
};

struct TournamentPresentResult : TournamentResult {
    PresentResultEnum PresentResult = PresentResultEnum::TournamentActive;
    void Members(MemberList& m) {
        TournamentResult::Members(m);
        m("presentResult", PresentResult);
    }
};

// ---------------------------------------------------------------- plain leaderboards

struct LeaderboardScoreDTO {
    int Score = 0;
    std::string UserId;
    int Leaderboard = 0;
    void Members(MemberList& m) {
        m("score", Score);
        m("userId", UserId);
        m("leaderboard", Leaderboard);
    }
};

struct LeaderboardsGetParameters {
    int Leaderboard = 0;
    void Members(MemberList& m) { m("leaderboard", Leaderboard); }
};

struct LeaderboardsGetResult {
    std::map<std::string, std::vector<LeaderboardScoreDTO>> Scores;
    void Members(MemberList& m) { m("scores", Scores); }
};

struct LeaderboardSubmitParameters {
    std::optional<LeaderboardSubmitDTO> Score;
    void Members(MemberList& m) { m("score", Score); }
};

struct LeaderboardSubmitResult {
    std::optional<LeaderboardScoreDTO> Score;
    void Members(MemberList& m) { m("score", Score); }
};
