/*
 * Turns look-at records into calls to the animation controller and the location camera. For
 * people, LookAtServices finds the target node and packs the common settings, then Run waits out
 * the delay, adds bone and weight and hands the result to SetLookAt. Run, OnSkip and Cleanup share
 * state through ActionRun: a flag that cuts the delay short, and the list of bones that Cleanup
 * has to release. The camera takes a shorter path, from FindPerson straight to SetLookAtTarget,
 * with no delay.
 */
#include "LookAtActions.h"

#include "engine/draw/cameras/camera.h"
#include "engine/node/templates.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/animation/ICharacterAnimationController.h"
#include "story/characters/animation/ICharacterAnimationCurves.h"
#include "story/characters/model/Character.h"
#include "story/characters/model/ICharactersController.h"
#include "story/stage/IFocalPointRegistry.h"

#include <algorithm>

static constexpr LogCategory lookLog{"Characters"};

// ---------------------------------------------------------------- records
void LookAtTargetData::Members(MemberList& m) {
    // The keys are independent of the C++ names, so renaming a field must leave its key alone.
    m("p", Path);
    m("tca", TargetCamera);
    m("tch", TargetCharacter);
    m("tb", TargetCharacterBone);
    m("tfp", TargetFocalPoint);
}

void LookAtActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("characterId", Character);
    m("target", TargetData);
    m("bt", BlendTime);
    m("tos", TargetOffset);
    m("blink", TriggerBlink);
    m("curve", AnimationCurve);
    m("delay", Delay);
}

void CharacterLookAtActionData::Members(MemberList& m) {
    LookAtActionData::Members(m);
    m("boneId", Bone);
    m("weight", Weight);
}

void SimpleLookAtBoneOverrideData::Members(MemberList& m) {
    m("boneId", BoneId);
    m("weight", Weight);
}

void CharacterSimpleLookAtActionData::Members(MemberList& m) {
    LookAtActionData::Members(m);
    m("overrides", Overrides);
}

const SimpleLookAtBoneOverrideData* CharacterSimpleLookAtActionData::GetOverride(
    std::string_view boneId) const {
    // If a bone is listed twice, the first entry wins. The result points into Overrides and
    // becomes invalid when that vector changes.
    const auto found = std::ranges::find(Overrides, boneId, &SimpleLookAtBoneOverrideData::BoneId);
    return found != Overrides.end() ? &*found : nullptr;
}

void CharacterStopLookAtActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("characterId", CharacterId);
    m("boneId", BoneId);
    m("allBones", AllBones);
}

void CameraLookAtActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("target", TargetData);
    m("ov", CustomOffsetValue);
    m("oe", CustomOffsetEnabled);
    m("in", Instantly);
}

void SimpleLookAtData::Members(MemberList& m) {
    m("boneId", BoneId);
    m("weight", Weight);
}

void CharacterSimpleLookAtConfig::Members(MemberList& m) { m("lookAtData", LookAtData); }

// ---------------------------------------------------------------- targets
static Node* FindPerson(ICharacterAnimationController& people, const LookAtTargetData& data) {
    return data.TargetCharacterBone.empty()
               ? people.TryGetCharacterRoot(data.TargetCharacter)
               : people.TryGetCharacterBone(data.TargetCharacter, data.TargetCharacterBone);
}

Node* LookAtServices::FindTarget(const LookAtTargetData& data) const {
    // The kind of target is chosen by what is set, not by what is found. If the flag is set but no
    // camera is available, the result is null, and the person and the focal point aren't tried.
    if (data.TargetCamera) {
        const Camera* const shown = camera.TryGetCamera();
        return shown ? &shown->Owner() : nullptr;
    }
    if (!data.TargetCharacter.empty()) return FindPerson(people, data);
    const FocalPoint* const point = focalPoints.TryGetFocalPoint(data.TargetFocalPoint);
    return point ? point->Transform() : nullptr;
}

std::shared_ptr<CharacterLookAtParams> LookAtServices::CreateParams(
    const LookAtActionData& data) const {
    Node* const target = FindTarget(data.TargetData);
    // Null tells both Run methods to end at once, before any delay.
    if (!target) return nullptr;
    auto params = std::make_shared<CharacterLookAtParams>();
    params->Target = target;
    params->TargetOffset = data.TargetOffset;
    params->BlendTime = data.BlendTime;
    params->TriggerBlink = data.TriggerBlink;
    // If no curve is found, the field keeps the value it was constructed with.
    if (const Curve* const curve = curves.TryGetAnimationCurve(data.AnimationCurve))
        params->AnimationCurve = *curve;
    return params;
}

// ---------------------------------------------------------------- people
namespace {
struct LookDelay {
    bool isOver = false;
};

// Takes a pointer because OnSkip changes the flag while this routine is suspended, so the
// LookDelay must outlive the wait. Each pass subtracts the step and then yields: 0.05 seconds with
// steps of 0.02 leaves 0.03, 0.01 and -0.01, so it yields three times. A delay of 0 doesn't yield
// at all.
Routine WaitToLook(float seconds, const LookDelay* delay) {
    for (; seconds > 0 && !delay->isOver; co_yield NextStep) seconds -= frameClock.step;
}
}  // namespace

Routine CharacterLookAtActionLogic::Run(const CharacterLookAtActionData& data, ActionRun& run) {
    // The target is looked up before the delay, so one that appears during the wait isn't noticed.
    const auto params = services_.CreateParams(data);
    if (!params) co_return;
    params->BoneId = data.Bone;
    params->Weight = data.Weight;
    if (!run.isSkipping) co_yield WaitToLook(data.Delay, &run.State<LookDelay>());
    services_.people.SetLookAt(data.Character, params);
}

void CharacterLookAtActionLogic::OnSkip(const CharacterLookAtActionData&, ActionRun& run) {
    // Only ends the wait. Run then carries on to SetLookAt, so a skipped record still sets its
    // look.
    run.State<LookDelay>().isOver = true;
}

void CharacterLookAtActionLogic::Cleanup(const CharacterLookAtActionData& data, ActionRun&) {
    // The last argument is the one that CharacterStopLookAtActionLogic fills with run.isSkipping;
    // here it is false even after a skip.
    services_.people.StopLookAt(data.Character, data.Bone, false);
}

namespace {
struct AnimatedBones {
    std::vector<std::string> ids;
};

// The prefix of a person's bones: "wrenna_rig:" for "Wrenna".
std::string BonePrefixOf(const Character& person) {
    // Works on a copy. Only the letters A to Z are lowered; other characters, such as spaces and
    // accented letters, stay as they are.
    std::string name = person.CharacterName();
    for (char& letter : name)
        if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
    return name + "_rig:";
}
}  // namespace

Routine CharacterSimpleLookAtActionLogic::Run(const CharacterSimpleLookAtActionData& data,
                                              ActionRun& run) {
    const auto params = services_.CreateParams(data);
    if (!params) co_return;
    if (!run.isSkipping) co_yield WaitToLook(data.Delay, &run.State<LookDelay>());

    // Looked up after the delay, because the person may have come or gone in the meantime.
    const auto person = characters_.GetCharacter(data.Character);
    if (!person) {
        Log::Warning(lookLog,
                     "\"{0}\" can't look at anything, because this person isn't in the place",
                     data.Character);
        co_return;
    }
    const auto* const config = Templates::Current().FindData<CharacterSimpleLookAtConfig>(
        CharacterSimpleLookAtConfig::path);
    if (!config) co_return;
    for (const SimpleLookAtData& bone : config->LookAtData) {
        // Every bone needs its own copy, since the controller receives a shared pointer and the
        // bone and weight differ each time.
        const auto own = std::make_shared<CharacterLookAtParams>(*params);
        own->BoneId = BonePrefixOf(*person) + bone.BoneId;
        // Overrides use the bare id from the config, without the prefix. An override for a bone
        // that the config doesn't list has no effect.
        const auto* const other = data.GetOverride(bone.BoneId);
        // An override replaces the weight and isn't multiplied with it: 0.5 in the config and 0.2
        // in the override give 0.2. An override of 0 counts too.
        own->Weight = other ? other->Weight : bone.Weight;
        run.State<AnimatedBones>().ids.push_back(own->BoneId);
        services_.people.SetLookAt(data.Character, own);
    }
}

void CharacterSimpleLookAtActionLogic::OnSkip(const CharacterSimpleLookAtActionData&,
                                              ActionRun& run) {
    run.State<LookDelay>().isOver = true;
}

void CharacterSimpleLookAtActionLogic::Cleanup(const CharacterSimpleLookAtActionData& data,
                                               ActionRun& run) {
    // The ids were stored with their prefix, so the person isn't needed here. If Run ended early,
    // the list is empty and nothing is stopped.
    for (const std::string& bone : run.State<AnimatedBones>().ids)
        services_.people.StopLookAt(data.Character, bone, false);
}

Routine CharacterStopLookAtActionLogic::Run(const CharacterStopLookAtActionData& data,
                                            ActionRun& run) {
    if (data.AllBones)
        people_.StopLookAt(data.CharacterId, run.isSkipping);
    else
        people_.StopLookAt(data.CharacterId, data.BoneId, run.isSkipping);
    co_return;
}

// ---------------------------------------------------------------- the camera
Routine CameraLookAtActionLogic::Run(const CameraLookAtActionData& data, ActionRun&) {
    // The camera only looks at people, so a record that sets just a camera or a focal point does
    // nothing.
    if (data.TargetData.TargetCharacter.empty()) co_return;
    if (Node* const target = FindPerson(people_, data.TargetData))
        camera_.SetLookAtTarget(target,
                                data.CustomOffsetEnabled
                                    ? std::optional<Vector3>(data.CustomOffsetValue)
                                    : std::nullopt,
                                data.Instantly ? LookAtStart::Instantly : LookAtStart::Smoothly);
}

void CameraLookAtActionLogic::Cleanup(const CameraLookAtActionData&, ActionRun&) {
    // Doesn't check whether Run set a target, and ends smoothly even if the record began
    // instantly.
    camera_.SetLookAtTarget(nullptr, std::nullopt, LookAtStart::Smoothly);
}
