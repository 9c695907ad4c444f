#include "scene_object_animations.h"

#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

// ---------------------------------------------------------------- the logic of each kind
ISceneObjectAnimationLogic* SceneObjectAnimationLogicRegistry::Find(
    const std::type_info& type) const {
    for (const auto& logic : logics_)
        if (logic->AnimationType() == type) return logic.get();
    return nullptr;
}

void SceneObjectAnimationLogicRegistry::RegisterLogic(
    std::unique_ptr<ISceneObjectAnimationLogic> logic) {
    const std::type_info& type = logic->AnimationType();
    if (Find(type))
        throw std::logic_error(
            Format("Animation logic is already registered for action type {0}.", NameOf(type)));
    logics_.push_back(std::move(logic));
}

ISceneObjectAnimationLogic& SceneObjectAnimationLogicRegistry::GetLogicForAnimation(
    const SceneObjectAnimation& animation) const {
    const std::type_info& type = typeid(animation);
    if (ISceneObjectAnimationLogic* const logic = Find(type)) return *logic;
    throw std::logic_error(
        Format("No animator logic is registered for animation type {0}. Did you forget to register "
               "it at boot?",
               NameOf(type)));
}

// ---------------------------------------------------------------- stepped by its owner
void SceneObjectAnimationPlayer::Play(Node& node, Ref<SceneObjectAnimation> animation) {
    if (!animation) return;
    ISceneObjectAnimationLogic& logic = logics_.GetLogicForAnimation(*animation);
    Routine routine = logic.Animate({node}, animation);
    Run& run = ReuseOrAddRun(node.Number());
    run.round = round_;
    run.fiber.Start(std::move(routine));
}

// Reuses a finished run of the node, or inserts a new one. That moves later runs back: a step in
// progress then meets them again, and recognises them by their round.
SceneObjectAnimationPlayer::Run& SceneObjectAnimationPlayer::ReuseOrAddRun(std::uint64_t node) {
    const auto first = std::ranges::find(runs_, node, &Run::node);
    for (auto run = first; run != runs_.end() && run->node == node; ++run)
        if (run->fiber.IsTerminated()) return *run;
    return *runs_.insert(first, Run{node, round_});
}

void SceneObjectAnimationPlayer::Step() {
    std::erase_if(runs_, [](const Run& run) { return run.fiber.IsTerminated(); });
    ++round_;
    for (std::size_t i = 0; i < runs_.size(); ++i)
        if (std::exchange(runs_[i].round, round_) != round_) runs_[i].fiber.Step();
}

bool SceneObjectAnimationPlayer::AnyRunning() const {
    return std::ranges::any_of(runs_, [](const Run& run) { return !run.fiber.IsTerminated(); });
}

void SceneObjectAnimationPlayer::Stop(Node& node) {
    for (std::size_t i = 0; i < runs_.size(); ++i)
        if (runs_[i].node == node.Number()) runs_[i].fiber.Terminate();
}

void SceneObjectAnimationPlayer::Clear() {
    for (std::size_t i = 0; i < runs_.size(); ++i) runs_[i].fiber.Terminate();
}

// ---------------------------------------------------------------- stepped every frame
void AutonomousAnimationPlayer::Play(Node& node, Ref<SceneObjectAnimation> animation) {
    manualPlayer_->Play(node, std::move(animation));
    if (fiber_.IsTerminated()) fiber_.Start(StepWhileRunning());
}

void AutonomousAnimationPlayer::Clear() {
    manualPlayer_->Clear();
    fiber_.Terminate();
}

Routine AutonomousAnimationPlayer::StepWhileRunning() {
    while (manualPlayer_->AnyRunning()) {
        manualPlayer_->Step();
        co_yield NextStep;
    }
}
