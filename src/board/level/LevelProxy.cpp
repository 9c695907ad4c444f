#include "LevelProxy.h"

#include "LevelBasicData.h"
#include "LevelData.h"
#include "foundation/records/type_name.h"

LevelProxy::LevelProxy(std::shared_ptr<const ILevelAsset> levelAsset, int levelIndex,
                       int humanLevelNumber)
    : levelAsset_(std::move(levelAsset)), index_(levelIndex), humanNumber_(humanLevelNumber) {
    const auto level = levelAsset_ ? levelAsset_->LevelData() : nullptr;
    const auto* const basic = level ? level->GetData<LevelBasicData>() : nullptr;
    if (!basic) return;
    levelType_ = basic->type;
    levelDifficulty_ = basic->difficulty;
}

std::string LevelProxy::LevelType() const { return std::string(NameOfChoice(levelType_)); }

std::string LevelProxy::Difficulty() const { return std::string(NameOfChoice(levelDifficulty_)); }

const ILevelLocationData& LevelProxy::LocationData() const {
    struct Nowhere final : ILevelLocationData {
        const std::string& Identifier() const override { return none; }
        const std::string& Name() const override { return none; }
        int Revision() const override { return 0; }
        const std::string none;
    };
    static const Nowhere nowhere;
    return nowhere;
}
