// A test's own dreams: one that is due, or none.
#pragma once
#include "board/level/LevelAsset.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "minigames/nightmares/IVideoMatchLevels.h"

struct GivenDreams : IVideoMatchLevels, IVideoMatchLevelsAssets {
    std::string PlayFlowIdentifier() const override { return "VideoMatchLevel"; }
    const std::string& AvailableLevelId() const override { return id; }
    const std::string& LastAvailableId() const override { return id; }
    bool HasAvailableLevel() override { return isDue; }
    bool IsLevelWithIdBasedOnProgressionRequirements(const std::string&) const override {
        return true;
    }
    bool ShouldShowPreGameView() override { return true; }
    void GlobalEnable(bool enabled) override { isDue &= enabled; }
    void Exclude(const std::string&) override { isDue = false; }
    bool PaysReward(const std::string&) const override { return true; }

    bool HasAvailableAssets() override { return isLoaded; }
    const std::string& GetLastRetrievedLevelAssetName() const override { return id; }
    std::shared_ptr<const ILevelAsset> GetLevelAsset() override {
        return std::make_shared<LevelAsset>("nightmare", R"({"sd":{"b":{"_type_":"b","d":40}}})");
    }
    std::string GetCutsceneAsset() const override { return {}; }
    Routine LoadTemplate(VideoMatchLevelTemplate, EnumeratorResult<Node*>) override { co_return; }
    const std::string_view* FindFilm(const std::string&) const override { return nullptr; }

    std::string id = "Fuse";
    bool isDue = false, isLoaded = false;
};
