/*
 * Reads a level file into feature records, of which a level holds one for each class id, plus the
 * board and the seed. Members that only older files have are read into a separate holder first.
 * After reading, OnMembersRead moves them into the same records, so that GetData finds them
 * whatever the age of the file. The ids come from the table of record classes, both for storing
 * and for finding.
 */
#include "LevelData.h"

#include "LevelBasicData.h"
#include "LevelGoals.h"
#include "LevelRegions.h"
#include "SpawningConfiguration.h"
#include "TutorialDefinition.h"
#include "UnlockableAreasData.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/type_name.h"

#include <algorithm>
#include <stdexcept>

// A known id keeps its place in the order, and a new one goes to the end with empty data. The
// reference is only good until another entry is added or removed.
LevelSubDatas::mapped_type& LevelSubDatas::operator[](const std::string& id) {
    const auto known = std::ranges::find(entries_, id, &Entry::id);
    return known == entries_.end() ? entries_.emplace_back(id).data : known->data;
}

const LevelFeatureData* LevelSubDatas::Find(std::string_view id) const {
    const auto known = std::ranges::find(entries_, id, &Entry::id);
    return known == entries_.end() ? nullptr : known->data.get();
}

void LevelSubDatas::Remove(std::string_view id) {
    std::erase_if(entries_, [&](const Entry& entry) { return entry.id == id; });
}

// ---------------------------------------------------------------- older level files
// The members in which older files keep what newer ones have in feature records. Once the file has
// been read, only difficulty and type are left in here.
struct LevelData::LegacyMembers {
    LevelDifficulty difficulty = LevelDifficulty::Normal;
    LevelType type = LevelType::Normal;
    std::optional<LevelRegions> regions;
    std::optional<SpawningConfiguration> spawningConfiguration;
    std::optional<UnlockableAreasData> unlockableAreas;
    std::optional<TutorialDefinition> tutorial;
    std::optional<LevelGoals> goals;
    // Each record is stored again under the id of its class.
    std::optional<LevelSubDatas> features;  // their keys don't matter

    void Members(MemberList& m) {
        m("d", difficulty);
        m("t", type);
        m("lr", regions);
        m("sc", spawningConfiguration);
        m("ua", unlockableAreas);
        m("td", tutorial);
        m("lg", goals);
        m("fts", features);
    }

    std::unique_ptr<LevelBasicData> MakeBasicData() const {
        auto basic = std::make_unique<LevelBasicData>();
        basic->difficulty = difficulty;
        if (!goals) return basic;
        basic->moves = goals->oldMaxMoves;
        basic->type = type;
        return basic;
    }
};

// Each record replaces any other of its class, so the order matters.
void LevelData::OnMembersRead() {
    // This must come before the goals are moved out below, because MakeBasicData takes the moves
    // from them: old goals with 25 moves give a basic record with 25.
    if (!GetData<LevelBasicData>()) SetData(legacyMembers_->MakeBasicData());
    // Later calls of SetData win. A record in here replaces one from levelSubDatas, and is itself
    // replaced by a separate old member of the same class, such as the goals.
    if (auto features = std::exchange(legacyMembers_->features, std::nullopt))
        for (auto& [id, data] : *features)
            if (data) SetData(std::move(data));
    const auto move = [this]<class T>(std::optional<T>& record) {
        if (record) SetData(std::make_unique<T>(std::move(*record)));
        record.reset();
    };
    move(legacyMembers_->spawningConfiguration);
    move(legacyMembers_->regions);
    move(legacyMembers_->unlockableAreas);
    move(legacyMembers_->tutorial);
    move(legacyMembers_->goals);
}

// ---------------------------------------------------------------- the level file
LevelData::LevelData() : legacyMembers_(std::make_unique<LegacyMembers>()) {}
// Defined here because the unique_ptr can only delete LegacyMembers where that type is complete.
LevelData::~LevelData() = default;

std::expected<std::unique_ptr<LevelData>, std::string> LevelData::Read(std::string_view text) {
    auto level = std::make_unique<LevelData>();
    std::string problem = JsonSerializer::Read(text, memberType<LevelData>, level.get(), nullptr,
                                               JsonSerializer::Strict);
    if (!problem.empty()) return std::unexpected(std::move(problem));
    return level;
}

void LevelData::Members(MemberList& m) {
    m("sd", levelSubDatas);
    m("bd", boardData);
    m("s", seed);
    // Added to the same list, so the old keys stand beside the new ones in the file, not in an
    // object of their own.
    legacyMembers_->Members(m);
}

std::string_view LevelData::IdOf(const std::type_info& kind) {
    const std::string_view id = Kinds<LevelFeatureData>::Table().FindId(kind);
    if (id.empty()) throw std::logic_error(NameOf(kind) + " needs the JsonTypeAttribute attribute");
    return id;
}

void LevelData::SetData(std::unique_ptr<LevelFeatureData> data) {
    // The typeid of a reference gives the class of the object itself, so a caller can pass a
    // pointer to the base. The data must not be null.
    const LevelFeatureData& record = *data;
    const auto id = Kinds<LevelFeatureData>::Table().FindId(typeid(record));
    if (id.empty()) throw std::logic_error("No valid jsonTypeId for " + NameOf(typeid(record)));
    // Destroys any earlier record with this id, so pointers that GetData gave out for it are no
    // longer valid.
    levelSubDatas[std::string(id)] = std::move(data);
}
