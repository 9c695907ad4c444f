// Records that play people's animations by name.
#pragma once
#include "CharacterActionData.h"
#include "foundation/fibers/fiber.h"
#include "story/actions/ActionLogic.h"
#include "story/characters/animation/ICharacterAnimationController.h"

// Animations for the body and the face. If a name is empty, that part keeps its animation.
template <class Base> struct CharacterAnimationDataOf
    : CharacterActionDataOf<Base, ICharacterAnimationAction> {
    std::string AnimationId;
    std::string FaceAnimation;  // "emptyAnimation" plays the body's animation
    float FaceAnimationWeight = 1;
    // Whether to play the clips before and after the main one.
    bool EnableInAnim = false, EnableOutAnim = false;
    float SpeedMultiplierPrimary = 1, SpeedMultiplierFace = 1;
    float PrimaryXFadeDuration = 0, FaceXFadeDuration = 0;  // seconds
    float PrimaryDuration = 0, FaceDuration = 0;            // seconds of the clip; 0: all of it

    std::vector<std::string> AnimationIds() const override { return {AnimationId, FaceAnimation}; }
    const std::string& FaceAnimationName() const {
        return FaceAnimation == "emptyAnimation" ? AnimationId : FaceAnimation;
    }
    AnimationPlayback BodyPlayback() const {
        return {1,
                EnableInAnim,
                EnableOutAnim,
                SpeedMultiplierPrimary,
                PrimaryXFadeDuration,
                PrimaryDuration};
    }
    AnimationPlayback FacePlayback() const {
        return {FaceAnimationWeight, EnableInAnim,      EnableOutAnim,
                SpeedMultiplierFace, FaceXFadeDuration, FaceDuration};
    }
    void Members(MemberList& m) override {
        CharacterActionDataOf<Base, ICharacterAnimationAction>::Members(m);
        m("animationId", AnimationId, Mark::RenamableAnimation);
        m("scanim", FaceAnimation, Mark::RenamableAnimation);
        m("swt", FaceAnimationWeight);
        m("enableIn", EnableInAnim);
        m("enableOut", EnableOutAnim);
        m("spd", SpeedMultiplierPrimary);
        m("spd2", SpeedMultiplierFace);
        m("fade1", PrimaryXFadeDuration);
        m("fade2", FaceXFadeDuration);
        m("duration1", PrimaryDuration);
        m("duration2", FaceDuration);
    }
};

// Plays the record's animations, except those to wait for. These are returned, and the caller must
// run them.
std::vector<Routine> PlayAnimations(ICharacterAnimationController& controller,
                                    const CharacterAnimationDataOf<ParallelActionData>& data,
                                    bool waitForBody, bool waitForFace);

struct PlayCharacterAnimationActionData : CharacterAnimationDataOf<ParallelActionData> {
    bool WaitForPrimaryCompletion = false, WaitForFaceAnimationCompletion = false;
    void Members(MemberList& m) override;
};

struct QueueCharacterAnimationActionData : CharacterAnimationDataOf<ActionData> {};

struct QueueCharacterAnimatorDelayActionData : CharacterActionDataOf<ActionData> {
    float Delay = 1;  // seconds
    bool PrimaryLayer = false, FaceLayer = false;
    void Members(MemberList& m) override;
};

struct SetCharacterIdleAnimationActionData
    : CharacterActionDataOf<ActionData, ICharacterAnimationAction> {
    std::string AnimationId, AnimationIdFace;
    std::vector<std::string> AnimationIds() const override {
        return {AnimationId, AnimationIdFace};
    }
    void Members(MemberList& m) override;
};

struct SetCharacterBoneRotationActionData : ParallelActionData {
    std::string CharacterId;
    bool IsRemove = false;
    CharacterBoneRotatorParams Params;
    void Members(MemberList& m) override;
};

// ---------------------------------------------------------------- logics
class PlayCharacterAnimationActionLogic final
    : public ActionLogic<PlayCharacterAnimationActionData> {
public:
    explicit PlayCharacterAnimationActionLogic(ICharacterAnimationController& controller)
        : controller_(controller) {}
    Routine Run(const PlayCharacterAnimationActionData& data, ActionRun& run) override;
    // Only stops waiting. The animations keep playing.
    void OnSkip(const PlayCharacterAnimationActionData&, ActionRun& run) override {
        run.State<Waits>().fiber.Terminate();
    }

private:
    struct Waits {
        Fiber fiber{FiberBucket::Manual};
    };
    ICharacterAnimationController& controller_;
};

class QueueCharacterAnimationActionLogic final
    : public ActionLogic<QueueCharacterAnimationActionData> {
public:
    explicit QueueCharacterAnimationActionLogic(ICharacterAnimationController& controller)
        : controller_(controller) {}
    Routine Run(const QueueCharacterAnimationActionData& data, ActionRun& run) override;

private:
    ICharacterAnimationController& controller_;
};

class QueueCharacterAnimatorDelayLogic final
    : public ActionLogic<QueueCharacterAnimatorDelayActionData> {
public:
    explicit QueueCharacterAnimatorDelayLogic(ICharacterAnimationController& controller)
        : controller_(controller) {}
    Routine Run(const QueueCharacterAnimatorDelayActionData& data, ActionRun& run) override;

private:
    ICharacterAnimationController& controller_;
};

// Cleanup doesn't undo the idle animations that the record has set. If it sets none for the body or
// the face, Cleanup resets that part to its default.
class SetCharacterIdleAnimationActionLogic final
    : public ActionLogic<SetCharacterIdleAnimationActionData> {
public:
    explicit SetCharacterIdleAnimationActionLogic(ICharacterAnimationController& controller)
        : controller_(controller) {}
    Routine Run(const SetCharacterIdleAnimationActionData& data, ActionRun& run) override;
    void Cleanup(const SetCharacterIdleAnimationActionData& data, ActionRun& run) override;

private:
    ICharacterAnimationController& controller_;
};

class SetCharacterBoneRotationActionLogic final
    : public ActionLogic<SetCharacterBoneRotationActionData> {
public:
    explicit SetCharacterBoneRotationActionLogic(ICharacterAnimationController& controller)
        : controller_(controller) {}
    Routine Run(const SetCharacterBoneRotationActionData& data, ActionRun& run) override;
    void Cleanup(const SetCharacterBoneRotationActionData& data, ActionRun& run) override;

private:
    ICharacterAnimationController& controller_;
};
