/*
 * Adds console commands that print the location camera's values, fly it to something in the place,
 * and bring it back. The first Fly creates flight_ and shift_ together, and later ones reuse them,
 * so FlyBack returns to where the first flight began. FlyBack then drops both. The two flying
 * commands are routines that yield step by step until the animator is done.
 */
#include "CameraCommands.h"

#include "ICustomizationCameraAnimatorFactory.h"
#include "engine/node/node.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/cameras/ICameraPoint.h"
#include "story/cameras/ILocationCamera.h"
#include "story/customization/core/ICustomizableVisualizer.h"
#include "story/locations/GameObjectId.h"

#include <cmath>

// False for things without a camera point, and for things in places that are loaded but hidden.
static bool CanBeFlownTo(const ICustomizableVisualizer* visualizer) {
    // A cast from null gives null, so an id without a visualizer also ends up as false.
    const auto* const component = dynamic_cast<const Component*>(visualizer);
    return component && component->Owner().Active() && component->Owner().FindBelow<ICameraPoint>();
}

CameraCommands::CameraCommands(Commands& commands, ILocationCamera& camera,
                               ICustomizationCameraAnimatorFactory& animators,
                               const ICustomizableVisualizerRegistry& visualizers)
    : commands_(commands), camera_(camera), animators_(animators), visualizers_(visualizers) {
    // The functions added here hold this object's pointer, so it must live for as long as the
    // commands can be run.
    commands.Add("Camera.Print", "Prints the position, rotation and lens of the location camera",
                 [this] { Print(); });
    commands.Add("Camera.Fly", "Flies to something that can be chosen in the place",
                 {{"id",
                   [this] {
                       // Collects the ids anew on each call, with the same test that Fly uses, so
                       // what is offered is also what Fly accepts at that moment.
                       std::vector<std::string> ids;
                       for (const auto* const one : visualizers_.IterateAll())
                           if (CanBeFlownTo(one)) ids.push_back(one->CustomizableId());
                       return ids;
                   }}},
                 [this](std::string id) { return Fly(std::move(id)); });
    commands.Add("Camera.Back", "Flies back to where Camera.Fly began",
                 [this] { return FlyBack(); });
}

// Defined here because the unique_ptr members need the complete animator types, which the header
// only declares.
CameraCommands::~CameraCommands() = default;

// Rounds to hundredths, and turns −0 into 0.
static float Rounded(float value) { return roundf(value * 100) / 100 + 0.0f; }

static std::string FormatVector(const char* name, Vector3 v) {
    // For example, 1.006 becomes 1.01, and −0.001 becomes 0 rather than −0.
    return Format("{0} {1} {2} {3}", name, Rounded(v.x), Rounded(v.y), Rounded(v.z));
}

void CameraCommands::Print() const {
    const CameraFOVAxis axis = camera_.FOVAxis();
    PrintLine(FormatVector("place", camera_.Position()));
    PrintLine(FormatVector("turn", camera_.Rotation().Angles()));
    PrintLine(Format("angle {0} {1}", Rounded(camera_.FieldOfView()),
                     axis == CameraFOVAxis::Vertical     ? "vertical"
                     : axis == CameraFOVAxis::Horizontal ? "horizontal"
                                                         : "between buttons"));
    // The horizontal shift comes first, then the one along FOVAxis.
    PrintLine(
        Format("shift {0} {1}", Rounded(camera_.HorizontalShift()), Rounded(camera_.Shift())));
}

Routine CameraCommands::Fly(std::string id) {
    if (!CanBeFlownTo(visualizers_.TryGetVisualizer(id))) {
        commands_.Fail(Format("There is no \"{0}\" to fly to in this place", id));
        co_return;
    }
    // Skipped if the camera is already away: a new animator would take the present position as the
    // one to return to.
    if (!flight_) {
        flight_ = animators_.Create(SnapToFirst::No);
        shift_ = animators_.CreateShift(ShiftCameraAnimatorMode::Smooth);
    }
    GameObjectId wanted;
    wanted.SetId(std::move(id));
    // The loop below tests flight_ again after each step, because FlyBack may have reset it while
    // this routine was waiting.
    flight_->AnimateToCustomizable(wanted);
    while (flight_ && flight_->IsAnimating()) co_yield NextStep;
}

Routine CameraCommands::FlyBack() {
    if (!flight_) {
        commands_.Fail("The camera hasn't flown anywhere");
        co_return;
    }
    flight_->AnimateToInitial();
    while (flight_ && flight_->IsAnimating()) co_yield NextStep;
    // An empty flight_ tells a Fly that is still waiting to stop, and makes the next one create
    // new animators.
    flight_.reset();
    shift_->Release();
    shift_.reset();
}
