/*
 * Keeps one point for each id, with a node in the persistent scene that is moved along with it.
 * Both actions end in SetFocalPoint, which creates the point on first use. An animated move also
 * changes the existing point directly on each step before that.
 */
#include "FocalPoints.h"

#include "engine/node/node_tree.h"
#include "foundation/time/clock.h"

// ---------------------------------------------------------------- focal points
FocalPoint::FocalPoint(std::string id)
    : Id(std::move(id)), transform_(NodeTree::Current().PersistentScene().AddChild(Id)) {}

FocalPoint::~FocalPoint() {
    if (transform_) transform_->Destroy();
}

void FocalPoint::Set(Vector3 worldPos) {
    worldPos_ = worldPos;
    if (transform_) transform_->SetWorldPosition(worldPos);
}

void FocalPointRegistry::SetFocalPoint(const std::string& id, Vector3 pos) {
    // Adds an empty pointer for a new id, which the next line fills. A known id keeps its object,
    // so pointers handed out earlier stay valid.
    std::unique_ptr<FocalPoint>& point = focalPoints_[id];
    if (!point) point = std::make_unique<FocalPoint>(id);
    point->Set(pos);
}

FocalPoint* FocalPointRegistry::TryGetFocalPoint(std::string_view id) {
    const auto found = focalPoints_.find(id);
    return found != focalPoints_.end() ? found->second.get() : nullptr;
}

std::vector<FocalPoint*> FocalPointRegistry::IterateFocalPoints() const {
    std::vector<FocalPoint*> all;
    for (const auto& [id, point] : focalPoints_) all.push_back(point.get());
    return all;
}

// ---------------------------------------------------------------- records of scenes
void SetFocalPointActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("id", Id);
    m("pos", Position);
}

Routine SetFocalPointLogic::Run(const SetFocalPointActionData& data, ActionRun&) {
    registry_.SetFocalPoint(data.Id, data.Position);
    co_return;
}

void MoveFocalPointActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("name", Id);
    m("position", Position);
    m("animate", Animate);
    m("duration", Duration);
}

// A new point isn't animated, because it has no old position.
Routine MoveFocalPointLogic::Run(const MoveFocalPointActionData& data, ActionRun& run) {
    FocalPoint* const point = registry_.TryGetFocalPoint(data.Id);
    if (point && data.Animate && !run.isSkipping) {
        const Vector3 start = point->WorldPos();
        const Move& move = run.State<Move>();
        // With a duration of 1 and steps of 0.25, the fractions are 0, 0.25, 0.5 and 0.75. A
        // duration of 0 never enters the loop, so nothing is divided by it.
        for (float time = 0; time < data.Duration && !move.isOver; time += frameClock.step) {
            point->Set(Slerp(start, data.Position, time / data.Duration));
            co_yield NextStep;
        }
    }
    // Sets the exact goal, which the loop stops short of. New points, skipped moves and moves
    // without animation get their position here too.
    registry_.SetFocalPoint(data.Id, data.Position);
}
