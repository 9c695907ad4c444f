#include "BattleRoyaleState.h"

std::string BattleRoyalePersistedState::RunId() const {
    const ActivatedFeature active = features_.GetActivatedFeature(handler_);
    return active ? active->Id() : "";
}

BattleRoyaleInstanceCustomData BattleRoyalePersistedState::Data() const {
    const auto data = features_.GetFeatureInstanceCustomData(handler_);
    return data ? *data : BattleRoyaleInstanceCustomData();
}

BattleRoyaleMetaData BattleRoyalePersistedState::GetMetaData() const {
    const auto metaData = features_.GetFeatureInstanceMetaData(handler_);
    return metaData ? *metaData : BattleRoyaleMetaData();
}

void BattleRoyalePersistedState::Save(const BattleRoyaleInstanceCustomData& data) {
    if (Log::IsEnabled()) Log::Info(battleRoyaleLog, "Saved data:\n{0}", data.ToText());
    features_.Save();
}
