// Plays scenes without a game, from texts instead of archives. For the tests of all modules that
// have records of their own.
#pragma once
#include "story/cutscenes/CutsceneAsset.h"
#include "story/cutscenes/CutsceneSystem.h"

class SceneStage : public ICutsceneLoader {
public:
    std::map<std::string, std::string> texts;  // the scenes' texts, by id
    CutsceneSystem system{*this};

    Routine LoadCutsceneAsset(std::string id,
                              EnumeratorResult<CutsceneAssetResult> result) override {
        if (texts.contains(id)) result.value = {std::make_shared<CutsceneAsset>(id, texts[id])};
        co_return;
    }

    // Throws if the text has errors.
    std::shared_ptr<Cutscene> Scene(const std::string& json) const {
        CutsceneAsset asset("Scene", json);
        const CutsceneResult made = system.factory.Create(asset);
        if (!made.scene) throw std::runtime_error(made.problem);
        return made.scene;
    }

    // For calling a logic directly.
    ActionRun RunOf(const ActionData& data) { return {*emptyScene_, data, 0}; }

private:
    const std::shared_ptr<Cutscene> emptyScene_ = Scene("");
};
