// The base of all minigames. Each has an archive with its flow assets and levels, and plays its
// levels in a MinigameLevelFlow.
#pragma once
#include "IMinigame.h"
#include "MinigameAssets.h"
#include "MinigameFlowAssets.h"
#include "MinigameLevelFlow.h"

class ArchivedMinigame : public IMinigame {
public:
    // The names of its flow assets, level list and views start with the archive's name, such as
    // "PullThePinsFlowAssets".
    ArchivedMinigame(std::string id, std::string archive, const MinigameServices& services);

    const std::string& Id() const override { return id_; }
    std::string DisplayName() const override { return assets_ ? assets_->DisplayName() : id_; }
    std::string PregameSubtitle() const override {
        return assets_ ? assets_->PregameSubtitle() : "";
    }
    const Picture* Icon() const override { return assets_ ? assets_->Icon() : nullptr; }
    Node* CreatePregameBackground(Node& parent) const override {
        return assets_ ? assets_->CreatePregameBackground(parent) : nullptr;
    }
    ILevelSelectView* CreateLevelSelectView() const override {
        return assets_ ? assets_->CreateLevelSelectView() : nullptr;
    }

    Routine PlayLevel(PlayLevelData playLevelData, EnumeratorResult<bool> wonLevel) override;
    Routine PreloadLevel(int) override { return LoadAssets(); }
    bool IsLevelReady(int) const override { return AssetsReady(); }
    Routine LoadAssets() override;
    bool AssetsReady() const override { return assets_ && AreLevelsLoaded(); }

protected:
    using Attempt = EnumeratorResult<std::shared_ptr<IMinigameAttempt>>;
    // Loads the list of levels from the minigame's archive. UnloadLevels() is called before the
    // archive is closed.
    virtual Routine LoadLevels() = 0;
    virtual bool AreLevelsLoaded() const = 0;
    virtual void UnloadLevels() = 0;
    // The result is null if it fails; the reason is in the log.
    virtual Routine CreateAttempt(int levelIndex, Attempt attempt) = 0;

    MinigameLevelSource SourceOf(MinigameLevelSource::CreateAttempt createAttempt) {
        return {archive_, name_, std::move(createAttempt), hasOwnResultViews_};
    }

    const MinigameServices& services_;
    MinigameAssets archive_;
    const std::string name_;  // of the archive
    bool hasOwnResultViews_ = false;

private:
    const std::string id_;
    const IMinigameFlowAssets* assets_ = nullptr;
    const Connection outdated_;
};
