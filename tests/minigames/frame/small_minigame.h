// The smallest minigame: three levels, which end at once in the way the test wants.
#pragma once
#include "foundation/call_log.h"
#include "minigames/frame/ILevelSelectView.h"
#include "minigames/frame/IMinigame.h"

class SmallMinigame final : public IMinigame {
public:
    explicit SmallMinigame(std::string id) : id_(std::move(id)) {}

    const std::string& Id() const override { return id_; }
    std::string DisplayName() const override { return "A " + id_; }
    std::string PregameSubtitle() const override { return ""; }
    int NumLevels() const override { return 3; }
    const Picture* Icon() const override { return nullptr; }
    Node* CreatePregameBackground(Node&) const override { return nullptr; }
    ILevelSelectView* CreateLevelSelectView() const override { return createView(); }

    Routine PlayLevel(PlayLevelData data, EnumeratorResult<bool> won) override {
        AddToLog("play" + std::to_string(data.LevelIndex));
        won.value = wins;
        co_return;
    }
    Routine PreloadLevel(int) override {
        AddToLog("level");
        co_return;
    }
    bool IsLevelReady(int) const override { return AssetsReady(); }
    Routine LoadAssets() override {
        AddToLog("art");
        for (int i = 0; i < framesToLoad; ++i) co_yield NextStep;
        isLoaded_ = !isAway;
    }
    bool AssetsReady() const override { return isLoaded_; }

    bool wins = true, isAway = false;
    int framesToLoad = 2;
    std::function<ILevelSelectView*()> createView = [] { return nullptr; };

private:
    const std::string id_;
    bool isLoaded_ = false;
};
