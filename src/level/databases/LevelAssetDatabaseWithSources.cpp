/*
 * Turns the editable list of a level database into the references and metadata that the game uses.
 * Each level is read through a function from the caller, its metadata is extracted, and a digest
 * of its text goes into the revision. Main levels come first, then tracks, and both add to the
 * same digests. A level that can't be read is reported and keeps its entry without metadata, so
 * the others keep their indices.
 */
#include "LevelAssetDatabaseWithSources.h"

#include "board/level/LevelData.h"
#include "board/level/LevelGoals.h"
#include "board/level/SpawningConfiguration.h"
#include "board/level/TutorialDefinition.h"
#include "foundation/files/hash.h"

#include <algorithm>

void LevelAssetDatabaseTrack::Level::Members(MemberList& m) {
    m("index", index);
    m("asset", asset);
}

void LevelAssetDatabaseTrack::Members(MemberList& m) {
    m("id", id);
    m("levelsAtIndices", levelsAtIndices);
}

void LevelAssetDatabaseWithSources::Members(MemberList& m) {
    m("mainLevels", mainLevels);
    m("tracks", tracks);
}

LevelMetaData ExtractClientData(const LevelData& level) {
    LevelMetaData known;
    const auto addPiece = [&ids = known.pieceIdsInLevel](const std::string& id) {
        // Keeps the first occurrence only, which preserves the order of goals, board and spawners.
        if (!std::ranges::count(ids, id)) ids.push_back(id);
    };
    if (const auto* const basic = level.GetData<LevelBasicData>()) {
        known.difficulty = basic->difficulty;
        known.levelType = basic->type;
    }
    known.hasTutorial = level.GetData<TutorialDefinition>();
    if (const auto* const goals = level.GetData<LevelGoals>())
        for (const LevelGoal& goal : goals->goals) {
            // Goals are all kept, while their pieces are listed once: two goals for the same piece
            // give two goals and one piece id.
            known.goals.push_back({goal.pieceId, goal.pieceGoal, goal.colors});
            addPiece(goal.pieceId);
        }
    for (const PieceData& piece : *level.boardData.pieces) addPiece(piece.id);
    if (const auto* const spawning = level.GetData<SpawningConfiguration>())
        for (const Spawner& spawner : spawning->spawners) addPiece(spawner.pieceId);
    return known;
}

namespace {
// False for data that any level may have, such as goals.
bool IsMechanic(const LevelFeatureData* data) {
    return data && !dynamic_cast<const LevelBasicData*>(data) &&
           !dynamic_cast<const LevelGoals*>(data) &&
           !dynamic_cast<const SpawningConfiguration*>(data) &&
           !dynamic_cast<const TutorialDefinition*>(data);
}

// The views point to text owned by the level or by the registered kinds, so use them only while
// the level exists. An id can occur several times, for instance if many cells have the same trait.
std::vector<std::string_view> MechanicsOf(LevelData& level) {
    std::vector<std::string_view> ids;
    for (const auto& [id, data] : level.levelSubDatas)
        if (IsMechanic(data.get())) ids.push_back(id);
    for (const CellData& cell : *level.boardData.cells)
        for (const auto& trait : cell.traits) ids.push_back(Kinds<CellTrait>::IdOf(*trait));
    return ids;
}

// Good for a single Make, which moves the collected references out at the end.
class ReferencesMaker {
public:
    ReferencesMaker(const ReadLevelDocument& read, std::vector<std::string>& problems)
        : read_(read), problems_(problems) {}

    LevelAssetReferencesDatabase Make(const LevelAssetDatabaseWithSources& sources) {
        for (const std::string& asset : sources.mainLevels) AddMainLevel(asset);
        for (const LevelAssetDatabaseTrack& track : sources.tracks) {
            auto& made = references_.levels.tracks.emplace_back(track.id);
            for (const auto& [index, asset] : track.levelsAtIndices) {
                // Added before the level is read, so that an unreadable one still has its entry.
                // Levels of tracks don't count towards the introduction indices or the tutorial
                // list, which describe the main list.
                made.indexedLevels.push_back({{asset, {}}, index});
                if (const auto level = Read(asset))
                    made.indexedLevels.back().metaData = ExtractClientData(*level);
            }
        }
        const std::string digest = ToHex(ComputeHash(HashKind::Md5, digests_));
        // Seven hex digits are at most 0xfffffff, or 268435455, which fits a 32-bit int; with
        // eight, std::stoi could throw. A digest starting with "00000ff" gives 255. The digests
        // are joined in reading order, so reordering different levels also affects the revision.
        references_.revision = std::stoi(digest.substr(0, 7), nullptr, 16);
        return std::move(references_);
    }

private:
    std::unique_ptr<LevelData> Read(const std::string& asset) {
        const auto text = read_(asset);
        // Carries on either error, from reading or from parsing, so that one check below handles
        // both.
        auto level = text ? LevelData::Read(*text) : std::unexpected(text.error());
        if (!level) {
            problems_.push_back("The level " + asset + " can't be read: " + level.error());
            return nullptr;
        }
        // Only reached by levels that could be parsed; the others add nothing to the revision.
        digests_ += ComputeHash(HashKind::Md5, *text);
        return std::move(*level);
    }

    void AddMainLevel(const std::string& asset) {
        // The size before the entry is added is the index of this level.
        const int index = int(references_.levels.levels.size());
        auto& metaData = references_.levels.levels.emplace_back(asset).metaData;
        LevelAssetDatabaseMetaData& all = references_.metaData;
        if (const auto level = Read(asset)) {
            metaData = ExtractClientData(*level);
            for (const std::string& id : metaData->pieceIdsInLevel)
                AddFirst(all.pieceIntroductionIndices, id, index);
            for (const std::string_view id : MechanicsOf(*level))
                AddFirst(all.mechanicIntroductionIndices, id, index);
        }
        // Adds one entry for each main level, false for an unreadable one, so that this list stays
        // aligned with the levels.
        all.levelsWithTutorialIndices.push_back(metaData && metaData->hasTutorial);
    }

    static void AddFirst(std::vector<PieceIdIntroductionIndex>& all, std::string_view id,
                         int index) {
        // Main levels arrive in ascending order, so the first index is the lowest: a piece in
        // levels 2 and 5 is recorded with 2.
        if (!std::ranges::count(all, id, &PieceIdIntroductionIndex::id))
            all.push_back({std::string(id), index});
    }

    const ReadLevelDocument& read_;
    std::vector<std::string>& problems_;
    LevelAssetReferencesDatabase references_;
    std::string digests_;
};
}  // namespace

LevelAssetReferencesDatabase MakeReferences(const LevelAssetDatabaseWithSources& sources,
                                            const ReadLevelDocument& read,
                                            std::vector<std::string>& problems) {
    return ReferencesMaker(read, problems).Make(sources);
}
