#include "LevelData.h"

#include <algorithm>
#include <stdexcept>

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

std::string_view LevelData::IdOf(const LevelFeatureData& kind) {
    const std::string_view id = Kinds<LevelFeatureData>::IdOf(kind);
    if (id.empty())
        throw std::logic_error("No valid jsonTypeId for " + std::string(typeid(kind).name()));
    return id;
}

void LevelData::SetData(std::unique_ptr<LevelFeatureData> data) {
    levelSubDatas[std::string(IdOf(*data))] = std::move(data);
}

void LevelData::Members(MemberList& m) {
    m("sd", levelSubDatas);
    m("bd", boardData);
    m("s", seed);
}

void LevelData::OnMembersRead() {}
