// One level of a database, without the database.
#pragma once
#include "LevelAsset.h"

class LevelProxy {
public:
    LevelProxy(std::shared_ptr<const ILevelAsset> levelAsset, int levelIndex, int humanLevelNumber)
        : levelAsset_(std::move(levelAsset)), index_(levelIndex), humanNumber_(humanLevelNumber) {}

    int Index() const { return index_; }
    int HumanNumber() const { return humanNumber_; }  // as the player sees it
    const std::string& ContentHash() const { return levelAsset_->ContentHash(); }
    const std::string& LevelAssetName() const { return levelAsset_->Name(); }

    // Nothing for any other class. An asset that is no LevelAsset is a mistake.
    template <class T> const T* GetLevelAsset() const {
        if constexpr (std::is_same_v<T, LevelAsset>)
            return levelAsset_ ? &dynamic_cast<const T&>(*levelAsset_) : nullptr;
        return nullptr;
    }

private:
    std::shared_ptr<const ILevelAsset> levelAsset_;
    int index_, humanNumber_;
};
