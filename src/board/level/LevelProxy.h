// A level proxy that is made from an asset, without a level database.
#pragma once
#include "ILevelProxy.h"

enum class LevelDifficulty;
enum class LevelType;

class LevelProxy final : public ILevelProxy {
public:
    LevelProxy(std::shared_ptr<const ILevelAsset> levelAsset, int levelIndex, int humanLevelNumber);
    // Use this if you know the type and the difficulty, so that the level needn't be read.
    LevelProxy(std::shared_ptr<const ILevelAsset> levelAsset, int levelIndex, int humanLevelNumber,
               ::LevelType levelType, LevelDifficulty levelDifficulty)
        : levelAsset_(std::move(levelAsset)),
          index_(levelIndex),
          humanNumber_(humanLevelNumber),
          levelType_(levelType),
          levelDifficulty_(levelDifficulty) {}

    const std::string& ContentHash() const override { return levelAsset_->ContentHash(); }
    int Index() const override { return index_; }
    int HumanNumber() const override { return humanNumber_; }
    const std::string& LevelAssetName() const override { return levelAsset_->Name(); }
    std::string LevelType() const override;
    std::string Difficulty() const override;
    bool HasTutorial() const override { return true; }
    const ILevelLocationData& LocationData() const override;
    std::string DisplayName() const override { return std::to_string(humanNumber_); }
    bool IsCompleted() const override { return false; }
    bool IsValid() const override { return true; }

private:
    const ILevelAsset* Asset() const override { return levelAsset_.get(); }

    const std::shared_ptr<const ILevelAsset> levelAsset_;
    const int index_, humanNumber_;
    ::LevelType levelType_{};
    LevelDifficulty levelDifficulty_{};
};
