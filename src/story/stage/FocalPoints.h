/*
 * Declares the registry that owns the focal points, and the two scene actions that set a point at
 * once or move it over time. The actions only hold a reference to the registry, so it must outlive
 * them.
 */
#pragma once
#include "IFocalPointRegistry.h"
#include "story/actions/ActionLogic.h"

#include <map>

class FocalPointRegistry final : public IFocalPointRegistry {
public:
    void SetFocalPoint(const std::string& id, Vector3 pos) override;
    FocalPoint* TryGetFocalPoint(std::string_view id) override;
    std::vector<FocalPoint*> IterateFocalPoints() const override;

private:
    // std::less<> lets TryGetFocalPoint search with a string_view, without building a string
    // first.
    std::map<std::string, std::unique_ptr<FocalPoint>, std::less<>> focalPoints_;
};

// ---------------------------------------------------------------- records of scenes
struct SetFocalPointActionData : ActionData, ISerializablePositionalAction {
    std::string Id;
    void Members(MemberList& m) override;
};

class SetFocalPointLogic final : public ActionLogic<SetFocalPointActionData> {
public:
    explicit SetFocalPointLogic(IFocalPointRegistry& registry) : registry_(registry) {}
    Routine Run(const SetFocalPointActionData& data, ActionRun& run) override;

private:
    IFocalPointRegistry& registry_;
};

struct MoveFocalPointActionData : ParallelActionData, ISerializablePositionalAction {
    std::string Id;
    bool Animate = false;
    float Duration = 1;  // seconds
    void Members(MemberList& m) override;
};

class MoveFocalPointLogic final : public ActionLogic<MoveFocalPointActionData> {
public:
    explicit MoveFocalPointLogic(IFocalPointRegistry& registry) : registry_(registry) {}
    Routine Run(const MoveFocalPointActionData& data, ActionRun& run) override;
    // Only raises the flag. The loop in Run sees it on its next step, leaves, and sets the final
    // position.
    void OnSkip(const MoveFocalPointActionData&, ActionRun& run) override {
        run.State<Move>().isOver = true;
    }

private:
    // Kept in the ActionRun rather than in this object, so that skipping one run doesn't end the
    // moves of others.
    struct Move {
        bool isOver = false;
    };
    IFocalPointRegistry& registry_;
};
