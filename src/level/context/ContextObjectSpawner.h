// Chooses what to show for a kind of level. The decision makers are asked in order. The first one
// that has something to show wins, or the first few if allowedToSpawn is above 1.
#pragma once
#include "ILevelPlayingContextVisuals.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "level/session/LevelPlayingContext.h"

#include <optional>

class LevelPlayingContextSpawnDecisionMaker : public Component {
public:
    virtual void Setup() {}
    virtual bool RequiresPositioningOfInstance() const { return false; }
    virtual bool HasObjectToShow(const LevelPlayingContext& context) = 0;
    virtual Node& CreateInstance(const LevelPlayingContext& context) = 0;
};

// Always has something to show, so it belongs at the end of the list.
class DefaultContextSpawnDecisionMaker : public LevelPlayingContextSpawnDecisionMaker {
public:
    void Members(MemberList& m) override { m("objectToShow", objectToShow_); }
    void Setup() override { objectToShow_->SetActive(false); }
    bool HasObjectToShow(const LevelPlayingContext&) override { return true; }
    Node& CreateInstance(const LevelPlayingContext&) override {
        objectToShow_->SetActive(true);
        return *objectToShow_;
    }

private:
    Ref<Node> objectToShow_;
};

// Doesn't react to other contexts until the object that it shows has been destroyed.
class LevelPlayingContextObjectSpawner : public Component, public ILevelPlayingContextVisuals {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnUpdate() override {}  // without this, OnFirstRun isn't called
    void UpdateVisuals(const LevelPlayingContext& context) override;

private:
    void Spawn(LevelPlayingContextSpawnDecisionMaker& maker);

    std::vector<Ref<LevelPlayingContextSpawnDecisionMaker>> decisionMakers_;
    Ref<Node> pivotForParenting_;
    int allowedToSpawn_ = 1;
    bool onlyUpdateOneTime_ = false;
    bool isReady_ = false, hasUpdatedOnce_ = false;
    std::optional<LevelPlayingContext> context_;  // the latest one received
    Ref<Node> instance_;
};
