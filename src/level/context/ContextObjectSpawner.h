// Shows one of several things for a kind of level: each decision maker is asked in turn whether it
// has something.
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

// Always has something: for the end of the list.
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

// What it has shown stays until somebody destroys it.
class LevelPlayingContextObjectSpawner : public Component, public ILevelPlayingContextVisuals {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnUpdate() override {}  // only who is stepped has a first run
    void UpdateVisuals(const LevelPlayingContext& context) override;

private:
    void Spawn(LevelPlayingContextSpawnDecisionMaker& maker);

    std::vector<Ref<LevelPlayingContextSpawnDecisionMaker>> decisionMakers_;
    Ref<Node> pivotForParenting_;
    int allowedToSpawn_ = 1;
    bool onlyUpdateOneTime_ = false;
    bool isReady_ = false, hasUpdatedOnce_ = false;
    std::optional<LevelPlayingContext> context_;  // the last one that came
    Ref<Node> instance_;
};
