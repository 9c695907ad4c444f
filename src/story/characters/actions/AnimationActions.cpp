#include "AnimationActions.h"

#include "foundation/fibers/fiber_helper.h"

using enum CharacterAnimationLayer;

void PlayCharacterAnimationActionData::Members(MemberList& m) {
    CharacterAnimationDataOf::Members(m);
    m("wait0", WaitForPrimaryCompletion);
    m("wait1", WaitForFaceAnimationCompletion);
}

void QueueCharacterAnimatorDelayActionData::Members(MemberList& m) {
    CharacterActionDataOf::Members(m);
    m("delay", Delay);
    m("main", PrimaryLayer);
    m("face", FaceLayer);
}

void SetCharacterIdleAnimationActionData::Members(MemberList& m) {
    CharacterActionDataOf::Members(m);
    m("animationId", AnimationId, Mark::RenamableAnimation);
    m("animationIdFace", AnimationIdFace, Mark::RenamableAnimation);
}

void SetCharacterBoneRotationActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("characterId", CharacterId);
    m("remove", IsRemove);
    m("params", Params);
}

// ---------------------------------------------------------------- playing
std::vector<Routine> PlayAnimations(ICharacterAnimationController& controller,
                                    const CharacterAnimationDataOf<ParallelActionData>& data,
                                    bool waitForBody, bool waitForFace) {
    std::vector<Routine> waits;
    const auto play = [&](const std::string& name, CharacterAnimationLayer layer,
                          const AnimationPlayback& how, bool wait) {
        if (wait)
            waits.push_back(controller.PlayAnimationAndWait(data.characterId, name, layer, how));
        else
            controller.PlayAnimation(data.characterId, name, layer, how);
    };
    if (!data.AnimationId.empty())
        play(data.AnimationId, Primary, data.BodyPlayback(), waitForBody);
    if (!data.FaceAnimation.empty())
        play(data.FaceAnimationName(), Secondary, data.FacePlayback(), waitForFace);
    return waits;
}

Routine PlayCharacterAnimationActionLogic::Run(const PlayCharacterAnimationActionData& data,
                                               ActionRun& run) {
    std::vector<Routine> waits =
        PlayAnimations(controller_, data, !run.isSkipping && data.WaitForPrimaryCompletion,
                       !run.isSkipping && data.WaitForFaceAnimationCompletion);
    if (waits.empty()) co_return;
    Fiber& fiber = run.State<Waits>().fiber;
    fiber.Start(FiberHelper::RunParallel(std::move(waits)));
    while (fiber.Step()) co_yield NextStep;
}

Routine QueueCharacterAnimationActionLogic::Run(const QueueCharacterAnimationActionData& data,
                                                ActionRun&) {
    if (!data.AnimationId.empty())
        controller_.QueueAnimation(data.characterId, data.AnimationId, Primary,
                                   data.BodyPlayback());
    if (!data.FaceAnimationName().empty())
        controller_.QueueAnimation(data.characterId, data.FaceAnimationName(), Secondary,
                                   data.FacePlayback());
    co_return;
}

Routine QueueCharacterAnimatorDelayLogic::Run(const QueueCharacterAnimatorDelayActionData& data,
                                              ActionRun&) {
    if (data.PrimaryLayer) controller_.QueueDelay(data.characterId, Primary, data.Delay);
    if (data.FaceLayer) controller_.QueueDelay(data.characterId, Secondary, data.Delay);
    co_return;
}

// ---------------------------------------------------------------- lasting changes
Routine SetCharacterIdleAnimationActionLogic::Run(const SetCharacterIdleAnimationActionData& data,
                                                  ActionRun&) {
    if (!data.AnimationId.empty())
        controller_.SetIdleAnimation(data.characterId, data.AnimationId, Primary);
    if (!data.AnimationIdFace.empty())
        controller_.SetIdleAnimation(data.characterId, data.AnimationIdFace, Secondary);
    co_return;
}

void SetCharacterIdleAnimationActionLogic::Cleanup(const SetCharacterIdleAnimationActionData& data,
                                                   ActionRun&) {
    if (data.AnimationId.empty()) controller_.ResetIdleAnimation(data.characterId, Primary);
    if (data.AnimationIdFace.empty()) controller_.ResetIdleAnimation(data.characterId, Secondary);
}

Routine SetCharacterBoneRotationActionLogic::Run(const SetCharacterBoneRotationActionData& data,
                                                 ActionRun&) {
    if (data.IsRemove)
        controller_.RemoveBoneRotator(data.CharacterId, data.Params.BoneId);
    else
        controller_.SetBoneRotator(data.CharacterId, data.Params);
    co_return;
}

void SetCharacterBoneRotationActionLogic::Cleanup(const SetCharacterBoneRotationActionData& data,
                                                  ActionRun&) {
    controller_.RemoveBoneRotator(data.CharacterId, data.Params.BoneId);
}
