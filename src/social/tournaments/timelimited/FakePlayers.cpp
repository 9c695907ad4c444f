#include "FakePlayers.h"

#include "cloud/names/FirstNames.h"
#include "cloud/profiles/IProfileAvatars.h"
#include "cloud/profiles/RandomNames.h"
#include "foundation/collections/contains.h"
#include "foundation/text/text_hash.h"
#include "level/next/IMainProgressionModel.h"

#include <algorithm>
#include <ranges>

namespace tournaments {
// ---------------------------------------------------------------- stages
void TournamentStage::Members(MemberList& m) {
    m("score", score);
    m("level", level);
    m("attempt", attempt);
    m("timestamp", timestamp);
}

struct StageList {
    TournamentStages stages;
    void Members(MemberList& m) { m("stages", stages); }
};

TournamentStages ReadStages(const Json& scoreObject) {
    StageList list;
    JsonSerializer::ApplyHashtableToObject(list, scoreObject);
    return std::move(list.stages);
}

Json MakeScoreObject(const TournamentStages& stages) {
    return JsonSerializer::ObjectToHashtable(StageList{stages});
}

// ---------------------------------------------------------------- scores
int FakePlayerScore(const ITimeLimitedTournamentFakePlayerScoreCalculationParams& params, int index,
                    std::int32_t seedHash, int playerScore) {
    constexpr int decreaseScale = 20;
    const int threshold = params.FakePlayersWinningScoreThreshold(),
              decrease = std::max(threshold / decreaseScale, 1),
              random = int(WithoutSign(seedHash) % std::uint32_t(decrease));
    const bool isAhead = index < params.FakePlayersWinningCount();
    if (playerScore <= threshold && isAhead)
        return std::min(playerScore + index + random / 2, threshold + 1);
    return std::max(playerScore + index + random - decrease * std::max(index, 1),
                    isAhead ? threshold + 1 : 0);
}

// The score to show now: that of the latest stage that has begun, or of the first if none has.
static int ShownScore(const TournamentStages& stages, std::int64_t now) {
    for (const TournamentStage& stage : stages | std::views::reverse)
        if (stage.timestamp <= now) return stage.score;
    return stages.empty() ? 0 : stages.front().score;
}

// ---------------------------------------------------------------- names and avatars
using Generator = TimeLimitedTournamentFakePlayerGenerator;

TournamentLeaderboardEntry::User Generator::CreateLeaderboardUser(
    int index, const LeaderboardEntries& board) const {
    std::vector<std::string> names, faces;
    for (const TournamentLeaderboardEntry& entry : board) {
        names.push_back(entry.LeaderboardUser->Name());
        faces.push_back(entry.LeaderboardUser->Avatar().Id);
    }
    const std::string seed = CreateSeed(index);
    // The index comes first, because seeds that only differ at the end pick neighbouring names.
    std::string nameSeed = std::to_string(index) + seed;
    while (Contains(names, names_.GetRandomName(nameSeed))) nameSeed += '+';
    std::vector<std::string> suitable, free;
    for (const AvatarSprite* const face : avatars_.GetAllAvatarSprites()) {
        if (!CanCombineGenders(names_.GenderOfRandomName(nameSeed), face->gender)) continue;
        suitable.push_back(face->id);
        if (!Contains(faces, face->id)) free.push_back(face->id);
    }
    const std::vector<std::string>& choice = free.empty() ? suitable : free;
    const std::string id =
        choice.empty() ? "" : choice[WithoutSign(TextHash(seed)) % choice.size()];
    return std::make_shared<LeaderboardUser>(Avatar{.Id = id, .Type = "game"},
                                             names_.GetRandomName(nameSeed));
}

TournamentResponseEntry Generator::CreateResponseEntry(int index,
                                                       const TournamentStages& playerStages) const {
    constexpr std::uint32_t otherStart = 52711;  // so that the name doesn't give the score away
    const std::int32_t hash = TextHash(CreateSeed(index), otherStart);
    const std::int64_t later = WithoutSign(hash) % 3 * 60;
    TournamentStages stages;
    for (const TournamentStage& stage : playerStages)
        stages.push_back({.score = FakePlayerScore(params_, index, hash, stage.score),
                          .level = mainProgression_.GetProgress() + 1,
                          .attempt = 1,
                          .timestamp = stage.timestamp + later});
    return {"fake-profile-id-" + std::to_string(index), MakeScoreObject(stages)};
}

TournamentLeaderboardEntry Generator::CreateFakePlayerLeaderboardEntry(
    int index, const TournamentStages& playerStages, const LeaderboardEntries& board,
    std::int64_t now) const {
    const TournamentResponseEntry entry = CreateResponseEntry(index, playerStages);
    return {entry.ProfileId, ShownScore(ReadStages(entry.ScoreObject), now), EntryType::OtherUser,
            CreateLeaderboardUser(index, board)};
}
}  // namespace tournaments
