// A thing of the heap. It lies there under its own weight, flies to the shelf when it's tapped,
// slides from one compartment to the next, and shrinks away when three equal ones merge.
#pragma once
#include "PieceKinds.h"
#include "engine/solids/world.h"
#include "foundation/events/event.h"
#include "foundation/values/curve.h"

#include <optional>

namespace heap {
struct PieceAnimationCurves {
    Curve collectHeightCurve, collectMoveCurve, mergeMoveCurve, mergeMoveHeightCurve,
        mergeScaleCurve;
    Vector3 collectHeightOffset, mergeHeightOffset;
    float mergeDuration = 0.4f, collectionDuration = 0.3f;  // seconds
    float slotChangeSpeed = 10;                             // units per second

    static const PieceAnimationCurves& Default();
};

// A compartment of the shelf. Its position depends on the window, so the scene sets it.
struct CollectionSlot {
    Vector3 position;
    float PieceSize = 2;
};

// How a piece looks at the end of a step.
struct PiecePose {
    Vector3 position;
    Quaternion rotation;
    float scale = 1;  // relative to the shape's file
};

class TripleMatchPiece final : public solids::Owner {
public:
    static constexpr float PieceSpawnSize = 4;  // average of its three sides

    TripleMatchPiece(const PieceShape& shape, solids::World& world, const solids::Hull& hull,
                     Vector3 place, const Quaternion& turn);
    ~TripleMatchPiece() override;
    TripleMatchPiece(const TripleMatchPiece&) = delete;

    static float CalucateStartSize(const PieceShape& shape, float targetSize);

    std::string_view ID() const { return shape_.Kind().id; }
    const PieceShape& Shape() const { return shape_; }
    const PiecePose& Pose() const { return pose_; }
    const PiecePose& LastPose() const { return lastPose_; }
    Vector3 CentrePos() const;
    solids::Body GetBody() const { return body_; }  // empty once it has been collected

    bool IsClickable() const { return body_ && !slot_; }
    bool IsAnimating() const { return flight_.has_value(); }  // false while it only slides
    bool IsHighlighted() const { return selected_; }
    void SetHighlighted(bool selected);

    Event<> OnColllect;
    void Collect(const CollectionSlot& slot);
    void ChangeSlot(const CollectionSlot& slot) { slot_ = &slot; }
    void AnimateMerge(Vector3 targetPos, bool isDestination);

    void Hop();                                // shows that it can't be taken now
    void HoldInFront(float height);            // holds it still in front of the player
    void KeepInside(const BoundingBox& area);  // moves it back if it has got out
    void Step(float seconds);

private:
    struct Flight {
        PiecePose from, to;
        float seconds, time = 0;
        bool isMerge = false, moves = true;
    };

    // Returns the pose with its middle on the target and with this size for its larger horizontal
    // side.
    PiecePose CalucateCentredPos(Vector3 targetWorldPos, float targetSize) const;
    void LeaveWorld();
    void StepFlight(float seconds);
    void Slide(float seconds);

    const PieceShape& shape_;
    solids::World& world_;
    solids::Body body_;
    const float defaultScale_;
    PiecePose pose_, lastPose_;
    const CollectionSlot* slot_ = nullptr;
    std::optional<Flight> flight_;
    bool selected_ = false;
};
}  // namespace heap
