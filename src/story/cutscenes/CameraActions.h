// Records that name poses for the camera of a place, and move it from one pose to another.
#pragma once
#include "foundation/fibers/fiber.h"
#include "story/actions/ActionLogic.h"
#include "story/cameras/CameraAnimationCurve.h"
#include "story/cameras/rig/CameraFOVAxis.h"

class CameraLocationInfo;
struct ICameraLocationRegistry;
struct IDefaultCameraPointHandler;
struct ILocationCamera;

struct AddCameraLocationActionData : ActionData,
                                     ISerializablePositionalAction,
                                     ISerializableRotationalAction {
    std::string LocationId, Name = "CameraLocation";  // Name is only for writers
    float FieldOfView = 60;                           // degrees
    CameraFOVAxis FOVAxis = CameraFOVAxis::Vertical;
    float Shift = 0;
    std::string MotionTypeId;  // if set, the camera sways a little in this pose
    // Also moves the place's default camera point here. But that keeps its shift and its axis, so
    // ResetCamera may show another picture than this pose.
    bool Default = false;

    void Members(MemberList& m) override;
};

struct MoveCameraActionData : ParallelActionData {
    std::string LocationId;
    bool Animate = false;
    std::string AnimationCurve;
    bool OverrideDuration = false;  // if false, the move takes as long as its curve
    float Duration = 1;
    bool NoResetOfCameraLookAt = false;

    void Members(MemberList& m) override;
};

struct ResetCameraPositionActionData : ActionData {
    bool Animate = false;
    void Members(MemberList& m) override {
        ActionData::Members(m);
        m("animate", Animate);
    }
};

struct CameraActionAnimations {
    static constexpr const char* path = "CameraActions/CameraActionAnimations";
    Curve defaultCurve;
    std::vector<CameraAnimationCurve> animationCurves;

    void Members(MemberList& m) {
        m("defaultCurve", defaultCurve);
        m("animationCurves", animationCurves);
    }
    const Curve& GetAnimationCurve(std::string_view name) const;  // the default one if unknown
};

// ---------------------------------------------------------------- logics
class AddCameraLocationActionLogic final : public ActionLogic<AddCameraLocationActionData> {
public:
    AddCameraLocationActionLogic(ICameraLocationRegistry& locationRegistry,
                                 const IDefaultCameraPointHandler& defaultCameraPointHandler)
        : locationRegistry_(locationRegistry),
          defaultCameraPointHandler_(defaultCameraPointHandler) {}
    Routine Run(const AddCameraLocationActionData& data, ActionRun& run) override;
    void Cleanup(const AddCameraLocationActionData& data, ActionRun& run) override;

private:
    struct Added {
        // Null if nothing was added, for example because the id was taken.
        std::shared_ptr<const CameraLocationInfo> location;
    };

    ICameraLocationRegistry& locationRegistry_;
    const IDefaultCameraPointHandler& defaultCameraPointHandler_;
};

// There is only one camera, so all moves share a fiber. A new move first puts the camera at the
// goal of the old one.
class MoveCameraLogic final : public ActionLogic<MoveCameraActionData>, public IActionLogicSolo {
public:
    MoveCameraLogic(ILocationCamera& camera, const ICameraLocationRegistry& locationRegistry)
        : camera_(camera), locationRegistry_(locationRegistry) {}
    Routine Run(const MoveCameraActionData& data, ActionRun& run) override;
    void OnSkip(const MoveCameraActionData&, ActionRun&) override { animation_.Terminate(); }
    void OnInterrupt(ActionRun&, ActionRun&) override { animation_.Terminate(); }

private:
    Routine Move(const MoveCameraActionData* data,
                 std::shared_ptr<const CameraLocationInfo> location);

    ILocationCamera& camera_;
    const ICameraLocationRegistry& locationRegistry_;
    int newestMove_ = 0;
    Fiber animation_{FiberBucket::Manual};
};

class ResetCameraPositionLogic final : public ActionLogic<ResetCameraPositionActionData> {
public:
    ResetCameraPositionLogic(ILocationCamera& camera,
                             const IDefaultCameraPointHandler& defaultCameraPointHandler)
        : camera_(camera), defaultCameraPointHandler_(defaultCameraPointHandler) {}
    Routine Run(const ResetCameraPositionActionData& data, ActionRun& run) override;

private:
    ILocationCamera& camera_;
    const IDefaultCameraPointHandler& defaultCameraPointHandler_;
};
