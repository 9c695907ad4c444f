/*
 * Checks how animators move the story's camera and give it back. An animator comes from the
 * factory in the camera system and works on from frame to frame, so the tests give an order, run
 * some frames and compare the camera halfway and at the end. Flights change position and lens
 * towards a chosen item, and shifts move the picture sideways to the free part of a view. The last
 * test covers turning and swaying.
 */
#include "PlaceWithCamera.h"
#include "engine/node/rectangle.h"
#include "story/locations/GameObjectId.h"
#include "ui/views/stack/IView.h"

namespace {
struct CameraMovesTest : PlaceWithCamera {
    // Adds something that can be chosen, and returns the node of its camera point.
    Node& Place(const std::string& id, Vector3 place, CameraLens lens = {}) {
        Node& node = tree.CurrentScene().AddChild(id);
        auto& marker = node.Add<CustomizableMarker>();
        marker.SetCustomizableId(id);
        visualizers.Add(marker);
        Node& view = node.AddChild("View");
        view.position = place;
        view.Add<CameraPoint>().Lens() = lens;
        return view;
    }
    void FlyTo(ICustomizationCameraAnimator& animator, const std::string& id) {
        GameObjectId wanted;
        wanted.SetId(id);
        animator.AnimateToCustomizable(wanted);
    }
    CustomizationCameraAnimatorFactory& animators = system.customizationCameraAnimatorFactory;
};

TEST_F(CameraMovesTest, FliesToTheChosenItemAndBack) {
    Node& seat = Place("seat", {8, 0, 0}, {40, CameraFOVAxis::Horizontal, 0.5f, 0});
    Place("lamp", {0, 4, 0});
    camera.SetHorizontalShift(0.25f);
    const auto animator = animators.Create(SnapToFirst::No);

    FlyTo(*animator, "seat");
    EXPECT_EQ(camera.FOVAxis(), CameraFOVAxis::Horizontal);
    Frames(5);
    // Five frames are half a second and half the way: x is 4 of 8, and the field of view is 50,
    // between 60 and 40.
    EXPECT_NEAR(camera.Position().x, 4, 0.01f);
    EXPECT_NEAR(camera.FieldOfView(), 50, 0.1f);
    seat.position.x = 10;  // the flight follows its goal
    Frames(6);
    EXPECT_FALSE(animator->IsAnimating());
    EXPECT_EQ(camera.Position(), Vector3(10, 0, 0));
    EXPECT_EQ(camera.Shift(), 0.5f);
    EXPECT_EQ(camera.HorizontalShift(), 0.25f);  // the flight doesn't touch it

    FlyTo(*animator, "lamp");
    Frames(5);
    // The camera is halfway from x 10 to x 0 here. Turning back starts at that point, so x is
    // still 5 before the next frame.
    animator->AnimateToInitial();  // from wherever it is
    EXPECT_NEAR(camera.Position().x, 5, 0.01f);
    Frames(11);
    EXPECT_EQ(camera.Position(), Vector3());
    EXPECT_EQ(camera.FieldOfView(), 60);
    FlyTo(*animator, "nothing");
    EXPECT_FALSE(animator->IsAnimating());

    FlyTo(*animator, "seat");
    Frames(3);
    // The flight had already switched the field of view to the horizontal axis, so a release
    // midway must restore the axis and the shift as well as the position.
    animator->Release();
    Frames();
    EXPECT_EQ(camera.Position(), Vector3());
    EXPECT_EQ(camera.FOVAxis(), CameraFOVAxis::Vertical);
    EXPECT_EQ(camera.Shift(), 0);
}

TEST_F(CameraMovesTest, CanJumpToTheFirstItem) {
    Place("seat", {8, 0, 0});
    Place("lamp", {0, 4, 0});
    const auto animator = animators.Create(SnapToFirst::Yes);
    FlyTo(*animator, "seat");
    EXPECT_EQ(camera.Position(), Vector3(8, 0, 0));
    EXPECT_FALSE(animator->IsAnimating());
    FlyTo(*animator, "lamp");
    // Only the first flight jumps. The second leaves the camera where it is until a frame passes.
    EXPECT_EQ(camera.Position(), Vector3(8, 0, 0));
    EXPECT_TRUE(animator->IsAnimating());
}

// ---------------------------------------------------------------- next to a panel
struct PlainView : Component, IView {
    Node& Root() override { return Owner(); }
};

struct ShiftTest : CameraMovesTest {
    ShiftTest() {
        view.AddRectangle().SetSize({1000, 2000});
        view.Add<PlainView>();
    }
    // Adds a free part to the view, this far from its middle.
    Node& Free(float x) {
        Node& free = view.AddChild("Free");
        // Both anchors are at half the width, so the width is just the 500 of the difference. With
        // x at 250 in a view 1000 wide, the part covers the right half, from 500 to 1000.
        free.GetRectangle().Write({.anchorLow = {0.5f, 0},
                                   .anchorHigh = {0.5f, 1},
                                   .position = {x, 0},
                                   .difference = {500, 0}});
        free.Add<CustomizationCameraRectangle>();
        return free;
    }
    Node& view = tree.CurrentScene().AddChild("View");
};

TEST_F(ShiftTest, SmoothShiftsAreAlwaysAnimated) {
    const auto animator = animators.CreateShift(ShiftCameraAnimatorMode::Smooth);
    Node& free = Free(250);
    Frames(2);
    EXPECT_EQ(camera.HorizontalShift(), 0);
    Frames(5);
    EXPECT_NEAR(camera.HorizontalShift(), -0.25f, 0.06f);
    Frames(6);
    // The free part's middle is a quarter of the width right of the centre, and the shift is twice
    // that with the sign turned: 250 / 1000 * -2 = -0.5.
    EXPECT_EQ(camera.HorizontalShift(), -0.5f);
    EXPECT_NEAR(camera.WorldToViewportPoint({0, 0, 5}).x, 0.75f, 1e-4f);  // the free part's middle

    Node& other = Free(-250);
    Frames(14);
    EXPECT_EQ(camera.HorizontalShift(), 0.5f);
    other.SetActive(false);
    Frames(14);
    EXPECT_EQ(camera.HorizontalShift(),
              0.5f);  // the first node still marks a free part of the screen
    free.Destroy();
    Frames(5);
    EXPECT_GT(camera.HorizontalShift(), 0.1f);
    Frames(7);
    EXPECT_EQ(camera.HorizontalShift(), 0);
}

TEST_F(ShiftTest, NewAnimatorLetsTheCameraReturnHome) {
    auto first = animators.CreateShift(ShiftCameraAnimatorMode::Smooth);
    Node& free = Free(250);
    Frames(14);
    free.Destroy();
    Frames(5);
    EXPECT_LT(camera.HorizontalShift(), -0.1f);
    // The camera is still on its way home when this animator is made. It mustn't take the passing
    // value for the home position or stop the return, or the shift wouldn't end at 0.
    const auto shift = animators.CreateShift(ShiftCameraAnimatorMode::Smooth);
    const auto flight = animators.Create(SnapToFirst::No);
    Frames(14);
    shift->Release();
    flight->Release();
    EXPECT_EQ(camera.HorizontalShift(), 0);
}

TEST_F(ShiftTest, SnappingShiftsJumpToTheFirstRectangleAndBack) {
    const auto animator = animators.CreateShift(ShiftCameraAnimatorMode::Snap);
    Node& free = Free(250);
    Frames(3);
    EXPECT_EQ(camera.HorizontalShift(), 0);
    Frames();
    EXPECT_EQ(camera.HorizontalShift(), -0.5f);
    Placement moved = free.GetRectangle().GetPlacement();
    moved.position.x = -250;
    moved.difference.x = 400;
    free.GetRectangle().Write(moved);
    Frames(7);
    // Only the first rectangle is jumped to. After the part has moved to the left, the shift
    // glides over from -0.5 and is near the middle after seven frames.
    EXPECT_NEAR(camera.HorizontalShift(), 0, 0.12f);
    // Switching the part off resets the shift at once, with no frame in between.
    free.SetActive(false);
    EXPECT_EQ(camera.HorizontalShift(), 0);
}

TEST_F(ShiftTest, IgnoresAreasThatExistedBefore) {
    Node& free = Free(250);
    auto animator = animators.CreateShift(ShiftCameraAnimatorMode::Smooth);
    Frames(14);
    EXPECT_EQ(camera.HorizontalShift(), 0);
    // A part counts once it is enabled while the animator exists, so switching it off and on makes
    // it known.
    free.SetActive(false);
    free.SetActive(true);
    Frames(14);
    EXPECT_EQ(camera.HorizontalShift(), -0.5f);

    Fiber caller(animator->AnimatedRelease());
    Frames(5);
    EXPECT_LT(camera.HorizontalShift(), -0.1f);
    Frames(7);
    EXPECT_EQ(camera.HorizontalShift(), 0);
    free.SetActive(false);
    free.SetActive(true);
    Frames(14);
    EXPECT_EQ(camera.HorizontalShift(), 0);
}

// ---------------------------------------------------------------- the rig
TEST_F(CameraMovesTest, TurnsTowardsItsTargetWhileItSways) {
    Node& person = tree.CurrentScene().AddChild("Person");
    person.position = {5, 0, 0};
    camera.SetLookAtTarget(&person, Vector3(), LookAtStart::Smoothly);
    Frames();
    EXPECT_NEAR(camera.Rotation().Angles().y, 14, 1);  // atan(0.2 / 0.8)
    Frames(40);
    EXPECT_NEAR(camera.Rotation().Angles().y, 90, 0.5f);
    camera.SetLookAtTarget(nullptr, {}, LookAtStart::Smoothly);
    person.position = {0, 0, 5};
    Frames(3);
    EXPECT_NEAR(camera.Rotation().Angles().y, 90, 0.5f);

    // The sway turns the node of the inner camera, not the location camera's own rotation, which
    // stays at 90 degrees. Switching it off puts that node back at once.
    const Node& held = camera.TryGetCamera()->Owner();
    EXPECT_FALSE(camera.Handheld());
    camera.SetHandheld(true);
    Frames(7);
    EXPECT_NE(held.rotation, Quaternion());
    EXPECT_NEAR(camera.Rotation().Angles().y, 90, 0.5f);
    camera.SetHandheld(false);
    EXPECT_EQ(held.rotation, Quaternion());
    EXPECT_EQ(held.position, Vector3());
}
}  // namespace
