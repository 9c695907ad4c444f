// Records that make people look at something, and the camera look at people. They find their target
// when they begin, and follow it if it moves.
#pragma once
#include "engine/node/component.h"
#include "story/actions/ActionLogic.h"
#include "story/characters/loading/ICharacterAction.h"

struct CharacterLookAtParams;
struct ICharacterAnimationController;
struct ICharacterAnimationCurves;
struct ICharactersController;
struct IFocalPointRegistry;
struct ILocationCamera;

// ---------------------------------------------------------------- records
// If several targets are set, the first one in this order wins. CameraLookAtActionData only uses
// TargetCharacter and its bone.
struct LookAtTargetData {
    std::string Path;                                  // only for the writers of scenes
    bool TargetCamera = false;                         // the camera that shows the place
    std::string TargetCharacter, TargetCharacterBone;  // empty bone: the person's top node
    std::string TargetFocalPoint;
    void Members(MemberList& m);
};

struct ILookAtTargetDataAction {
    virtual ~ILookAtTargetDataAction() = default;
    LookAtTargetData TargetData;
};

// The base of the two records that make people look at something.
struct LookAtActionData : ParallelActionData, ILookAtTargetDataAction {
    std::string Character;
    float BlendTime = 0.2f;                // seconds
    JsonSerializableVector3 TargetOffset;  // in world space
    bool TriggerBlink = false;
    std::string AnimationCurve;
    float Delay = 0;  // seconds
    void Members(MemberList& m) override;
};

struct CharacterLookAtActionData : LookAtActionData, ICharacterAction, ICharacterBoneAction {
    std::string Bone;  // or a group of bones
    float Weight = 1;

    void Members(MemberList& m) override;
    std::string CharacterId() const override { return Character; }
    std::string BoneId() const override { return Bone; }
};

struct SimpleLookAtBoneOverrideData {
    std::string BoneId;  // as in CharacterSimpleLookAtConfig
    float Weight = 0;
    void Members(MemberList& m);
};

struct CharacterSimpleLookAtActionData : LookAtActionData {
    std::vector<SimpleLookAtBoneOverrideData> Overrides;
    void Members(MemberList& m) override;
    const SimpleLookAtBoneOverrideData* GetOverride(std::string_view boneId) const;
};

struct CharacterStopLookAtActionData : ActionData {
    std::string CharacterId, BoneId;
    bool AllBones = true;
    void Members(MemberList& m) override;
};

struct CameraLookAtActionData : ActionData, ILookAtTargetDataAction {
    JsonSerializableVector3 CustomOffsetValue;
    bool CustomOffsetEnabled = false;  // false: the camera's default offset
    bool Instantly = false;
    void Members(MemberList& m) override;
};

// A bone that CharacterSimpleLookAtActionData turns towards the target, and how far.
struct SimpleLookAtData {
    std::string BoneId;  // without the prefix of the person's bones
    float Weight = 1;
    void Members(MemberList& m);
};

struct CharacterSimpleLookAtConfig {
    static constexpr const char* path = "CharacterActions/CharacterSimpleLookAtConfig";
    std::vector<SimpleLookAtData> LookAtData;
    void Members(MemberList& m);
};

// ---------------------------------------------------------------- logics
struct LookAtServices {
    ICharacterAnimationController& people;
    ILocationCamera& camera;
    IFocalPointRegistry& focalPoints;
    ICharacterAnimationCurves& curves;

    Node* FindTarget(const LookAtTargetData& data) const;
    // Sets everything except the bone and its weight. Null if there is no target.
    std::shared_ptr<CharacterLookAtParams> CreateParams(const LookAtActionData& data) const;
};

class CharacterLookAtActionLogic final : public ActionLogic<CharacterLookAtActionData> {
public:
    CharacterLookAtActionLogic(ICharacterAnimationController& people, ILocationCamera& camera,
                               IFocalPointRegistry& focalPoints, ICharacterAnimationCurves& curves)
        : services_{people, camera, focalPoints, curves} {}
    Routine Run(const CharacterLookAtActionData& data, ActionRun& run) override;
    void OnSkip(const CharacterLookAtActionData& data, ActionRun& run) override;
    void Cleanup(const CharacterLookAtActionData& data, ActionRun& run) override;

private:
    const LookAtServices services_;
};

class CharacterSimpleLookAtActionLogic final : public ActionLogic<CharacterSimpleLookAtActionData> {
public:
    CharacterSimpleLookAtActionLogic(ICharacterAnimationController& people, ILocationCamera& camera,
                                     IFocalPointRegistry& focalPoints,
                                     ICharacterAnimationCurves& curves,
                                     const ICharactersController& characters)
        : services_{people, camera, focalPoints, curves}, characters_(characters) {}
    Routine Run(const CharacterSimpleLookAtActionData& data, ActionRun& run) override;
    void OnSkip(const CharacterSimpleLookAtActionData& data, ActionRun& run) override;
    void Cleanup(const CharacterSimpleLookAtActionData& data, ActionRun& run) override;

private:
    const LookAtServices services_;
    const ICharactersController& characters_;
};

class CharacterStopLookAtActionLogic final : public ActionLogic<CharacterStopLookAtActionData> {
public:
    explicit CharacterStopLookAtActionLogic(ICharacterAnimationController& people)
        : people_(people) {}
    Routine Run(const CharacterStopLookAtActionData& data, ActionRun& run) override;

private:
    ICharacterAnimationController& people_;
};

class CameraLookAtActionLogic final : public ActionLogic<CameraLookAtActionData> {
public:
    CameraLookAtActionLogic(ICharacterAnimationController& people, ILocationCamera& camera)
        : people_(people), camera_(camera) {}
    Routine Run(const CameraLookAtActionData& data, ActionRun& run) override;
    void Cleanup(const CameraLookAtActionData& data, ActionRun& run) override;

private:
    ICharacterAnimationController& people_;
    ILocationCamera& camera_;
};
